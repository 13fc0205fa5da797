#pragma once

#include "puzzle/PuzzleGame.h"
#include "puzzle/board/MatchInfo.h"

// Finds matches, and keeps those that wait to be carried out.
class Matching : public PuzzleConcern {
public:
    // Which matches count.
    ENUM(CHECKPOKIND, int32_t, NORMAL, STEP1_SP_ONLY_1, STEP2_SP_ONLY_2, STEP3_NORMAL_ONLY);

    struct Check {
        bool allmatch = false;    // the special piece comes to the middle
        bool addlist = false;     // the match is to be carried out
        bool alreadymark = false; // its pieces belong to no other match
        bool initial = false;     // pieces need not rest
        bool checkOnBoard = true;
        bool swap = false; // the player's own move
        CHECKPOKIND checkkind = CHECKPOKIND::NORMAL;
    };

    using PuzzleConcern::PuzzleConcern;

    List<Shared<MatchInfo>> mMatchInfoList;
    PieceList mSPCandidatePOs;
    bool mIsLandingAwaited = false; // by a match whose pieces still bounce

    void Reset();
    Shared<MatchInfo> PopNewMatchInfo();
    void ReturnMatchInfo(const Shared<MatchInfo>& info); // nobody else holds it
    int32_t GetMatchID() { return ++m_LastID; }          // for requests that belong to no match
    void AddMatchInfoList(const Shared<MatchInfo>& info);

    Shared<MatchInfo> CheckPOMatch(PuzzleObject* po, const Check& check);
    void CheckAllPOMatch(bool force);
    void ClearMarks();
    bool CanMatch(PuzzleObject* po, bool initial, bool checkOnBoard) const;
    bool IsExistLinkBanOverlay(int32_t x, int32_t y) const;

private:
    // The equal pieces beside one, from the nearest on.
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
