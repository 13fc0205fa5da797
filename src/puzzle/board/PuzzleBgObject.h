#pragma once

#include "core/define/Puzzle.h"

// The background of a cell. It decides whether pieces can lie there, and in which direction they fall.
class PuzzleBgObject {
public:
    Define::Puzzle::BG_KIND mKind{};
    Vector2Int mBoardPos;
    Define::Puzzle::GRAVITY_DIR mGravityDir{};
    bool mIsGravityEffect = true; // the wind effect passes this cell
    bool mIsPlacable = false;
    bool mIsThrough = false;    // pieces fall through this cell, but can't stay
    bool mIsInitialFill = true; // the cell gets a piece when the stage starts
    bool mCanMakePO = true;     // gimmicks may put pieces here
    Define::Puzzle::WARP_KIND mWarpKind{};
    int32_t mWarpIndex = 0;
    bool mIsBannedSpawnFall = false;
    int32_t mGeneratorGroupId = 0;
    int32_t mFrameSpawnCounter = 0;
    float mGeneratorDelatTime = 0;
    bool mIsSpplyBox = false;

    bool IsCollectable() const { return mKind == Define::Puzzle::BG_KIND::FALLPOINT; }
    bool IsWarpIn() const { return mWarpKind == Define::Puzzle::WARP_KIND::IN; }
    bool IsWarpOut() const { return mWarpKind == Define::Puzzle::WARP_KIND::OUT; }
};
