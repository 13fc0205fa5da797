#pragma once

#include "engine/values/Dict.h"

#include <gtest/gtest.h>

#include <utility>
#include <vector>

namespace engine {

// Failing tests print lists and dictionaries with these functions. All tests include them through their precompiled
// header, since the linker keeps only one of the printers for each type.
template <class T>
void PrintTo(const List<T>& list, std::ostream* out) {
    if (list.IsAbsent()) *out << "absent";
    else *out << testing::PrintToString(std::vector<T>(list.Data(), list.Data() + list.Count()));
}

template <class K, class V>
void PrintTo(const Dict<K, V>& dict, std::ostream* out) {
    std::vector<std::pair<K, V>> entries;
    for (const auto& [key, value] : dict) entries.emplace_back(key, value);
    if (dict.IsAbsent()) *out << "absent";
    else *out << testing::PrintToString(entries);
}

} // namespace engine
