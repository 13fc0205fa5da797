#pragma once

#include "core/Prelude.h"
#include "engine/anim/AnimationId.h"
#include "engine/async/Callback.h"
#include "engine/async/CancelToken.h"
#include "engine/async/Observable.h"
#include "engine/async/Task.h"

namespace engine {
class AnimationClip;
class Animator;
} // namespace engine

namespace GameUtil {

// These return the number of frames of a clip, and the position of one frame in it, from 0 to 1.
float GetAnimationClipMaxFrame(const AnimationClip& clip);
float GetAnimationClipTime(const AnimationClip& clip, int frame);

// The streams below start waiting when they are subscribed to, and fire once when the animation gets there or the
// animator is destroyed. The first two may fire at once. If ct is cancelled, they never fire. Without an animator,
// subscribing fails.
//     GameUtil::PlayAndCallOnceFinish(m_Animator, "Close", 1, 0, {}).Subscribe(this, [this] { Hide(); });

// Fires when the layer's clip reaches this frame. Completes without firing if the layer plays no clip.
Observable<> OnAnimationFrame(Ref<Animator> anim, int frame, int layerIndex, CancelToken ct);
// Fires when the layer's state reaches this normalized time.
Observable<> OnAnimationNormalizeTime(Ref<Animator> anim, float normalizedTime, int layerIndex, CancelToken ct);
// Plays a state on layer 0. Fires when it has been played to its end, at the earliest in the next frame.
Observable<> PlayAndCallOnceFinish(Ref<Animator> anim, Text stateName, float speed, int normalizedTime, CancelToken ct);

// Plays a state from start_frame to end_frame (-1 for the last frame) and stops there. Calls on_update once with
// EFFECT_ANIM_FRAME_PRE_UPDATE, and then with the current frame in each update. The animator is paused afterwards, even
// if the task is cancelled.
inline constexpr float EFFECT_ANIM_FRAME_PRE_UPDATE = -1;
Task<> EffectAsync(Ref<Animator> anim, AnimationId hash, int layer, int start_frame, int end_frame, float speed,
                   Callback<float> on_update, CancelToken ct);

} // namespace GameUtil
