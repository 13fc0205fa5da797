#pragma once

#include "engine/values/Color.h"
#include "puzzle/PuzzleGame.h"

struct MatchInfo;
class PuzzleObject;

// What differs between the kinds of stages: ordinary ones, quests against a monster, and monsters to be repelled.
class PuzzleAdapterBase : public PuzzleConcern {
public:
    using PuzzleConcern::PuzzleConcern;
    virtual ~PuzzleAdapterBase() = default;

    virtual void Match(const Shared<MatchInfo>& info, float waitTimer) = 0;
    virtual bool CheckWin() = 0;
    virtual bool CheckLose() = 0;
    virtual bool IsAttacking() const { return false; }  // the monster is being hit
    virtual void AddPlayerAttackGauge(PuzzleObject&) {} // a special piece hits the monster
    virtual void OnPieceGone(PuzzleObject&) {}          // it flies off to become something else
    virtual void ShowCrush(PuzzleObject& piece);        // of a plain piece
    virtual bool IsRepel() const { return false; }
    virtual bool IsMonsterQuest() const { return false; }
    virtual void SetQuestBoard() {}                      // a stage begins, or a phase with goals of its own
    virtual void OnMove() {}                             // that counts
    virtual void Update(float /*seconds*/) {}            // a step of the play, with the board at rest
    virtual void UpdateTimer(float /*seconds*/) {}       // each step of the play
    virtual int32_t GetScore() const;                    // from which on some pieces come
    virtual Color BgGridColor() const;                   // of the board's ground
    virtual Color BgColor() const;                       // of the scenery behind it
    virtual int32_t WinTemplateKey() const { return 0; } // the effect that shows the win; 0 for the usual one

    // What the strikes of a monster, and of the cat, need of their quest.
    virtual void ResetCountDownMonsterTimer() {}           // the monster waits as long as at first
    virtual void SetCountDownCounter(int32_t /*moves*/) {} // until it attacks; 0 for this turn
    virtual bool IsAttackFromMonsterCurrentTurn() const { return false; }
    virtual void SetAttackEffectFinished(bool /*isFinished*/) {} // of what a strike of the cat sends to the board

    // What lessons need of a battle.
    enum class Display { AttackGauge, AttackButton, AttackMark, MonsterTimer, MonsterHp, PlayerHp };
    virtual Ref<SceneObject> GetDisplay(Display) const { return nullptr; }
    virtual void Blink(Display, bool /*isOn*/) {}
    virtual void MonsterStop(bool /*isStopped*/) {} // it and its clock stand still
    virtual void ForceComboAttack() {}              // the chain ends now

protected:
    static constexpr Color DarkScenery{0.66f, 0.6f, 0.64f}; // where a monster stands
};
