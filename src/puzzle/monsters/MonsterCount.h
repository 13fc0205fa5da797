#pragma once

#include "core/Prelude.h"

// How long it takes until the monster of a quest attacks: the player's moves, or for the one that aims, seconds. While
// it lies on the ground, nothing counts.
class MonsterCount {
public:
    enum class Change { None, GotUp, Counted };

    void Begin(); // of the stage's goals
    bool IsTimer() const;
    float Left() const { return m_MonsterTurnNum; }
    int32_t MovesLeft() const { return static_cast<int32_t>(m_MonsterTurnNum); }
    int32_t MonsterTurnCount() const { return monsterTurnCount; } // since the last attack
    int32_t DownTurns() const { return m_TurnMonsterPenalty; }
    bool IsDue() const { return m_MonsterTurnNum <= 0 && m_TurnMonsterPenalty < 1; }

    Change OnMove();
    void OnAttack(); // it counts anew
    void KnockDown();
    void SetCountDownCounter(float left) { m_MonsterTurnNum = left; }

    // The time runs while the monster aims.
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
