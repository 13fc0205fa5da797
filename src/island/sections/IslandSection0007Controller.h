#pragma once

#include "island/IslandSectionBaseController.h"
#include "island/sections/SectionObject.h"

class PostAirShipController;

// The post office. Its airship is one of its buildings, and is away between some of its steps. Before it is built, a
// plan of it shows.
class IslandSection0007Controller : public IslandSectionBaseController {
public:
    ENUM(UniqueObjectType, int32_t, None = -1, Blueprint = 0, AirShip);
    ENUM(UniquePerformType, int32_t, ShipDeparture, ShipArrive, BlueprintCreate, BlueprintDestroy);
    // The plan, or the airship, for which the periods say when it is away.
    struct UniqueObjectInfo0007 : UniqueProgressObjectInfo {
        UniqueObjectType ObjectType = UniqueObjectType::None;

        Task<> RollUp(); // for the plan, once it is no longer needed
        DESCRIBED(UniqueObjectInfo0007);
    };

    void Init() override;
    void InitEditMode() override;
    void ReloadEditSectionObject(int32_t building, bool isPreview) override;
    Task<> UniquePerform(int32_t param, Ref<IslandProgressController> place) override;

    // Returns the airship in the player's design, or null before it is built.
    Ref<PostAirShipController> AirShip() const;

private:
    Shared<UniqueObjectInfo0007> GetUniqueSectionObjectInfo(UniqueObjectType type) const;
    bool IsAway() const;
    Routine AirShipErase() const;
    Task<> Fly(Ref<VirtualCamera> view, bool isDeparture) const;

    Ref<VirtualCamera> CameraArrival, CameraDeparture;
    List<Shared<UniqueObjectInfo0007>> UniqueSectionObjectInfoList = List<Shared<UniqueObjectInfo0007>>::Empty();
    DESCRIBED(IslandSection0007Controller);
};
