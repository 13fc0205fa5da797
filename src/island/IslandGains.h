#pragma once

#include "core/Prelude.h"

namespace engine {
class SceneObject;
}

// What the player has just got on the island flies to its counter in the header, which goes up when it arrives.
namespace IslandGains {

// The counter holds it back from now on, and counts it in any case. Nothing happens for items without a counter.
void Fly(int32_t itemId, int32_t num, const Ref<SceneObject>& from);

} // namespace IslandGains
