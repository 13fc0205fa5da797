#pragma once

#include "core/Prelude.h"
#include "engine/values/Vector3.h"

// Dust, sparkles and whatever else shows on the island for a moment and then goes by itself.
namespace IslandEffects {

// By the key or the address of its template. Without an island, or without the template, nothing shows.
void CreateEffectTemporary(int32_t key, Vector3 place, float delay = 0);
void CreateEffectTemporary(const Text& address, Vector3 place);

} // namespace IslandEffects
