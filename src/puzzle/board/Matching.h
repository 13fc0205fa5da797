#pragma once

#include "puzzle/PuzzleGame.h"
#include "puzzle/board/MatchInfo.h"
#include "puzzle/pieces/PieceRequests.h"

// Finds matches, and keeps those that wait to be carried out.
class Matching : public PuzzleConcern {
public:
    using PuzzleConcern::PuzzleConcern;

    // Which matches count.
    ENUM(CHECKPOKIND, int32_t, NORMAL, STEP1_SP_ONLY_1, STEP2_SP_ONLY_2, STEP3_NORMAL_ONLY);

    List<Shared<MatchInfo>> mMatchInfoList;
    PieceList mSPCandidatePOs;

    Shared<MatchInfo> PopNewMatchInfo();
    int32_t GetMatchID(); // for requests that belong to no match
    void AddMatchInfoList(const Shared<MatchInfo>& info);
    void CheckAllPOMatch(bool force);
    struct Check {
        bool allmatch = false;    // the special piece comes to the middle
        bool addlist = false;     // the match is to be carried out
        bool alreadymark = false; // its pieces belong to no other match
        bool initial = false;     // pieces need not rest
        bool checkOnBoard = true;
        bool swap = false; // the player's own move
        CHECKPOKIND checkkind = CHECKPOKIND::NORMAL;
    };
    Shared<MatchInfo> CheckPOMatch(PuzzleObject* po, const Check& check);
    bool CanMatch(PuzzleObject* po, bool initial, bool checkOnBoard) const;
    bool IsExistLinkBanOverlay(int32_t x, int32_t y) const;
    void Reset();
};
