#pragma once

#include "puzzle/PuzzleGame.h"
#include "puzzle/board/MatchInfo.h"

// Turns matches into requests to their pieces.
class MatchProcessing : public PuzzleConcern {
public:
    using PuzzleConcern::PuzzleConcern;

    void MatchProcess();
    void MatchProcessWait();
    void CrushPOs(const Shared<MatchInfo>& info);
};
