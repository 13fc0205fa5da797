/*
 * Turns the progress of an animator into streams and tasks. The three stream functions differ only
 * in their test for having arrived: WaitOn builds the stream and rejects a missing animator, and
 * TellWhen then polls the test once a frame until it holds, the subscriber leaves or the token is
 * cancelled. The tests treat an animator destroyed meanwhile as arrived, so that waiting code
 * isn't left hanging. EffectAsync runs its own frame loop instead, because it also reports
 * progress and must leave the animator paused.
 */
#include "core/GameUtilAnimation.h"

#include "core/extensions/ViewExtensions.h"
#include "engine/anim/AnimationClip.h"
#include "engine/anim/Animator.h"
#include "engine/async/Task.h"

#include <limits>

namespace GameUtil {

namespace {

// True if the numbers differ only by a rounding error.
bool IsNear(float a, float b) {
    // The tolerance is a millionth of the larger number: near 30 it is 0.00003, so 29.99998 counts
    // as 30. The tiny lower bound is needed for two zeros, since the comparison is strict and 0 <
    // 0 would fail.
    return std::abs(b - a) <
           std::max(0.000001f * std::max(std::abs(a), std::abs(b)), std::numeric_limits<float>::denorm_min() * 8);
}

Task<> TellWhen(std::function<bool()> reached, bool nextFrame, Subscriber<> to, CancelToken ct) {
    // With nextFrame, the first test is skipped and made only after one frame. Otherwise it is
    // made before any waiting.
    while (nextFrame || !reached()) {
        nextFrame = false;
        const bool cancelled = co_await Frame().OrCancelled(ct);
        // Ends without Next or Complete, so a cancelled stream stays silent.
        if (cancelled || !to.IsListening()) co_return;
    }
    to.Next();
    to.Complete();
}

// Creates a stream that calls start for each subscriber. If there was no animator when the stream was created, all
// subscriptions fail.
template <class F>
Observable<> WaitOn(const Ref<Animator>& anim, F start) {
    // The check is made now but reported at subscription. This tells an animator that was never
    // there, which is an error, from one that is destroyed later.
    return Observable<>::From([start, isMissing = !anim](Subscriber<> to) {
        if (isMissing) throw Error(ErrorKind::Absent, "Animator is null.");
        start(to);
    });
}

} // namespace

float GetAnimationClipMaxFrame(const AnimationClip& clip) { return clip.FrameRate() * clip.Length(); }
float GetAnimationClipTime(const AnimationClip& clip, int frame) {
    return static_cast<float>(frame) / GetAnimationClipMaxFrame(clip);
}

Observable<> OnAnimationFrame(Ref<Animator> anim, int frame, int layerIndex, CancelToken ct) {
    return WaitOn(anim, [=](Subscriber<> to) {
        const Shared<AnimationClip> clip = anim ? anim->CurrentClip(layerIndex) : nullptr;
        if (anim && !clip) return to.Complete();
        // The frame count is taken once, from the clip playing at subscription. A clip of 2
        // seconds at 30 frames a second has 60 frames, so a normalized time of 0.5 is frame 30.
        const float max = clip ? GetAnimationClipMaxFrame(*clip) : 0, wanted = static_cast<float>(frame);
        const auto reached = [=] {
            if (!anim || frame < 0) return true;
            const float now = anim->CurrentState(layerIndex).NormalizedTime * max;
            return now >= wanted || IsNear(now, wanted);
        };
        StartProcessTask(TellWhen(reached, false, to, ct));
    });
}

Observable<> OnAnimationNormalizeTime(Ref<Animator> anim, float normalizedTime, int layerIndex, CancelToken ct) {
    return WaitOn(anim, [=](Subscriber<> to) {
        const auto reached = [=] {
            if (!anim) return true;
            const float now = anim->CurrentState(layerIndex).NormalizedTime;
            return now >= normalizedTime || IsNear(now, 1);
        };
        StartProcessTask(TellWhen(reached, false, to, ct));
    });
}

Observable<> PlayAndCallOnceFinish(Ref<Animator> anim, Text stateName, float speed, int normalizedTime,
                                   CancelToken ct) {
    return WaitOn(anim, [=](Subscriber<> to) {
        anim->Play(stateName, 0, static_cast<float>(normalizedTime));
        Resume(anim, speed);
        const auto reached = [=] {
            if (!anim) return true;
            const float now = anim->CurrentState().NormalizedTime;
            return now >= 1 || IsNear(now, 1);
        };
        // Passing true delays the first look at the state until the frame after Play, so that a
        // finished state from before can't fire the stream at once.
        StartProcessTask(TellWhen(reached, true, to, ct));
    });
}

Task<> EffectAsync(Ref<Animator> anim, AnimationId hash, int layer, int start_frame, int end_frame, float speed,
                   Callback<float> on_update, CancelToken ct) {
    const Shared<AnimationClip> clip = anim ? anim->CurrentClip(layer) : nullptr;
    // Returns before rest exists, so on_update isn't called and the animator isn't paused.
    if (!clip) co_return;
    struct Rest { // pauses the animator even if this task is cancelled
        Ref<Animator> Of;
        ~Rest() {
            if (Of) Pause(Of);
        }
    } rest{anim};
    anim->Play(hash, layer, GetAnimationClipTime(*clip, start_frame));
    Resume(anim, speed);
    on_update(EFFECT_ANIM_FRAME_PRE_UPDATE);
    const float last = GetAnimationClipMaxFrame(*clip);
    // The cast drops a fraction: 12.5 frames give 12 as the end.
    const int end = end_frame == -1 ? static_cast<int>(last) : end_frame;
    for (;;) {
        const bool cancelled = co_await Frame().OrCancelled(ct);
        if (cancelled || !anim || !anim->CurrentClip(layer)) co_return;
        const float frame = last * anim->CurrentState(layer).NormalizedTime;
        on_update(frame);
        if (frame < static_cast<float>(end)) continue;
        // A frame may overshoot the end, for example 31.4 for an end of 30. on_update has already
        // received 31.4; playing from the end frame again brings the animator back to 30.
        anim->Play(hash, layer, GetAnimationClipTime(*clip, end));
        // Must come before the return, where rest pauses the animator.
        anim->Evaluate();
        co_return;
    }
}

} // namespace GameUtil
