#pragma once

#include "engine/async/Steps.h"
#include "puzzle/PuzzleGame.h"

class PuzzleMonsterQuestAdapter;
class PuzzleObject;

// The attack that players save up for in a battle: moves and special pieces fill a gauge, and a full one becomes a
// button. The firework that the cat throws then knocks the monster down. Jewels fill the gauge, too.
class PlayerAttack : public PuzzleConcern {
public:
    PlayerAttack(PuzzleGame& game, PuzzleMonsterQuestAdapter& quest) : PuzzleConcern(game), m_Quest(quest) {}

    static bool IsEnableAttackToMonster(); // players get it later

    void InitAttackGauge();
    void AddPlayerAttackGauge(const PuzzleObject& crushed);
    void AddPlayerAttackGaugeNow(bool isImmediate);
    void Update(); // a step of a stage that is played
    void OnClickAttackButton();
    void OnClickChargeButton();

    // What shows
    bool IsShown() const; // neither in a rush, nor after the end
    float Share() const { return static_cast<float>(m_PlayerAttackGaugeNow) / GaugeMax; }
    bool IsFull() const { return m_PlayerAttackGaugeNow >= GaugeMax; }
    bool HasButton() const { return m_HasButton; }
    bool CanAttack() const; // the button takes a tap now
    bool IsHelpful() const; // the monster is about to attack
    bool IsChargeHelpful() const;
    bool IsAttacking() const { return m_IsPlayerAttack; }
    bool IsCharging() const { return m_IsChargingNow; }

private:
    static constexpr int32_t GaugeMax = 20;

    bool IsBoardFree() const;
    void FlyToGauge(Vector2Int from, int32_t points, bool isImmediate);
    void ShowButton();
    Steps<float> Attack();
    Steps<float> Charge();

    PuzzleMonsterQuestAdapter& m_Quest;
    int32_t m_PlayerAttackGaugeNow = 0, m_PointsOnWay = 0;
    bool m_HasButton = false, m_IsButtonDue = false;
    bool m_IsPlayerAttack = false, m_IsChargingNow = false;
};
