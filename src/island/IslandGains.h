#pragma once

#include "core/Prelude.h"

namespace engine {
class SceneObject;
}

// Lets items that the player has just received on the island fly to their counter in the header, which goes up when
// they arrive.
namespace IslandGains {

// The counter leaves the items out until they arrive, and includes them afterwards in any case. Does nothing for items
// without a counter.
void Fly(int32_t itemId, int32_t num, const Ref<SceneObject>& from);

} // namespace IslandGains
