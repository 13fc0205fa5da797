#pragma once

#include "puzzle/PuzzleGame.h"
#include "puzzle/board/MatchInfo.h"

class EfcNNRCombo;

// Counts the matches of a move, and lets the pieces fall faster in a long chain.
class ComboRush : public PuzzleConcern {
public:
    using PuzzleConcern::PuzzleConcern;

    int32_t mComboNum = 0, mComboNumOld = 0;
    int32_t mComboMatchNum = 0; // without special pieces that fired
    int32_t mComboCrushNum = 0; // pieces
    float mAddFallSpeedByComboNow = 1;
    bool mIsStopComboEffect = false; // once the stage is won

    void SetDelayAddCombo(const Shared<MatchInfo>& matchInfo, float waitTimer);
    void ResetCombo(bool isInit, bool isWinStart, bool isAfterWinBonus);

    bool IsRireRireRush() const; // the player swaps freely
    bool IsRushRequested() const;
    bool IsComplimentRequested() const { return false; } // none is paid during the play

    // The pieces around a cell rise and sink.
    void SetFloatRing(Vector2Int center, int32_t effectdist, float startpower, float mindist);

private:
    void AddCombo(bool isComboMatch, Vector3 pos);
    void CreateNNRLvEffect(Vector3 pos);
    void RecordMostInOneTurn() const;

    Ref<EfcNNRCombo> m_Number; // the last one that was shown
};
