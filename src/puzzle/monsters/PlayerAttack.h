#pragma once

#include "engine/async/Steps.h"
#include "puzzle/PuzzleGame.h"

class PuzzleMonsterQuestAdapter;
class PuzzleObject;

// The player's own attack in a battle. Moves, special pieces and bought charges fill a gauge. When it is full, a button
// appears, with which the cat throws a firework that knocks the monster down.
class PlayerAttack : public PuzzleConcern {
public:
    PlayerAttack(PuzzleGame& game, PuzzleMonsterQuestAdapter& quest) : PuzzleConcern(game), m_Quest(quest) {}

    static bool IsEnableAttackToMonster(); // true if the player has unlocked this attack

    void InitAttackGauge();
    void AddPlayerAttackGauge(const PuzzleObject& crushed);
    void AddPlayerAttackGaugeNow(bool isImmediate);
    void Update(); // called in each frame of the play
    void OnClickAttackButton();
    void OnClickChargeButton();

    // For the HUD
    bool IsShown() const; // false during a rush and after a win
    float Share() const { return static_cast<float>(m_PlayerAttackGaugeNow) / GaugeMax; }
    bool IsFull() const { return m_PlayerAttackGaugeNow >= GaugeMax; }
    bool HasButton() const { return m_HasButton; }
    bool CanAttack() const; // true if the button can be tapped now
    bool IsHelpful() const; // true if the monster attacks soon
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
