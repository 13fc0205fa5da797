#pragma once

#include "core/Prelude.h"
#include "engine/values/Static.h"

// The one plain object of its kind, made on first use.
template <class T>
class Singleton {
public:
    static Shared<T> Instance() {
        if (!s_Instance) s_Instance = New<T>();
        return s_Instance;
    }
    static bool IsDisposed() { return !s_Instance; }
    // The next use makes a new one; whoever holds the old one keeps it.
    static void DeleteInstance() { s_Instance = nullptr; }

private:
    static inline Static<Shared<T>> s_Instance;
};
