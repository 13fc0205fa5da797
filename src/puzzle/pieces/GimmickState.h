#pragma once

#include "core/define/Puzzle.h"

// What a gimmick knows of itself beside its hit points. It stands in the piece, since the game depends on it.
struct GimmickState {
    Define::Puzzle::GRAVITY_DIR Direction = Define::Puzzle::GRAVITY_DIR::L; // in which it walks, drives or sends on
    int32_t PointId = 1;           // of a point of a route, or the one that a walker seeks next
    int32_t MoveCount = 0;         // cells that a tank still has to drive
    int32_t TurnsLeft = 0;         // until a slime bursts by itself
    bool HasMoved = false;         // in this turn
    bool WasHit = false;           // since the end of the last turn
    bool IsClearCondition = false; // the hit that reached its goal was on it, and it leaves
    bool IsLeaving = false;        // it runs or drives off the board
};
