#pragma once

#include "island/facilities/FacilityMoves.h"
#include "island/facilities/HostedFacilityController.h"

namespace engine {
class Animator;
}

// A slide, with a queue before it whose cats move up from point to point. One at a time is on it. Whoever derives from
// it says which slide that is.
class SlideFacilityController : public HostedFacilityController {
public:
    void Init() override;

protected:
    // What moves the rider, and where that one sits; none while the slide is not there.
    virtual Ref<Animator> SlideAnimator() const { return nullptr; }
    virtual Ref<Transform> RiderPoint() const { return nullptr; }
    virtual void Climb(bool /*isBegin*/) {}

    // A place in the queue, or the slide itself; none when all are taken. It is free again when this goes.
    struct Turn {
        Turn(Ref<SlideFacilityController> slide, const Tourist& tourist);
        ~Turn();
        Turn(const Turn&) = delete;
        explicit operator bool() const { return HasPlace; }

        Ref<SlideFacilityController> Slide;
        const MewkinTouristController* Who;
        bool HasPlace;
    };
    // From the way to the queue until it has come down and gone back there. Others may come for the slide while there
    // is room in the queue.
    Routine PlaySlide(Tourist tourist, int32_t place);
    Routine MoveUp(Tourist tourist, int32_t place);
    Routine Ride(Tourist tourist);
    void Leave(const MewkinTouristController* who); // the next one may slide
    virtual List<Vector3> WayOut() const { return FacilityMoves::WayBack(mSlideWayPointList); }
    static Routine HoldOn(Tourist tourist, Ref<Animator> what, Ref<Transform> point); // until that has been played

    FacilityMoves::Points mSlideWayPointList = FacilityMoves::Points::Empty();             // to the queue
    List<Shared<WaitPosData>> mWaitPointListForSlide = List<Shared<WaitPosData>>::Empty(); // its head first

private:
    int32_t Join(const Tourist& tourist);
    int32_t PlaceOf(const MewkinTouristController* who) const;
    bool IsTaken(int32_t place) const;

    Ref<Transform> mSlideEntrance, INPoint, OUTPoint,
        mSlideSetPoint;        // before it, below, above, and where one sits down
    Tourist ExcuteSlideMewkin; // on the slide
    DESCRIBED(SlideFacilityController);
};
