#pragma once

#include "engine/tween/Tween.h"
#include "island/facilities/SlideFacilityController.h"

class IslandSection0009Controller;

// The park. Visitors come in through its gate for the swing or the slide, and a resident runs in circles there.
class Facility0009Controller : public SlideFacilityController {
public:
    ENUM(PLACE, int32_t, NONE = -1, SWING = 0, SLIDE = 1);
    static constexpr int32_t HOST_MEWKIN_ID = 31;

    void EventChangeTarget(Tourist tourist) override; // the visitor begins in the queue for the slide
    // For stories: closes the gate, and keeps it closed.
    void LockGate();
    void UnLockGate() { mIsLockGate = false; }

protected:
    void BeginWork(bool isOpening) override;
    int32_t CheckExecutePosition(const Tourist& tourist) override;
    Routine UniqueActionRoutine(Tourist tourist, int32_t index, float actionTime) override;
    Ref<Animator> SlideAnimator() const override;
    Ref<Transform> RiderPoint() const override;

private:
    void OpenGate(bool isIn);
    Routine PlaySwing(Tourist tourist);
    Routine PerformanceMewkinAction(Tourist tourist, std::shared_ptr<Turn> turn);
    Routine GoOut(Tourist tourist);
    Routine PlayRun(Host host);

    Ref<IslandSection0009Controller> islandSectionController;
    FacilityMoves::Points mGoInsideWayPointList = FacilityMoves::Points::Empty(),
                          mGoOutsideWayPointList = FacilityMoves::Points::Empty(),
                          mSwingWayPointList = FacilityMoves::Points::Empty();
    Ref<Transform> mSwingEntrance;
    Text mSwingMewkinInAnim = "chair_in", mSwingMewkinAnim = "chair_swing", mSwingMewkinOutAnim = "chair_out";

    float mMaxOfGateRote = 90, mGateDuration = 0.8f, mGataOpenWaitTime = 2.5f;
    Tween mGateLSequence, mGateRSequence; // while a door moves
    bool mIsLockGate = false;

    Ref<Transform> RoundRunParent, RunHostTransform; // the middle of the circle, and the place of the runner
    float RunSpeed = -1;                             // degrees per second
    DESCRIBED(Facility0009Controller);
};
