#pragma once

#include "core/Prelude.h"

// The design of one bingo event.
struct EventBingoData {
    struct EventBingoBaseData {
        int32_t DataId = 0;
        Text TitleWordingKey;
        Text DetailWordingKey;
        // Story ids; below 1 for none. The second ones are for players who have seen the first ones.
        int32_t StartStoryId = 0;
        int32_t EndStoryId = 0;
        int32_t SecondStartStoryId = 0;
        int32_t SecondEndStoryId = 0;
        Text AvatarWaitAnimationName;
        Text BingoBGM;
        List<Text> BingoPuzzleBGM = List<Text>::Empty();
        bool IsConversionItem = false; // whether to tell that some rewards may be replaced by others
        DESCRIBED(EventBingoBaseData);
    };
    struct EventBingoRewardData {
        int32_t BingoNum = 0; // number of lines to complete in the whole event
        int32_t RewardTableId = 0;
        DESCRIBED(EventBingoRewardData);
    };
    struct EventBingoStageData {
        int32_t StageID = 0;
        int32_t ChanceStage = 0; // not 0 if the stage may open three spaces
        int32_t Move = 0;        // additional moves
        DESCRIBED(EventBingoStageData);
    };
    struct EventBingoItemData {
        int32_t ItemID = 0;
        int32_t ItemNum = 0;
        DESCRIBED(EventBingoItemData);
    };
    struct EventBingoRewardTableData {
        int32_t TableID = 0;
        List<Shared<EventBingoItemData>> EventBingoItemDataList;
        DESCRIBED(EventBingoRewardTableData);
    };
    // A possible reward of a space, with its weight in the draw.
    struct EventBingoSpaceRewardLotteryData {
        int32_t ItemID = 0;
        int32_t ItemNum = 0;
        int32_t Rate = 0;
        DESCRIBED(EventBingoSpaceRewardLotteryData);
    };

    Shared<EventBingoBaseData> BaseData = New<EventBingoBaseData>();
    List<Shared<EventBingoRewardData>> RewardDataList = List<Shared<EventBingoRewardData>>::Empty();
    List<Shared<EventBingoStageData>> StageDataList = List<Shared<EventBingoStageData>>::Empty();
    List<Shared<EventBingoRewardTableData>> RewardTableDataList = List<Shared<EventBingoRewardTableData>>::Empty();
    List<Shared<EventBingoSpaceRewardLotteryData>> SpaceRewardLotteryDataList =
        List<Shared<EventBingoSpaceRewardLotteryData>>::Empty();

    Shared<EventBingoStageData> GetStageData(int32_t index) const; // null if there is none
    int32_t GetStageId(int32_t index) const;                       // -1 if there is none
    DESCRIBED(EventBingoData);
};
