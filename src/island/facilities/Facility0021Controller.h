#pragma once

#include "island/facilities/FacilityBaseController.h"

// A slide: one at a time climbs up and comes down again, and the others queue.
class Facility0021Controller : public FacilityBaseController {
protected:
    Routine UniqueActionRoutine(Tourist tourist, int32_t index, float actionTime) override;

private:
    static constexpr float Speed = 2.6f; // on the way down

    List<Ref<SceneObject>> mSlideWayPointList = List<Ref<SceneObject>>::Empty(); // around the tower
    Ref<SceneObject> INPoint;                                                    // at the ladder
    Ref<SceneObject> mSlideSetPoint;                                             // on the tower
    List<Ref<SceneObject>> SlideWay = List<Ref<SceneObject>>::Empty();           // from the top to the ground
    DESCRIBED(Facility0021Controller);
};
