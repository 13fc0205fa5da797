#pragma once

#include "core/Prelude.h"

// The kind of the error that the action ends in, or none.
inline Nullable<ErrorKind> KindOfError(const std::function<void()>& action) {
    try {
        action();
    } catch (const Error& error) {
        return error.Kind();
    }
    return nullptr;
}
