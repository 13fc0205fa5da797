#pragma once

#include "island/IslandSectionBaseController.h"
#include "island/sections/SectionObject.h"

class PostAirShipController;

// The post office. Its airship is one of its buildings, and away between some of its steps; before it is built there is
// a plan of it.
class IslandSection0007Controller : public IslandSectionBaseController {
public:
    ENUM(UniqueObjectType, int32_t, None = -1, Blueprint = 0, AirShip);
    ENUM(UniquePerformType, int32_t, ShipDeparture, ShipArrive, BlueprintCreate, BlueprintDestroy);
    // Of the airship: when it is away.
    struct UniqueObjectInfo0007 : UniqueProgressObjectInfo {
        UniqueObjectType ObjectType = UniqueObjectType::None;

        Task<> RollUp(); // the plan, which is no longer needed
        DESCRIBED(UniqueObjectInfo0007);
    };

    void Init() override;
    void InitEditMode() override;
    void ReloadEditSectionObject(int32_t building, bool isPreview) override;
    Task<> UniquePerform(int32_t param, Ref<IslandProgressController> place) override;

    // As the player has it now; none before it is built.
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
