#pragma once

#include "island/IslandSectionBaseController.h"
#include "island/sections/SectionObject.h"

// The first village. Its fire is lit and put out by steps of the island.
class IslandSection0000Controller : public IslandSectionBaseController {
public:
    ENUM(UniqueObjectType, int32_t, None = -1, Fire = 0);
    ENUM(UniquePerformType, int32_t, OnFire, OffFire);
    struct UniqueObjectInfo0000 : UniqueProgressObjectInfo {
        UniqueObjectType ObjectType = UniqueObjectType::None;
        DESCRIBED(UniqueObjectInfo0000);
    };

    void Init() override;
    Task<> UniquePerform(int32_t param, Ref<IslandProgressController> place) override;

private:
    List<Shared<UniqueObjectInfo0000>> UniqueObjectList = List<Shared<UniqueObjectInfo0000>>::Empty();
    DESCRIBED(IslandSection0000Controller);
};
