#pragma once

#include "core/Prelude.h"

// Returns the kind of error that the action throws, or empty if it throws none.
inline Nullable<ErrorKind> KindOfError(const std::function<void()>& action) {
    try {
        action();
    } catch (const Error& error) {
        return error.Kind();
    }
    return nullptr;
}
