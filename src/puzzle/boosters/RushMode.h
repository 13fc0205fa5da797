#pragma once

#include "engine/async/Callback.h"
#include "puzzle/PuzzleGame.h"
#include "puzzle/pieces/PieceRequests.h"

class PuzzlePoolObject;

// The rush, which a long chain earns once in a play: for some seconds the player swaps freely while nothing falls, then
// all that matches goes at once.
class RushMode : public PuzzleConcern {
public:
    using PuzzleConcern::PuzzleConcern;

    // Seconds, whatever the speed of the game.
    float m_RireRireRushTimer = 0, m_RireRireRushTimeMax = 0;
    int32_t RireRireRushMoveCount = 0; // during the rush

    void Reset(); // for a new play
    bool EnableRireRireRush() const;
    bool IsIntroduced() const; // the stage is made for it
    int32_t ComboTarget() const;
    bool IsActivateRireRireRushCombo() const; // the present chain earns it
    void RequestRireRireRushCombo();          // at the end of a move
    bool IsRequested() const { return m_IsRireRireRushRequest; }
    bool IsPlaying() const { return m_RireRireRushPlaying; }
    bool IsTimerRunning() const { return m_IsRireRireRushCulcTimer; }
    bool HasPlayed() const { return m_IsRireRireRushPlayed; }
    bool IsAhead() const { return IsActivateRireRireRushCombo() || (IsRequested() && !HasPlayed()); }
    void EndTurn() { m_RireRireRushPlaying = false; }

    bool TryToStart(); // from a board at rest
    void Earn();       // by the lesson's chain, however long it was
    void OnMove(bool isDiagonal);
    void OnClickSkip();
    void Update(); // one frame of its states

private:
    void Process();
    void StartTurn();
    void WaitForMoves();
    void End();
    void EndWait();
    void CoverSpecials();
    float Duration() const;
    float CampaignTime() const; // of it

    bool m_IsRireRireRushRequest = false, m_IsRireRireRushPlayed = false, m_RireRireRushPlaying = false;
    bool m_IsRireRireRushLoading = false; // something is shown that the states wait for
    bool m_IsRireRireRushCulcTimer = false, m_IsRireRireRushSkip = false;
    PieceList m_RireRireRushSPObjectBackup;
    Text RireRireRushBGMCache;
};
