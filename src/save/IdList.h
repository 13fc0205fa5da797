#pragma once

#include "core/Prelude.h"

namespace Data {

// For lists in which each id stands once, in the order in which they came.

// Whether the id was new.
inline bool AddId(List<int32_t>& ids, int32_t id) {
    if (ids.Contains(id)) return false;
    ids.Add(id);
    return true;
}
// -1 when there is none.
inline int32_t LastId(const List<int32_t>& ids) { return ids.IsEmpty() ? -1 : ids.Last(); }

} // namespace Data
