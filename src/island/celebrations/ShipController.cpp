/*
 * Runs the ship through a small table of states: an arrival passes into a rest of 30 seconds, then
 * a departure, then NONE, which hides the ship.
 */
#include "island/celebrations/ShipController.h"

#include "engine/anim/Animator.h"
#include "engine/frame/Time.h"

#include <algorithm>

COMPONENT(ShipController, FIELD(AnimBaseObject), FIELD(Model), FIELD(mAnimator));

using S = ShipController::State;

namespace {

// A state ends after Seconds, or with its animation if Seconds is 0.
constexpr struct Row {
    S Which, Next;
    const char* Animation;
    float Seconds;
} s_Rows[] = {
    {S::IDLE, S::DEPARTURE, "touristship_idle", 30},
    {S::ARRIVAL_AUTO, S::IDLE, "touristship_arrival_auto", 0},
    {S::DEPARTURE, S::NONE, "touristship_departure", 0},
};

const Row* Find(S state) {
    const Row* row = std::ranges::find(s_Rows, state, &Row::Which);
    return row == std::end(s_Rows) ? nullptr : row;
}

} // namespace

void ShipController::ChangeState(S state) {
    const Row* row = Find(state);
    // States without a row, such as ARRIVAL and RETURN_IDLE, also become NONE and hide the ship.
    CurrentState = row ? state : S::NONE;
    ActionTimer = 0;
    if (Model) Model->SetActive(row != nullptr);
    if (row && mAnimator) mAnimator->Play(row->Animation, 0, 0);
}

bool ShipController::IsCutInEnable() const {
    constexpr float Near = 0.2f;
    // True from the first fifth of the arrival on, or at once without an animator.
    return CurrentState == S::ARRIVAL_AUTO && (!mAnimator || mAnimator->CurrentState().NormalizedTime >= Near);
}

void ShipController::OnUpdate() {
    const Row* row = Find(CurrentState);
    if (!row) return;
    ActionTimer += Time::Delta();
    // Without an animator, states that last as long as their animation end at the next update.
    const bool isOver =
        row->Seconds > 0 ? ActionTimer >= row->Seconds : !mAnimator || mAnimator->CurrentState().NormalizedTime >= 1;
    if (isOver) ChangeState(row->Next);
}
