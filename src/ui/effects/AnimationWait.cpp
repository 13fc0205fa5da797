/*
 * Starts or follows an animation and reports its event and its end. The clip's events and a timer
 * share one Answers object, and whichever comes first uses up the callbacks.
 */
#include "ui/effects/AnimationWait.h"

#include "engine/anim/Animator.h"
#include "engine/draw/ParticleSystem.h"
#include "engine/tween/Tweens.h"
#include "ui/effects/AnimationEvents.h"

namespace {

// Each callback is emptied before it is called, so later calls find nothing left to run.
struct Answers {
    Callback<> Event, Finished;

    void Open() { std::exchange(Event, {})(); }
    void End() {
        // A clip without its own event still reports it here, before the end.
        Open();
        std::exchange(Finished, {})();
    }
};

} // namespace

void AnimationWait::Play(const Ref<SceneObject>& what, const Text& state, const Callback<>& event,
                         const Callback<>& finished) {
    const Shared<Answers> answers = New<Answers>(event, finished);
    const Ref<Animator> animator = what ? what->GetComponent<Animator>(Search::Below) : nullptr;
    if (!animator || !animator->IsOn()) return answers->End();
    if (!state.IsEmpty()) animator->Play(state, 0, 0);
    const AnimatorState playing = animator->CurrentState();
    // Without a playing state, or if the requested one didn't start, there is nothing to wait for,
    // so both answers come at once.
    if (playing.ShortId == 0 || (!state.IsEmpty() && !playing.Is(state))) return answers->End();
    if (const Ref<AnimationEvents> events = what->GetComponent<AnimationEvents>(Search::Below)) {
        events->mOnAnimationEvent1.Set(events, [answers] { answers->Open(); });
        events->mOnAnimationFinish.Set(events, [answers] { answers->End(); });
    }
    // The timer ends a little later than the clip, so that the clip's events come first.
    constexpr float Grace = 0.25f;
    // A clip of 2 seconds at speed 0.5 is given 4.25 seconds. The minimum of 0.1 keeps a stopped
    // animator from dividing by zero.
    CallAfter(what, playing.Length / std::max(animator->Speed(), 0.1f) + Grace, [answers] { answers->End(); });
}
