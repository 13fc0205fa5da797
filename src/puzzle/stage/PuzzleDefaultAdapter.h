#pragma once

#include "puzzle/stage/PuzzleAdapterBase.h"

// An ordinary stage: won when its goals are reached, lost when no move is left.
class PuzzleDefaultAdapter : public PuzzleAdapterBase {
public:
    using PuzzleAdapterBase::PuzzleAdapterBase;

    void Match(const Shared<MatchInfo>& info, float waitTimer) override;
    bool CheckWin() override;
    bool CheckLose() override;
};
