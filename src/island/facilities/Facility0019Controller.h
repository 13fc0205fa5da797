#pragma once

#include "island/facilities/FacilityMoves.h"
#include "island/facilities/HostedFacilityController.h"

// A place where a resident greets visitors and talks with them, before they look at the fire.
class Facility0019Controller : public HostedFacilityController {
public:
    static constexpr int32_t HOST_MEWKIN_ID = 78;

    void SetOpen() override;

protected:
    void BeginWork(bool isOpening) override;
    Routine UniqueActionRoutine(Tourist tourist, int32_t index, float actionTime) override;

private:
    ENUM(Step, int32_t, None, Greets, Answers, Ends); // the steps of the talk

    Routine StartHostAction(Host host);
    Routine OpenDummySpecial() const;

    FacilityMoves::Points mSPointMoveListA1 = FacilityMoves::Points::Empty(); // the path after the talk
    FacilityMoves::Points mSPointMoveListB1 = FacilityMoves::Points::Empty(), // before and after a visitor cheers
        mSPointMoveListB2 = FacilityMoves::Points::Empty();
    Ref<Transform> mPointFire;
    Step mStepCounter = Step::None;
    DESCRIBED(Facility0019Controller);
};
