#pragma once

#include "core/Hooks.h"

namespace PuzzleUtil {

// A copy in an order that the puzzle's seeded generator gives, with one draw for each entry but the last.
template <class T>
List<T> Shuffle(List<T> list) {
    for (int left = list.Count(); left > 1; --left) std::swap(list[left - 1], list[GetHooks().PuzzleRandom(0, left)]);
    return list;
}

// How near to the camera a piece lies, so that rows overlap like tiles of a roof.
constexpr float CalPuzzleObjectZ(float x, float y) { return x * 0.0001f + (y * 0.002f - 0.6f); }

} // namespace PuzzleUtil
