#pragma once

#include "puzzle/stage/PuzzleAdapterBase.h"

// The rules of an ordinary stage: it is won when its goals are reached, and lost when no moves are left.
class PuzzleDefaultAdapter : public PuzzleAdapterBase {
public:
    using PuzzleAdapterBase::PuzzleAdapterBase;

    void Match(const Shared<MatchInfo>& info, float waitTimer) override;
    bool CheckWin() override;
    bool CheckLose() override;
};
