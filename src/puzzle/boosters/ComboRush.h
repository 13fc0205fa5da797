#pragma once

#include "puzzle/PuzzleGame.h"
#include "puzzle/board/MatchInfo.h"

// Counts the matches of a move, praises them, and runs the rush that they earn.
class ComboRush : public PuzzleConcern {
public:
    using PuzzleConcern::PuzzleConcern;

    int32_t mComboNum = 0, mComboNumOld = 0, mComboMatchNum = 0, mComboCrushNum = 0;
    float mAddFallSpeedByComboNow = 1; // pieces fall faster in a long chain

    void SetDelayAddCombo(const Shared<MatchInfo>& matchInfo, float waitTimer);
    // The pieces around a cell rise and sink.
    void SetFloatRing(Vector2Int center, int32_t effectdist, float startpower, float mindist);
    void ResetCombo(bool isInit, bool isWinStart, bool isAfterWinBonus);
    bool IsRireRireRush() const;
    bool IsRushRequested() const;
    bool IsComplimentRequested() const; // the board waits for it
};
