#pragma once

#include "core/Prelude.h"
#include "engine/async/Callback.h"
#include "engine/objects/Ref.h"

namespace engine {
class SceneObject;
}

// Plays animations that something waits for. Both handlers are always called, once and in this order, even if the
// object has no animator or no events, unless it is destroyed first. They are triggered by the clip's first event and
// its end or, if those don't come, by a timer.
//     AnimationWait::Play(mNoticeShuffle, "NoticeShuffleAnim", {this, &Ring}, finished);
namespace AnimationWait {

// Without a state, it follows the animation that is already playing, as in an effect that was just created.
void Play(const Ref<SceneObject>& what, const Text& state, const Callback<>& event, const Callback<>& finished);

} // namespace AnimationWait
