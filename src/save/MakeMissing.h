#pragma once

#include "core/Prelude.h"

namespace Data {

// Creates the containers and records that an older file lacks. Call it in AfterRead():
//     void Mewkin::AfterRead() { MakeMissing(PossessionMewkinIdList, PickupList); }
template <class... Fields>
void MakeMissing(Fields&... fields) {
    const auto make = []<class T>(T& field) {
        if constexpr (requires { T::Empty(); }) {
            if (field.IsAbsent()) field = T::Empty();
        } else if constexpr (std::is_same_v<T, Text>) {
            if (field.IsAbsent()) field = "";
        } else if (!field) {
            field = New<typename T::Element>();
        }
    };
    (make(fields), ...);
}

} // namespace Data
