#pragma once

#include "engine/values/Color.h"
#include "puzzle/PuzzleGame.h"

struct MatchInfo;
class PuzzleObject;

// The rules that differ between the kinds of stages: ordinary stages, quests against a monster, and battles in which a
// monster is driven off.
class PuzzleAdapterBase : public PuzzleConcern {
public:
    using PuzzleConcern::PuzzleConcern;
    virtual ~PuzzleAdapterBase() = default;

    virtual void Match(const Shared<MatchInfo>& info, float waitTimer) = 0;
    virtual bool CheckWin() = 0;
    virtual bool CheckLose() = 0;
    virtual bool IsAttacking() const { return false; }  // true while the monster is being hit
    virtual void AddPlayerAttackGauge(PuzzleObject&) {} // called for special pieces that fire, which help in a battle
    virtual void OnPieceGone(PuzzleObject&) {}          // called when the piece flies off to become another one
    virtual void ShowCrush(PuzzleObject& piece);        // for plain pieces
    virtual bool IsRepel() const { return false; }
    virtual bool IsMonsterQuest() const { return false; }
    virtual void SetQuestBoard() {}                      // called for a new stage, or a phase with its own goals
    virtual void OnMove() {}                             // called for moves that count
    virtual void Update(float /*seconds*/) {}            // called in each step of the play while the board is at rest
    virtual void UpdateTimer(float /*seconds*/) {}       // called in each step of the play
    virtual int32_t GetScore() const;                    // some pieces only come from a certain score on
    virtual Color BgGridColor() const;                   // colour of the board's background
    virtual Color BgColor() const;                       // colour of the scenery behind the board
    virtual int32_t WinTemplateKey() const { return 0; } // key of the effect for a win; 0 for the usual one

    // For the attacks of monsters and of the player's cat.
    virtual void ResetCountDownMonsterTimer() {}           // restarts the countdown from its initial value
    virtual void SetCountDownCounter(int32_t /*moves*/) {} // moves until the monster attacks; 0 for this turn
    virtual bool IsAttackFromMonsterCurrentTurn() const { return false; }
    // Set when the effects of the cat's attack on the board are over.
    virtual void SetAttackEffectFinished(bool /*isFinished*/) {}

    // For lessons about battles.
    enum class Display { AttackGauge, AttackButton, AttackMark, MonsterTimer, MonsterHp, PlayerHp };
    virtual Ref<SceneObject> GetDisplay(Display) const { return nullptr; }
    virtual void Blink(Display, bool /*isOn*/) {}
    virtual void MonsterStop(bool /*isStopped*/) {} // pauses the monster and its timer
    virtual void ForceComboAttack() {}              // ends the current chain

protected:
    static constexpr Color DarkScenery{0.66f, 0.6f, 0.64f}; // for stages with a monster
};
