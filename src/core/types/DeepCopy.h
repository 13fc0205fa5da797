#pragma once

#include "core/Prelude.h"

namespace Types {

// Copies a described record with everything that it refers to. A copy made by "=" would share these objects.
template <class T>
T DeepCopy(const T& src) {
    T copy;
    CopyFields(src, copy);
    return copy;
}

} // namespace Types
