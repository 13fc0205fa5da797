#pragma once

#include "core/Prelude.h"
#include "engine/async/Callback.h"
#include "engine/objects/Ref.h"

namespace engine {
class SceneObject;
}

// Animations for which somebody waits. Both handlers are called, once and in this order, whatever the
// object lacks: its first event and its end come from the clip, else from the clock.
//     AnimationWait::Play(mNoticeShuffle, "NoticeShuffleAnim", {this, &Ring}, finished);
namespace AnimationWait {

// Without a state it follows what plays already, as with an effect that was just made.
void Play(const Ref<SceneObject>& what, const Text& state, const Callback<>& event, const Callback<>& finished);

} // namespace AnimationWait
