#pragma once

#include "puzzle/PuzzleGame.h"
#include "puzzle/board/MatchInfo.h"

class EfcNNRCombo;

// Counts the matches of a move. In a long chain the pieces fall faster.
class ComboRush : public PuzzleConcern {
public:
    using PuzzleConcern::PuzzleConcern;

    int32_t mComboNum = 0, mComboNumOld = 0;
    int32_t mComboMatchNum = 0; // not counting special pieces that fired
    int32_t mComboCrushNum = 0; // number of crushed pieces
    float mAddFallSpeedByComboNow = 1;
    bool mIsStopComboEffect = false; // true after the stage is won

    void SetDelayAddCombo(const Shared<MatchInfo>& matchInfo, float waitTimer);
    void ResetCombo(bool isInit, bool isWinStart, bool isAfterWinBonus);

    bool IsRireRireRush() const; // true during the rush, in which the player swaps freely
    bool IsRushRequested() const;
    bool IsComplimentRequested() const { return false; } // no compliments are shown during a stage

    // Makes the pieces around a cell rise and sink.
    void SetFloatRing(Vector2Int center, int32_t effectdist, float startpower, float mindist);

private:
    void AddCombo(bool isComboMatch, Vector3 pos);
    void CreateNNRLvEffect(Vector3 pos);
    void RecordMostInOneTurn() const;

    Ref<EfcNNRCombo> m_Number; // the latest combo number on the screen
};
