#pragma once

#include "core/define/Puzzle.h"
#include "engine/values/Vector3.h"

class PuzzleObject;

using PieceList = List<PuzzleObject*>;

// Identifies the match, special piece or gimmick that causes a request. All of its hits carry the same values.
struct Trigger {
    int32_t mMatchID = -1; // a piece that is reserved for another match refuses the request
    int32_t mTrgID = 0;
    Vector2Int mTrgPos;
    int32_t mCrushID = 0; // a piece accepts one hit for each id and cell
};

//     piece->OnCrushRequest({.By = by, .mCrushReason = CRUSHREASON::SIDECRUSH, .mCrushPos = cell, .mSideCrushKind =
//     kind});
struct CrushRequest {
    Trigger By;
    Define::Puzzle::CRUSHREASON mCrushReason = Define::Puzzle::CRUSHREASON::NORMAL;
    Vector2Int mCrushPos; // the cell that is hit
    float mWaitTime = 0, mCrushAfterWaitTime = 0;
    bool CanAddtive = false; // the hit also counts if the piece is already being hit
    Define::Puzzle::PO_KIND mSideCrushKind{};
    int32_t mCrushScore = 0, mCrushOption = -1, mCrushDamage = 1;
    bool mIsNeedTextEffect = false, mIsCarpet = false;
    Shared<PieceList> mScoreTimmingPOs = nullptr; // pieces whose points are shown together; only for captured pieces
};

struct ChangeKindRequest {
    Trigger By;
    Define::Puzzle::PO_KIND Kind{};
    Define::Puzzle::CRUSHREASON mCrushReason = Define::Puzzle::CRUSHREASON::NORMAL;
    bool FormReset = true;
    float mWaitTime = 0, mChangeAfterWaitTime = 0;
    bool PieceAnime = true; // wait for a moment before the change
    int32_t mChangeScore = 0;
    Shared<PieceList> mScoreTimmingPOs = nullptr;
    bool mIsNeedTextEffect = false;
    int32_t mCrushDamage = 1; // damage above 1 is dealt to the new kind
};

struct ChangeKindAndCrushRequest {
    Trigger By;
    Define::Puzzle::PO_KIND Kind{};
    bool mCrushBonus = false;
    Define::Puzzle::MBCRUSH_BONUS_KIND mCrushBonusKind{};
    float mWaitTime = 0, mCrushWaitTime = 0;
    Define::Puzzle::CRUSHREASON mCrushReason = Define::Puzzle::CRUSHREASON::NORMAL;
    int32_t mCrushScore = 0;
    bool mIsCarpet = false;
};

// Lets the piece fly to a position and disappear there.
struct MaterialRequest {
    Trigger By;
    Define::Puzzle::CRUSHREASON mCrushReason = Define::Puzzle::CRUSHREASON::NORMAL;
    int32_t mCrushScore = 0;
    PuzzleObject* mSPMixBind = nullptr; // the piece stays until this one has finished its part
    Vector3 TargetPos;
    float mWaitTime = 0, mCrushAfterWaitTime = 0;
    Shared<PieceList> mScoreTimmingPOs = nullptr;
    bool mIsCarpet = false;
};

struct SPMixRequest {
    Trigger By;
    Define::Puzzle::PO_SPMIXKIND mSPMixKind{};
    int32_t mCrushScore = 0;
    Define::Puzzle::PO_KIND mSPMixMirrorBallColor{};
    PuzzleObject* mSPMixBind = nullptr;
    Shared<PieceList> mScoreTimmingPOs = nullptr;
    bool mIsCarpet = false;
};
