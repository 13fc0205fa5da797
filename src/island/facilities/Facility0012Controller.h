#pragma once

#include "island/facilities/FacilityBaseController.h"
#include "island/facilities/FacilityMoves.h"

// A bath in the open. Residents come by paths of their own, jump in, rest, and go again.
class Facility0012Controller : public FacilityBaseController {
public:
    struct SakuraRouteClass {
        FacilityMoves::Points SakuraRouteList = FacilityMoves::Points::Empty(); // the cat appears at the first point
        Ref<Transform> DivePoint;
        // Empty for none; for restAnimName, empty for the usual one.
        Text restInAnimName = "", restOutAnimName = "", restAnimName = "";
        float jumpDuration = 13 / 30.0f;
        int32_t MewkinId = -1; // the cat that is on this path; -1 for none
        float Interval = 0;    // until a cat may come
        DESCRIBED(SakuraRouteClass);
    };

    void Init() override;
    void SetOpen() override;

private:
    using Route = Shared<SakuraRouteClass>;

    Route ChooseRoute() const;  // null if none is free
    int32_t DrawMewkin() const; // a cat that isn't there yet, or -1
    Routine SakuraUpdate();
    Routine SakuraMewkinAction(int32_t mewkinId, Route route) const;

    List<int32_t> SakuraMewkinList = List<int32_t>::Empty();
    List<Route> SakuraRouteList = List<Route>::Empty();
    float MinBathTime = 20, MaxBathTime = 30;
    float MinIntervalTime = 5, MaxIntervalTime = 10;                 // seconds between two cats on the same path
    float MinCreateMewkinDuration = 5, MaxCreateMewkinDuration = 10; // seconds between two cats on any path
    DESCRIBED(Facility0012Controller);
};
