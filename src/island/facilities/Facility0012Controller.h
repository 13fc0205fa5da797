#pragma once

#include "island/facilities/FacilityBaseController.h"
#include "island/facilities/FacilityMoves.h"

// A bath in the open. Cats that live there come by their own ways, jump in, rest, and go again.
class Facility0012Controller : public FacilityBaseController {
public:
    struct SakuraRouteClass {
        FacilityMoves::Points SakuraRouteList = FacilityMoves::Points::Empty(); // it comes at the first one
        Ref<Transform> DivePoint;
        Text restInAnimName = "", restOutAnimName = "", restAnimName = ""; // empty for none, and the usual rest
        float jumpDuration = 13 / 30.0f;
        int32_t MewkinId = -1; // who is on its way there
        float Interval = 0;    // until somebody may come
        DESCRIBED(SakuraRouteClass);
    };

    void Init() override;
    void SetOpen() override;

private:
    using Route = Shared<SakuraRouteClass>;

    Route ChooseRoute() const;  // or none yet
    int32_t DrawMewkin() const; // none of those who are there, or -1
    Routine SakuraUpdate();
    Routine SakuraMewkinAction(int32_t mewkinId, Route route) const;

    List<int32_t> SakuraMewkinList = List<int32_t>::Empty();
    List<Route> SakuraRouteList = List<Route>::Empty();
    float MinBathTime = 20, MaxBathTime = 30;
    float MinIntervalTime = 5, MaxIntervalTime = 10;                 // between two on the same way
    float MinCreateMewkinDuration = 5, MaxCreateMewkinDuration = 10; // between two on any
    DESCRIBED(Facility0012Controller);
};
