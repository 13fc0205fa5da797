#pragma once

#include "puzzle/PuzzleGame.h"
#include "puzzle/board/MatchInfo.h"

// Carries out matches: sends requests to their pieces.
class MatchProcessing : public PuzzleConcern {
public:
    using PuzzleConcern::PuzzleConcern;

    void MatchProcess();     // for matches from the player's own move, and for plain matches of three
    void MatchProcessWait(); // for the other matches, once the board is at rest

private:
    bool IsHeldUp() const; // true while an effect plays that the player should see first
    void CrushPOs(const Shared<MatchInfo>& info);
    void Fire(const Shared<MatchInfo>& info, bool isOnCarpet);
    void Report(const Shared<MatchInfo>& info);
    Trigger NewTrigger(const MatchInfo& info) const;
};
