/*
 * Lets animator states steer their own animator: on entering, on leaving or in each frame, they
 * set its parameters or send it to another state.
 */
#include "ui/effects/AnimatorBehaviours.h"

#include "core/define/Anime.h"
#include "engine/anim/Animator.h"
#include "engine/frame/Time.h"
#include "engine/values/Random.h"

using namespace Define::Anime;

DESCRIBE(RandomAnimeSMB::RandomTransition, FIELD(NextState), FIELD(Rate));
STATE_BEHAVIOUR(CommonAnimeSMB);
STATE_BEHAVIOUR(Ef_ClearGOSMB);
STATE_BEHAVIOUR(RandomAnimeSMB, FIELD(RandomTransitionList));
STATE_BEHAVIOUR(RandomParameterSMB, FIELD(ParameterName), FIELD(MinValue), FIELD(MaxValue));
STATE_BEHAVIOUR(TimerNextSMB, FIELD(nextState), FIELD(time), FIELD(crossfadetime));

void CommonAnimeSMB::OnEnter(Animator& animator, const AnimatorState&) {
    animator.SetInteger(VARNAME_ANIMIDX, animator.GetInteger(VARNAME_ANIMREQUEST));
    // Clears the request after it was copied, so that it is not taken again on the next entry.
    animator.SetInteger(VARNAME_ANIMREQUEST, 0);
}

void RandomAnimeSMB::OnExit(Animator& animator, const AnimatorState&) {
    const int32_t drawn = Random::Range(0, 100);
    // Takes the first entry that reaches the drawn number, so the list must be in ascending order.
    // With rates 30 and 99, a draw of 30 takes the first and 31 the second. If no rate is high
    // enough, nothing is played from here.
    if (const RandomTransition* next = RandomTransitionList.Find([&](const auto& t) { return t.Rate >= drawn; }))
        animator.Play(next->NextState, 0, 0);
}

void RandomParameterSMB::OnUpdate(Animator& animator, const AnimatorState&) {
    // The upper bound of Range is excluded, hence the + 1: from 1 to 3, it draws 1, 2 or 3.
    animator.SetInteger(ParameterName, Random::Range(MinValue, MaxValue + 1));
}

// Starts the wait afresh each time the state is entered.
void TimerNextSMB::OnEnter(Animator&, const AnimatorState&) {
    waittime = time;
    fading = false;
}

void TimerNextSMB::OnUpdate(Animator& animator, const AnimatorState& state) {
    // Updates may go on during the crossfade, and must not start it again.
    if (fading) return;
    waittime -= Time::Delta();
    // With a time, only the countdown decides; with 0, only the progress of the state.
    if (time > 0 ? waittime > 0 : state.NormalizedTime < 1) return;
    animator.CrossFade(nextState, crossfadetime);
    fading = true;
}
