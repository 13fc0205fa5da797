#pragma once

#include "puzzle/PuzzleGame.h"
#include "puzzle/board/MatchInfo.h"

// Finds matches, and stores them until they are carried out.
class Matching : public PuzzleConcern {
public:
    // The sizes of matches to look for.
    ENUM(CHECKPOKIND, int32_t, NORMAL, STEP1_SP_ONLY_1, STEP2_SP_ONLY_2, STEP3_NORMAL_ONLY);

    struct Check {
        bool allmatch = false;    // put the special piece into the middle of the match
        bool addlist = false;     // add the match to mMatchInfoList
        bool alreadymark = false; // mark the pieces, so that no other match uses them
        bool initial = false;     // allow pieces that aren't at rest
        bool checkOnBoard = true;
        bool swap = false; // the match comes from the player's own move
        CHECKPOKIND checkkind = CHECKPOKIND::NORMAL;
    };

    using PuzzleConcern::PuzzleConcern;

    List<Shared<MatchInfo>> mMatchInfoList;
    PieceList mSPCandidatePOs;
    bool mIsLandingAwaited = false; // a match waits until its pieces have stopped bouncing

    void Reset();
    Shared<MatchInfo> PopNewMatchInfo();
    void ReturnMatchInfo(const Shared<MatchInfo>& info); // puts it back into the pool, unless it is still in use
    int32_t GetMatchID() { return ++m_LastID; }          // returns a new id, also for requests without a match
    void AddMatchInfoList(const Shared<MatchInfo>& info);

    Shared<MatchInfo> CheckPOMatch(PuzzleObject* po, const Check& check);
    void CheckAllPOMatch(bool force);
    void ClearMarks();
    bool CanMatch(PuzzleObject* po, bool initial, bool checkOnBoard) const;
    bool IsExistLinkBanOverlay(int32_t x, int32_t y) const;

private:
    // The adjoining pieces of the same kind on each side of a piece, the nearest first.
    enum Side { L, R, U, D };
    struct Runs {
        PieceList Of[4];
        int32_t operator[](Side side) const { return Of[side].Count(); }
    };

    void FindRuns(PuzzleObject* po, const Check& check);
    Shared<MatchInfo> Make(PuzzleObject* po, const Check& check, MatchInfo::MATCH_KIND kind,
                           Define::Puzzle::APPEAL_KIND shape, std::initializer_list<Side> sides,
                           PuzzleObject* corner = nullptr);
    void MoveTriggerToCenter(MatchInfo& info, const Check& check) const;
    Shared<MatchInfo> Find(PuzzleObject* po, const Check& check);

    Runs m_Runs;
    PieceList m_Requesting;
    List<Shared<MatchInfo>> m_Pool;
    int32_t m_LastID = 0;
};
