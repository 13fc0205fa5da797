#pragma once

#include "core/Prelude.h"
#include "engine/describe/Enum.h"

namespace Define::IslandUtility {

// The number of the only bit that is set, or -1.
int32_t GetIndexFromMask(int32_t mask);

// By name or number; false unless the enumeration has a name for the value.
template <class E>
bool TryParse(const Text& s, E& tEnum) {
    const Nullable<E> value = ParseEnum<E>(s);
    if (!value.HasValue() || !EnumValues<E>().Contains(value.Value())) return false;
    tEnum = value.Value();
    return true;
}

} // namespace Define::IslandUtility
