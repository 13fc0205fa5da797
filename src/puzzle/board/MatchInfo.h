#pragma once

#include "puzzle/pieces/PieceRequests.h"

// Pieces that belong together: a match, special pieces that mix, or one that fires.
struct MatchInfo {
    using MATCH_KIND = Define::Puzzle::MATCH_KIND;

    int32_t matchID = 0;
    MATCH_KIND matchkind = MATCH_KIND::NONE;
    Define::Puzzle::APPEAL_KIND appealSpKind = Define::Puzzle::APPEAL_KIND::NONE;
    PuzzleObject* triggerPO = nullptr; // where the special piece comes to lie
    PieceList matchedPOs = PieceList::Empty();
    bool no_wait = false; // the player's own move

    bool IsComboMatch() const { return matchkind >= MATCH_KIND::THREE && matchkind <= MATCH_KIND::FIFTH; }
};
