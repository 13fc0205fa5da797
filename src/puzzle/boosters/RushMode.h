#pragma once

#include "engine/async/Callback.h"
#include "puzzle/PuzzleGame.h"
#include "puzzle/pieces/PieceRequests.h"

class PuzzlePoolObject;

// The rush, which the player can earn once per play with a long chain. For some seconds they swap pieces freely and
// nothing falls. Then all matches are crushed at once.
class RushMode : public PuzzleConcern {
public:
    using PuzzleConcern::PuzzleConcern;

    // In real seconds, independent of the game's speed.
    float m_RireRireRushTimer = 0, m_RireRireRushTimeMax = 0;
    int32_t RireRireRushMoveCount = 0; // moves during the rush

    void Reset(); // for a new play
    bool EnableRireRireRush() const;
    bool IsIntroduced() const; // true in the stages that introduce the rush
    int32_t ComboTarget() const;
    bool IsActivateRireRireRushCombo() const; // true if the current chain earns the rush
    void RequestRireRireRushCombo();          // called at the end of a move
    bool IsRequested() const { return m_IsRireRireRushRequest; }
    bool IsPlaying() const { return m_RireRireRushPlaying; }
    bool IsTimerRunning() const { return m_IsRireRireRushCulcTimer; }
    bool HasPlayed() const { return m_IsRireRireRushPlayed; }
    bool IsAhead() const { return IsActivateRireRireRushCombo() || (IsRequested() && !HasPlayed()); }
    void EndTurn() { m_RireRireRushPlaying = false; }

    bool TryToStart(); // starts the rush if it is due, or else hides the combo gauge, once the board is at rest
    void Earn();       // starts the rush in its lesson, whatever the length of the chain
    void OnMove(bool isDiagonal);
    void OnClickSkip();
    void Update(); // runs one frame of the rush

private:
    void Process();
    void StartTurn();
    void WaitForMoves();
    void End();
    void EndWait();
    void CoverSpecials();
    float Duration() const;
    float CampaignTime() const; // additional seconds from a campaign

    bool m_IsRireRireRushRequest = false, m_IsRireRireRushPlayed = false, m_RireRireRushPlaying = false;
    bool m_IsRireRireRushLoading = false; // an effect is playing that the rush waits for
    bool m_IsRireRireRushCulcTimer = false, m_IsRireRireRushSkip = false;
    PieceList m_RireRireRushSPObjectBackup;
    Text RireRireRushBGMCache;
};
