#pragma once

#include "core/Prelude.h"
#include "engine/values/Vector3.h"

// Dust, sparkles and other effects that show on the island for a moment and then go by themselves.
namespace IslandEffects {

// Shows an effect, given the key or the address of its template. Does nothing without an island or the template.
void CreateEffectTemporary(int32_t key, Vector3 place, float delay = 0);
void CreateEffectTemporary(const Text& address, Vector3 place);

} // namespace IslandEffects
