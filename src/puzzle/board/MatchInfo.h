#pragma once

#include "puzzle/pieces/PieceRequests.h"

// Pieces that act together: a match, special pieces that are mixed, or a single special piece that fires.
struct MatchInfo {
    using MATCH_KIND = Define::Puzzle::MATCH_KIND;

    int32_t matchID = 0;
    MATCH_KIND matchkind = MATCH_KIND::NONE;
    Define::Puzzle::APPEAL_KIND appealSpKind = Define::Puzzle::APPEAL_KIND::NONE;
    PuzzleObject* triggerPO = nullptr; // the special piece appears at its cell
    PieceList matchedPOs = PieceList::Empty();
    bool no_wait = false; // a match from the player's own move, which is processed at once

    bool IsComboMatch() const { return matchkind >= MATCH_KIND::THREE && matchkind <= MATCH_KIND::FIFTH; }
};
