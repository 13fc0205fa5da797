#pragma once

#include "puzzle/PuzzleGame.h"
#include "puzzle/pieces/PieceRequests.h"

// Counts the moves and points of a stage, and the pieces that were crushed and made.
class StageScore : public PuzzleConcern {
public:
    using PO_KIND = Define::Puzzle::PO_KIND;
    using PO_FORM = Define::Puzzle::PO_FORM;
    using Numbers = List<int32_t>;

    explicit StageScore(PuzzleGame& game);

    int32_t moveNum = 0, mUseMoveNum = 0;
    int32_t mMoveLimitNum = 0; // number of moves at the start
    bool CheckPinch() const { return moveNum < 6; }
    int32_t mRecoveryMoveNum = 0; // moves that are still on their way to the counter
    int32_t mScore = 0, mGetJewel = 0, mGetEventToken = 0;
    int32_t mGetJewelBaseNum = 0; // jewels for winning the stage; set when it is won
    int32_t mSpGeneratedNumPerTurn = 0;
    Numbers mCrushNums; // by kind, since the last SetProgressCrushPiece
    // For analytics, by kind. Without the bonus after a win.
    Numbers mCrushNums_forLog, mMakeSPNums_forLog;
    Numbers mConditionCrushNums; // by goal
    Dict<int32_t, int32_t> m_GetMaterialDict;

    void Reset();       // for a new stage
    void ForgetGoals(); // for a phase with its own goals

    void AddMoveNum(int32_t adder);
    void RecoveryMoveNum(int32_t num);         // announces moves that will be added
    int32_t GetRemainMoveNum() const;          // not reduced by the bonus after a win
    void DecMoveNum(int32_t sub, bool naname); // naname is true for a diagonal move
    void EndTurn();
    void AddScore(int32_t adder); // a booster may raise the points

    void AddCrushNum(PO_KIND kind, PO_FORM form, int32_t adder, bool isConditionCount);
    // Counts special pieces that were made. For those that a match has made, organic is true.
    void AddMakeSPNum(PO_KIND kind, PO_FORM form, int32_t adder, bool organic);
    void SetProgressCrushPiece(bool isSave); // called at the end of a play; adds the crushed pieces to an achievement

    // Delays the counter of a goal until the piece has flown to it.
    void AddConditionKindDisplayAddNums(PO_KIND kind, int32_t adder, float returntimer);
    bool IsCounting() const; // true if a counter has yet to be updated
    int32_t DisplayAddNum(Define::Puzzle::PO_CONDITION_KIND goal) const {
        return mPOConditionKindDisplayAddNums[static_cast<int32_t>(goal)];
    }

    // Returns how much these materials are worth with the factor of a campaign. Fractions are carried over to the next
    // call.
    int32_t GetCampaignAddMaterialNum(int32_t materialId, int32_t num);
    void GainMaterial(int32_t materialId, int32_t num); // adds the material to the player's saved items and the log
    int32_t GetJewelsLeft() const;                      // jewels that the player can still find in this stage
    void AddGetEventToken(int32_t adder) { mGetEventToken += adder; }
    void AddGetJewel(int32_t adder) { mGetJewel += std::clamp(adder, 0, std::max(GetJewelsLeft(), 0)); }

private:
    Dict<int32_t, int32_t> m_FoundMaterials; // without what a campaign adds
    Numbers mPOConditionKindDisplayAddNums;
};
