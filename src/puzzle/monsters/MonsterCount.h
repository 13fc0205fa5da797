#pragma once

#include "core/Prelude.h"

// Counts down to the attack of a quest's monster: in moves of the player or, for the monster that aims, in seconds. The
// countdown pauses while the monster is knocked down.
class MonsterCount {
public:
    enum class Change { None, GotUp, Counted };

    void Begin(); // for new goals
    bool IsTimer() const;
    float Left() const { return m_MonsterTurnNum; }
    int32_t MovesLeft() const { return static_cast<int32_t>(m_MonsterTurnNum); }
    int32_t MonsterTurnCount() const { return monsterTurnCount; } // moves since the last attack
    int32_t DownTurns() const { return m_TurnMonsterPenalty; }
    bool IsDue() const { return m_MonsterTurnNum <= 0 && m_TurnMonsterPenalty < 1; }

    Change OnMove();
    void OnAttack(); // restarts the countdown
    void KnockDown();
    void SetCountDownCounter(float left) { m_MonsterTurnNum = left; }

    // Counts the seconds while the monster aims.
    void CountDown(float seconds);
    void ResetCountDown();
    void CloseCountDown();
    bool IsRunning() const { return m_IsRunning; }
    float Period() const { return monsterAttackTime; }

private:
    int32_t CreateTurnNum(bool isFirst);

    float m_MonsterTurnNum = 0;
    int32_t monsterTurnCount = 0, m_TurnMonsterPenalty = 0;
    float monsterAttackTime = 0, countDownBufferTime = 0;
    bool m_IsRunning = false;
};
