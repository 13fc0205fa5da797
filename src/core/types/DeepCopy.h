#pragma once

#include "core/Prelude.h"

namespace Types {

// A copy of a described record that shares nothing with it, unlike one made by "=".
template <class T>
T DeepCopy(const T& src) {
    T copy;
    CopyFields(src, copy);
    return copy;
}

} // namespace Types
