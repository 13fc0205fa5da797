#pragma once

#include "puzzle/PuzzleGame.h"

struct MatchInfo;

// What differs between the kinds of stages: ordinary ones, quests against a monster, and monsters to be repelled.
class PuzzleAdapterBase : public PuzzleConcern {
public:
    using PuzzleConcern::PuzzleConcern;
    virtual ~PuzzleAdapterBase() = default;

    virtual void Match(const Shared<MatchInfo>& info, float waitTimer) = 0;
    virtual bool CheckWin() = 0;
    virtual bool CheckLose() = 0;
    virtual bool IsRepel() const { return false; }
    virtual bool IsMonsterQuest() const { return false; }
};
