#pragma once

#include "core/Prelude.h"
#include "engine/describe/Enum.h"

namespace Define::IslandUtility {

// Returns the number of the only set bit, or -1 if there are none or several.
int32_t GetIndexFromMask(int32_t mask);

// Reads a value by its name or number. Returns false if the enumeration has no such value.
template <class E>
bool TryParse(const Text& s, E& tEnum) {
    const Nullable<E> value = ParseEnum<E>(s);
    if (!value.HasValue() || !EnumValues<E>().Contains(value.Value())) return false;
    tEnum = value.Value();
    return true;
}

} // namespace Define::IslandUtility
