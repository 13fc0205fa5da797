#pragma once

#include "core/Prelude.h"
#include "engine/values/Static.h"

// Base of plain objects that exist once and are created on first use.
template <class T>
class Singleton {
public:
    static Shared<T> Instance() {
        if (!s_Instance) s_Instance = New<T>();
        return s_Instance;
    }
    static bool IsDisposed() { return !s_Instance; }
    // Forgets the instance, so that the next use creates a new one. Existing references keep the old one alive.
    static void DeleteInstance() { s_Instance = nullptr; }

private:
    static inline Static<Shared<T>> s_Instance;
};
