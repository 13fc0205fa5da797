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

// Frames of a clip, and a frame's place in it from 0 to 1.
float GetAnimationClipMaxFrame(const AnimationClip& clip);
float GetAnimationClipTime(const AnimationClip& clip, int frame);

// Waits that begin with a subscription and tell once, also when the animator is destroyed meanwhile. They test at once
// and then in every frame. A cancelled one says nothing any more; without an animator they fail.
//     GameUtil::PlayAndCallOnceFinish(m_Animator, "Close", 1, 0, {}).Subscribe(this, [this] { Hide(); });

// The clip of the layer has come to this frame. A layer that plays no clip ends without a word.
Observable<> OnAnimationFrame(Ref<Animator> anim, int frame, int layerIndex, CancelToken ct);
// The state of the layer has come to this point.
Observable<> OnAnimationNormalizeTime(Ref<Animator> anim, float normalizedTime, int layerIndex, CancelToken ct);
// Plays a state on layer 0, and tells when the state there has been played to its end, in a later frame.
Observable<> PlayAndCallOnceFinish(Ref<Animator> anim, Text stateName, float speed, int normalizedTime, CancelToken ct);

// Plays a state from one frame to another, where it stays; -1 is the last one. Each frame that is reached is told, and
// before them once EFFECT_ANIM_FRAME_PRE_UPDATE. However it ends, the animator rests.
inline constexpr float EFFECT_ANIM_FRAME_PRE_UPDATE = -1;
Task<> EffectAsync(Ref<Animator> anim, AnimationId hash, int layer, int start_frame, int end_frame, float speed,
                   Callback<float> on_update, CancelToken ct);

} // namespace GameUtil
