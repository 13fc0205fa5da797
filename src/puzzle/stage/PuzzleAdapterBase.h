#pragma once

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

    // What lessons need of a battle.
    enum class Display { AttackGauge, AttackButton, AttackMark, MonsterTimer, MonsterHp, PlayerHp };
    virtual Ref<SceneObject> GetDisplay(Display) const { return nullptr; }
    virtual void Blink(Display, bool /*isOn*/) {}
    virtual void MonsterStop(bool /*isStopped*/) {} // it and its clock stand still
    virtual void ForceComboAttack() {}              // the chain ends now
};
