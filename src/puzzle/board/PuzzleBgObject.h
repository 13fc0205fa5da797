#pragma once

#include "core/define/Puzzle.h"

// What lies below the pieces of a cell: whether pieces may stand there, and which way they fall.
class PuzzleBgObject {
public:
    Define::Puzzle::BG_KIND mKind{};
    Vector2Int mBoardPos;
    Define::Puzzle::GRAVITY_DIR mGravityDir{};
    bool mIsGravityEffect = true; // the wind blows over it
    bool mIsPlacable = false;
    bool mIsThrough = false;    // pieces pass while they fall
    bool mIsInitialFill = true; // the first pieces come to lie here too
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
