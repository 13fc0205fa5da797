#pragma once

#include "puzzle/PuzzleGame.h"
#include "puzzle/pieces/PieceRequests.h"

// Moves, points, and what was crushed and made.
class StageScore : public PuzzleConcern {
public:
    using PuzzleConcern::PuzzleConcern;

    using PO_KIND = Define::Puzzle::PO_KIND;
    using PO_FORM = Define::Puzzle::PO_FORM;

    int32_t moveNum = 0, mUseMoveNum = 0, mRecoveryMoveNum = 0, mScore = 0;
    int32_t mSpGeneratedNumPerTurn = 0;
    List<int32_t> mCrushNums = List<int32_t>::OfSize(static_cast<size_t>(PO_KIND::NUM));
    List<int32_t> mMakeSPNums = List<int32_t>::OfSize(static_cast<size_t>(PO_KIND::NUM));
    List<int32_t> mConditionCrushNums =
        List<int32_t>::OfSize(static_cast<size_t>(Define::Puzzle::PO_CONDITION_KIND::NUM));

    void AddMoveNum(int32_t adder);
    void RecoveryMoveNum(int32_t num);
    void DecMoveNum(int32_t sub, bool naname);
    void AddScore(int32_t adder);
    void AddCrushNum(PO_KIND kind, PO_FORM form, int32_t adder, bool isConditionCount);
    void AddMakeSPNum(PO_KIND kind, PO_FORM form, int32_t adder, bool organic);
    void AddConditionKindDisplayAddNums(PO_KIND kind, int32_t adder, float returntimer);
    void AddMaterialLog(int32_t materialId, int32_t num);
    int32_t GetCampaignAddMaterialNum(int32_t materialId, int32_t num) const;
    void GainMaterial(int32_t materialId, int32_t num); // for the player, and for the log
    int32_t GetJewelsLeft() const;                      // that the stage may still give
    void AddGetJewel(int32_t adder);
    void CheckCrushNumDiff();
    void CheckMakeSPNumDiff();
};
