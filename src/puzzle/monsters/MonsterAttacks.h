#pragma once

#include "core/define/Puzzle.h"
#include "puzzle/PuzzleGame.h"

// How a monster strikes the board. Each strike ends, whatever is missing, and says so once.
class MonsterAttacks : public PuzzleConcern {
public:
    using PuzzleConcern::PuzzleConcern;

    void Start(Define::Puzzle::PO_KIND attack); // what the stage says that its monster does
    void SetMonsterAttackEffectFinished(bool flg) { m_IsFinished = flg; }
    bool IsFinished() const { return m_IsFinished; }

private:
    bool m_IsFinished = true;
};
