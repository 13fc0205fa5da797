#pragma once

#include "puzzle/PuzzleGame.h"
#include "puzzle/pieces/PieceRequests.h"

// Moves, points, and what was crushed and made.
class StageScore : public PuzzleConcern {
public:
    using PO_KIND = Define::Puzzle::PO_KIND;
    using PO_FORM = Define::Puzzle::PO_FORM;
    using Numbers = List<int32_t>;

    explicit StageScore(PuzzleGame& game);

    int32_t moveNum = 0, mUseMoveNum = 0;
    int32_t mMoveLimitNum = 0; // with which the stage begins
    bool CheckPinch() const { return moveNum < 6; }
    int32_t mRecoveryMoveNum = 0; // are still on their way to the counter
    int32_t mScore = 0, mGetJewel = 0, mGetEventToken = 0;
    int32_t mGetJewelBaseNum = 0; // those of the stage, once it is won
    int32_t mSpGeneratedNumPerTurn = 0;
    Numbers mCrushNums; // by kind, since they were last booked
    // By kind, for the analytics: what the player has done, not what the end of a won stage adds.
    Numbers mCrushNums_forLog, mMakeSPNums_forLog;
    Numbers mConditionCrushNums; // by goal
    Dict<int32_t, int32_t> m_GetMaterialDict;

    void Reset();       // for a new stage
    void ForgetGoals(); // for a phase with goals of its own

    void AddMoveNum(int32_t adder);
    void RecoveryMoveNum(int32_t num);         // promises them
    int32_t GetRemainMoveNum() const;          // also when the end of a won stage has spent them
    void DecMoveNum(int32_t sub, bool naname); // naname for a move across
    void EndTurn();
    void AddScore(int32_t adder); // more with a booster

    void AddCrushNum(PO_KIND kind, PO_FORM form, int32_t adder, bool isConditionCount);
    void AddMakeSPNum(PO_KIND kind, PO_FORM form, int32_t adder, bool organic); // organic when a match has made it
    void SetProgressCrushPiece(bool isSave); // the play ends: what was crushed counts for an achievement

    // The counter of a goal follows after a while, when the piece has flown to it.
    void AddConditionKindDisplayAddNums(PO_KIND kind, int32_t adder, float returntimer);
    bool IsCounting() const; // some counter has yet to follow
    int32_t DisplayAddNum(Define::Puzzle::PO_CONDITION_KIND goal) const {
        return mPOConditionKindDisplayAddNums[static_cast<int32_t>(goal)];
    }

    // What so many found ones are worth in a campaign. What is less than a whole one counts with the next.
    int32_t GetCampaignAddMaterialNum(int32_t materialId, int32_t num);
    void GainMaterial(int32_t materialId, int32_t num); // for the player, and for the log
    int32_t GetJewelsLeft() const;                      // that the stage may still give
    void AddGetEventToken(int32_t adder) { mGetEventToken += adder; }
    void AddGetJewel(int32_t adder) { mGetJewel += std::clamp(adder, 0, std::max(GetJewelsLeft(), 0)); }

private:
    Dict<int32_t, int32_t> m_FoundMaterials; // without what a campaign adds
    Numbers mPOConditionKindDisplayAddNums;
};
