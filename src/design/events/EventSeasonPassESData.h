#pragma once

#include "core/Prelude.h"

// The design of a season pass. The player reaches levels with tokens from the board, and gets rewards. Players who buy
// the ticket get additional ones.
struct EventSeasonPassESData {
    struct EventSeasonPassBaseData {
        int32_t DataId = 0;
        Text TitleWordingKey;
        // The texts with a bonus are for tickets that also give additional moves.
        Text DetailWordingKey;
        Text DetailWithBonusWordingKey;
        Text TicketWordingKey;
        Text TicketWithBonusWordingKey;
        // Story ids; below 1 for none. The second ones are for players who have seen the first ones.
        int32_t StartStoryId = 0;
        int32_t EndStoryId = 0;
        int32_t SecondStartStoryId = 0;
        int32_t SecondEndStoryId = 0;
        // How many of 10,000 pieces carry a token, before and after the stage has been won.
        int32_t TokenCreateRate = 0;
        int32_t TokenCreateRateCleared = 0;
        // If the player gets at least this many tokens, they may be offered to double them. The rate is per 10,000.
        int32_t DoubleUpChanceConditionNum = 0;
        int32_t DoubleUpChanceRate = 0;
        Text AvatarWaitAnimationName;
        Text SeasonPassBGM;
        List<Text> SeasonPassPuzzleBGM = List<Text>::Empty();
        Text SeasonPassPuzzleMonsterBGM;
        bool IsConversionItem = false; // whether to tell that some rewards may be replaced by others
        // Additional moves for owners of the ticket, at the start and when they continue.
        int32_t TicketBonusMove = 0;
        int32_t TicketBonusMoveContinue = 0;
        DESCRIBED(EventSeasonPassBaseData);
    };
    struct EventSeasonPassRewardData {
        int32_t PassLevel = 0;
        int32_t NeedTokenNum = 0; // number of tokens from the level before to this one
        int32_t TicketRewardTableId = 0;
        int32_t IsTicketHighest = 0; // above 0 for a top reward
        int32_t FreeRewardTableId = 0;
        int32_t IsFreeHighest = 0;
        DESCRIBED(EventSeasonPassRewardData);
    };
    struct EventSeasonPassStageData {
        int32_t StageID = 0;
        int32_t Move = 0; // additional moves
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

    // These return the number of tokens for the whole pass, from the start to this level, and from the level before to
    // this one.
    int32_t GetNeedTokenTotalMax() const;
    int32_t GetNeedTokenTotal(int32_t level) const;
    int32_t GetNeedToken(int32_t level) const;
    // These return the level for this number of tokens, and how many tokens are missing for the next one, or 0 or less
    // if there is none.
    int32_t GetLv(int32_t token) const;
    int32_t GetNextTokenDiff(int32_t token) const;

    Shared<EventSeasonPassStageData> GetStageData(int32_t index) const; // null if there is none
    int32_t GetStageId(int32_t index) const;                            // -1 if there is none
    Text GetDetailMessage() const;
    Text GetTicketMessage() const;
    DESCRIBED(EventSeasonPassESData);
};
