/*
 * Fills in what the slide base class leaves open: its animator, the rider's point, the climb and
 * the way out.
 */
#pragma once

#include "island/facilities/SlideFacilityController.h"

class IslandSection0021Controller;

// The slide tower, which opens its doors for each visitor who climbs up.
class Facility0021Controller : public SlideFacilityController {
protected:
    Routine UniqueActionRoutine(Tourist tourist, int32_t index, float actionTime) override;
    Ref<Animator> SlideAnimator() const override;
    Ref<Transform> RiderPoint() const override;
    void Climb(bool isBegin) override;
    List<Vector3> WayOut() const override { return FacilityMoves::Way(mSlideQuitWayPointList); }

private:
    // While this is unset, both getters return null and Climb does nothing.
    Ref<IslandSection0021Controller> islandSectionController;
    FacilityMoves::Points mSlideQuitWayPointList = FacilityMoves::Points::Empty();
    DESCRIBED(Facility0021Controller);
};
