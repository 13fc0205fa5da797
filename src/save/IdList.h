#pragma once

#include "core/Prelude.h"

namespace Data {

// Lists of unique ids, in the order in which they were added.

// Adds an id. Returns false if the list has it already.
inline bool AddId(List<int32_t>& ids, int32_t id) {
    if (ids.Contains(id)) return false;
    ids.Add(id);
    return true;
}
// Returns the id that was added last, or -1.
inline int32_t LastId(const List<int32_t>& ids) { return ids.IsEmpty() ? -1 : ids.Last(); }

} // namespace Data
