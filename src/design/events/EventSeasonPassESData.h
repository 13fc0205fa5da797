#pragma once

#include "core/Prelude.h"

// The design of a season pass: levels that tokens from the board reach, with more rewards for those who buy its ticket.
struct EventSeasonPassESData {
    struct EventSeasonPassBaseData {
        int32_t DataId = 0;
        Text TitleWordingKey;
        // The texts with a bonus are for tickets that give more moves.
        Text DetailWordingKey;
        Text DetailWithBonusWordingKey;
        Text TicketWordingKey;
        Text TicketWithBonusWordingKey;
        // Stories; below 1 there is none. The second ones are for players who know the first.
        int32_t StartStoryId = 0;
        int32_t EndStoryId = 0;
        int32_t SecondStartStoryId = 0;
        int32_t SecondEndStoryId = 0;
        // How many of ten thousand pieces carry a token, and after the stage is won.
        int32_t TokenCreateRate = 0;
        int32_t TokenCreateRateCleared = 0;
        // From so many tokens on, a won stage may offer them twice, at this rate in ten thousand.
        int32_t DoubleUpChanceConditionNum = 0;
        int32_t DoubleUpChanceRate = 0;
        Text AvatarWaitAnimationName;
        Text SeasonPassBGM;
        List<Text> SeasonPassPuzzleBGM = List<Text>::Empty();
        Text SeasonPassPuzzleMonsterBGM;
        bool IsConversionItem = false; // tells that some rewards may become others
        // More moves for owners of the ticket.
        int32_t TicketBonusMove = 0;
        int32_t TicketBonusMoveContinue = 0;
        DESCRIBED(EventSeasonPassBaseData);
    };
    struct EventSeasonPassRewardData {
        int32_t PassLevel = 0;
        int32_t NeedTokenNum = 0; // from the level before
        int32_t TicketRewardTableId = 0;
        int32_t IsTicketHighest = 0; // above 0 for a top reward
        int32_t FreeRewardTableId = 0;
        int32_t IsFreeHighest = 0;
        DESCRIBED(EventSeasonPassRewardData);
    };
    struct EventSeasonPassStageData {
        int32_t StageID = 0;
        int32_t Move = 0; // more moves
        DESCRIBED(EventSeasonPassStageData);
    };
    struct EventSeasonPassItemData {
        int32_t ItemID = 0;
        int32_t ItemNum = 0;
        DESCRIBED(EventSeasonPassItemData);
    };
    struct EventSeasonPassRewardTableData {
        int32_t TableID = 0;
        List<Shared<EventSeasonPassItemData>> EventSeasonPassItemDataList;
        DESCRIBED(EventSeasonPassRewardTableData);
    };

    Shared<EventSeasonPassBaseData> SeasonPassBaseData = New<EventSeasonPassBaseData>();
    List<Shared<EventSeasonPassRewardData>> SeasonPassRewardDataList = List<Shared<EventSeasonPassRewardData>>::Empty();
    List<Shared<EventSeasonPassStageData>> SeasonPassStageDataList = List<Shared<EventSeasonPassStageData>>::Empty();
    List<Shared<EventSeasonPassRewardTableData>> SeasonPassRewardTableDataList =
        List<Shared<EventSeasonPassRewardTableData>>::Empty();

    // Tokens that complete the pass, that reach this level from the start, and from the level before.
    int32_t GetNeedTokenTotalMax() const;
    int32_t GetNeedTokenTotal(int32_t level) const;
    int32_t GetNeedToken(int32_t level) const;
    // The level that so many tokens reach, and how many are missing to the next; below 0 once all are reached.
    int32_t GetLv(int32_t token) const;
    int32_t GetNextTokenDiff(int32_t token) const;

    Shared<EventSeasonPassStageData> GetStageData(int32_t index) const; // or none
    int32_t GetStageId(int32_t index) const;                            // or -1
    Text GetDetailMessage() const;
    Text GetTicketMessage() const;
    DESCRIBED(EventSeasonPassESData);
};
