#pragma once

#include "island/IslandSectionBaseController.h"
#include "island/sections/SectionObject.h"

// The part of the island with the tea house. Steps bring parasols, benches and what rice cakes are made with, and take
// them away again.
class IslandSection0010Controller : public IslandSectionBaseController {
public:
    ENUM(UniqueProgressType, int32_t, None = -1, Umbrella, Bench, BigKine, Kine, Usu); // pestles and a mortar
    ENUM(UniquePerformType, int32_t, ParasolCreate, ParasolDestroy, BenchCreate, BenchDestroy, BigKineCreate,
         BigKineDestroy, KineCreate, KineDestroy, UsuCreate, UsuDestroy, UsuKineDestroy);

    struct UniqueProgressInfo0010 : UniqueProgressObjectInfo {
        IslandSection0010Controller::UniqueProgressType ObjectType = UniqueProgressType::None;
        bool IsThere();
        DESCRIBED(UniqueProgressInfo0010);
    };

    void Init() override;
    Task<> UniquePerform(int32_t param, Ref<IslandProgressController> ipc) override;

private:
    List<Shared<UniqueProgressInfo0010>> UniqueProgressList = List<Shared<UniqueProgressInfo0010>>::Empty();
    DESCRIBED(IslandSection0010Controller);
};
