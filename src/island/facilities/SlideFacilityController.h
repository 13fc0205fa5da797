#pragma once

#include "island/facilities/FacilityMoves.h"
#include "island/facilities/HostedFacilityController.h"

namespace engine {
class Animator;
}

// A slide for one cat at a time, with a queue that moves up from point to point. A derived class says which slide that
// is.
class SlideFacilityController : public HostedFacilityController {
public:
    void Init() override;

protected:
    // What moves the rider, and where the rider sits. Null while the slide isn't there.
    virtual Ref<Animator> SlideAnimator() const { return nullptr; }
    virtual Ref<Transform> RiderPoint() const { return nullptr; }
    virtual void Climb(bool /*isBegin*/) {}

    // Holds a place in the queue or on the slide, as long as the object exists. False if all places are taken.
    struct Turn {
        Turn(Ref<SlideFacilityController> slide, const Tourist& tourist);
        ~Turn();
        Turn(const Turn&) = delete;
        explicit operator bool() const { return HasPlace; }

        Ref<SlideFacilityController> Slide;
        const MewkinTouristController* Who;
        bool HasPlace;
    };
    // Plays a whole visit to the slide, from the way point to the queue and back. Others may come for the slide while
    // there is room in the queue.
    Routine PlaySlide(Tourist tourist, int32_t place);
    Routine MoveUp(Tourist tourist, int32_t place);
    Routine Ride(Tourist tourist);
    void Leave(const MewkinTouristController* who); // lets the next one slide
    virtual List<Vector3> WayOut() const { return FacilityMoves::WayBack(mSlideWayPointList); }
    // Keeps the cat at this point until the animation has ended.
    static Routine HoldOn(Tourist tourist, Ref<Animator> what, Ref<Transform> point);

    FacilityMoves::Points mSlideWayPointList = FacilityMoves::Points::Empty();             // the path to the queue
    List<Shared<WaitPosData>> mWaitPointListForSlide = List<Shared<WaitPosData>>::Empty(); // from its head on

private:
    int32_t Join(const Tourist& tourist);
    int32_t PlaceOf(const MewkinTouristController* who) const;
    bool IsTaken(int32_t place) const;

    Ref<Transform> mSlideEntrance, INPoint, OUTPoint,
        mSlideSetPoint;        // before the slide, below it, above it, and where the rider sits down
    Tourist ExcuteSlideMewkin; // on the slide
    DESCRIBED(SlideFacilityController);
};
