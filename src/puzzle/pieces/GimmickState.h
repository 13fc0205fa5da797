#pragma once

#include "core/define/Puzzle.h"

// The state of a gimmick, in addition to its hit points. It is part of the piece, not of its view, since the game
// depends on it.
struct GimmickState {
    // In which the gimmick walks, drives or sends others.
    Define::Puzzle::GRAVITY_DIR Direction = Define::Puzzle::GRAVITY_DIR::L;
    int32_t PointId = 1;           // the gimmick's number on a route, or the point that a walker goes to next
    int32_t MoveCount = 0;         // number of cells that a tank has yet to drive
    int32_t TurnsLeft = 0;         // turns until a slime bursts by itself
    bool HasMoved = false;         // has already moved in this turn
    bool WasHit = false;           // was hit since the end of the last turn
    bool IsClearCondition = false; // its last hit reached the goal, so that it leaves
    bool IsLeaving = false;        // it is running or driving off the board
};
