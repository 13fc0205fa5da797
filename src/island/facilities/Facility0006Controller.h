#pragma once

#include "island/facilities/FacilityBaseController.h"

namespace engine {
class Animator;
}
class IslandSection0006Controller;

// Seats at spits. Each visitor turns a spit, usually with good results, and eats what was on it.
class Facility0006Controller : public FacilityBaseController {
public:
    struct ToChairRoute {
        List<Ref<Transform>> Route = List<Ref<Transform>>::Empty(); // the last point is beside the seat
        DESCRIBED(ToChairRoute);
    };

    void Init() override;
    void EventChangeTarget(Tourist tourist) override;

protected:
    Routine UniqueActionRoutine(Tourist tourist, int32_t index, float actionTime) override;

private:
    Ref<Animator> GetBBQMachine(int32_t seat) const;
    void Reset(const Ref<Animator>& machine) const;
    List<Vector3> RouteOf(int32_t seat) const;
    Routine Performance(Tourist tourist, int32_t seat);
    Routine Eat(Tourist tourist, int32_t seat);
    Routine Cook(Tourist tourist, int32_t seat) const;

    Ref<IslandSection0006Controller> SectionController;
    Text SitChairInAnimName = "chair_in", SitChairIdleAnimName = "chair_idle", SitChairOutAnimName = "chair_out",
         SatisfactionAnimName = "satisfaction", CookGoodMeatAnimName = "island_normal_grilledmeat_tourist_success",
         NotCookGoodMeatAnimName = "island_normal_grilledmeat_tourist_failure",
         SmallMeatIdleAnimationName = "Nikuyakiki_failure";
    List<ToChairRoute> ToChairRoutes = List<ToChairRoute>::Empty(); // by seat
    float GoodMeatRate = 0.8f;
    // The groups that synchronise each spit with the cat that turns it.
    List<int32_t> GoodMeatSynchroGroupIdList{6002, 6004, 6006}, NotGoodMeatSynchroGroupIdList{6003, 6005, 6007};
    DESCRIBED(Facility0006Controller);
};
