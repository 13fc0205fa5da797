#pragma once

#include "core/define/Puzzle.h"
#include "engine/values/Vector3.h"

class PuzzleBgObject;

namespace Define::Puzzle {

// One step of a piece's path over the board.
struct MoveInfo {
    Vector2Int startpos, distpos;
    GRAVITY_DIR grvdir{};
    bool warp = false;
    int32_t warpindex = 0;
    bool collectable = false; // the step ends at a fall point, where pieces are collected
    bool traileffect = false;
    friend bool operator==(const MoveInfo&, const MoveInfo&) = default;
};

// A step in the coordinate space of the pieces. Comparisons ignore z.
struct MoveInfoDetail {
    Vector3 startpos, distpos;
    GRAVITY_DIR grvdir{};
    bool warp = false;
    int32_t warpindex = 0;
    bool warpmask = false, collectable = false, traileffect = false;
    friend bool operator==(const MoveInfoDetail& a, const MoveInfoDetail& b);
};

struct WarpInfo {
    PuzzleBgObject *warpInBgObj = nullptr, *warpOutBgObj = nullptr;
};

// A cell that the wind effect passes.
struct GrvEftMoveInfo {
    Vector2Int pos;
    GRAVITY_DIR grvdir{};
};

inline constexpr int32_t PUZZLE_MAX_WARPIDX = 11; // number of warps

} // namespace Define::Puzzle
