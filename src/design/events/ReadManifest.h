#pragma once

#include "core/Prelude.h"

namespace tavro_App_API {
struct Schedule;
}

bool ReadManifest(const TypeInfo& type, void* manifest, const tavro_App_API::Schedule& schedule);

// Reads the data in a schedule. Returns null if there are none, or if they are invalid, which is logged.
//     const Shared<EventManifest> manifest = ReadManifest<EventManifest>(schedule);
template <class T>
Shared<T> ReadManifest(const tavro_App_API::Schedule& schedule) {
    const auto manifest = New<T>();
    return ReadManifest(TypeOf<T>, manifest.Get(), schedule) ? manifest : nullptr;
}
