#pragma once

#include "core/define/Puzzle.h"
#include "engine/values/Vector3.h"

class PuzzleObject;

using PieceList = List<PuzzleObject*>;

// What one match, special piece or gimmick does carries these from the first hit to the last.
struct Trigger {
    int32_t mMatchID = -1; // a piece that another match has reserved refuses
    int32_t mTrgID = 0;
    Vector2Int mTrgPos;
    int32_t mCrushID = 0; // a piece takes one hit for each id and cell
};

//     piece->OnCrushRequest({.By = by, .mCrushReason = CRUSHREASON::SIDECRUSH, .mCrushPos = cell, .mSideCrushKind =
//     kind});
struct CrushRequest {
    Trigger By;
    Define::Puzzle::CRUSHREASON mCrushReason = Define::Puzzle::CRUSHREASON::NORMAL;
    Vector2Int mCrushPos; // where the hit lands
    float mWaitTime = 0, mCrushAfterWaitTime = 0;
    bool CanAddtive = false; // it counts too when the piece is being hit already
    Define::Puzzle::PO_KIND mSideCrushKind{};
    int32_t mCrushScore = 0, mCrushOption = -1, mCrushDamage = 1;
    bool mIsNeedTextEffect = false, mIsCarpet = false;
    Shared<PieceList> mScoreTimmingPOs = nullptr; // their points show together; only for captured pieces
};

struct ChangeKindRequest {
    Trigger By;
    Define::Puzzle::PO_KIND Kind{};
    Define::Puzzle::CRUSHREASON mCrushReason = Define::Puzzle::CRUSHREASON::NORMAL;
    bool FormReset = true;
    float mWaitTime = 0, mChangeAfterWaitTime = 0;
    bool PieceAnime = true; // it pauses before it changes
    int32_t mChangeScore = 0;
    Shared<PieceList> mScoreTimmingPOs = nullptr;
    bool mIsNeedTextEffect = false;
    int32_t mCrushDamage = 1; // what exceeds 1 is dealt to the new kind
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

// The piece flies to a place and is gone.
struct MaterialRequest {
    Trigger By;
    Define::Puzzle::CRUSHREASON mCrushReason = Define::Puzzle::CRUSHREASON::NORMAL;
    int32_t mCrushScore = 0;
    PuzzleObject* mSPMixBind = nullptr; // it stays until this one has done its part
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
