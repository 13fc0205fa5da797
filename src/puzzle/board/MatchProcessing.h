#pragma once

#include "puzzle/PuzzleGame.h"
#include "puzzle/board/MatchInfo.h"

// Turns matches into requests to their pieces.
class MatchProcessing : public PuzzleConcern {
public:
    using PuzzleConcern::PuzzleConcern;

    void MatchProcess();     // the player's own, and plain ones
    void MatchProcessWait(); // the others, once the board rests

private:
    bool IsHeldUp() const; // by what the player should see first
    void CrushPOs(const Shared<MatchInfo>& info);
    void Fire(const Shared<MatchInfo>& info, bool isOnCarpet);
    void Report(const Shared<MatchInfo>& info);
    Trigger NewTrigger(const MatchInfo& info) const;
};
