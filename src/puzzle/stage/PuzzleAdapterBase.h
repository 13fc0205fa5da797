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
};
