#pragma once

#include "core/Prelude.h"
#include "engine/async/Callback.h"
#include "engine/objects/Ref.h"

namespace engine {
class SceneObject;
}

// Animations of the displays, for which the stage waits. Both handlers are called, once and in this order, whatever the
// object lacks: its first event and its end come from the clip, else from the clock.
//     HudMotion::Play(mNoticeShuffle, "NoticeShuffleAnim", {this, &Ring}, finished);
namespace HudMotion {

// Without a state it follows what plays already, as with an effect that was just made.
void Play(const Ref<SceneObject>& what, const Text& state, const Callback<>& event, const Callback<>& finished);

} // namespace HudMotion
