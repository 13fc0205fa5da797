#pragma once

#include "core/Hooks.h"

namespace PuzzleUtil {

// A copy in an order that the puzzle's seeded generator gives, with one draw for each entry but the last.
template <class T>
List<T> Shuffle(List<T> list) {
    for (int left = list.Count(); left > 1; --left) std::swap(list[left - 1], list[GetHooks().PuzzleRandom(0, left)]);
    return list;
}

} // namespace PuzzleUtil
