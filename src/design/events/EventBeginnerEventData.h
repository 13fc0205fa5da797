#pragma once

#include "core/Prelude.h"

// The design of an event for new players: some stages, each with a reward.
struct EventBeginnerEventData {
    struct EventBaseData {
        int32_t DataId = 0;
        Text TitleWordingKey;
        Text DetailWordingKey;
        int32_t StartStoryId = 0; // below 1 for none
        int32_t EndStoryId = 0;
        Text AvatarWaitAnimationName;
        Text BGM;
        List<Text> PuzzleBGM = List<Text>::Empty();
        bool IsConversionItem = false; // whether to tell that some rewards may be replaced by others
        // The display ids of the first and the last stage at which players see the event.
        int32_t MinUnlockedPuzzleStage = 0;
        int32_t MaxUnlockedPuzzleStage = 0;
        DESCRIBED(EventBaseData);
    };
    struct EventRewardData {
        int32_t PassLevel = 0; // the number of the stage
        int32_t RewardTableId = 0;
        int32_t IsHighest = 0; // above 0 for a top reward
        DESCRIBED(EventRewardData);
    };
    struct EventStageData {
        int32_t StageID = 0;
        int32_t Move = 0; // additional moves
        Text StageTitle;
        DESCRIBED(EventStageData);
    };
    struct EventItemData {
        int32_t ItemID = 0;
        int32_t ItemNum = 0;
        DESCRIBED(EventItemData);
    };
    struct EventRewardTableData {
        int32_t TableID = 0;
        List<Shared<EventItemData>> EventItemDataList;
        DESCRIBED(EventRewardTableData);
    };

    Shared<EventBaseData> BaseData = New<EventBaseData>();
    List<Shared<EventRewardData>> RewardDataList = List<Shared<EventRewardData>>::Empty();
    List<Shared<EventStageData>> StageDataList = List<Shared<EventStageData>>::Empty();
    List<Shared<EventRewardTableData>> RewardTableDataList = List<Shared<EventRewardTableData>>::Empty();

    Shared<EventStageData> GetStageData(int32_t index) const; // null if there is none
    int32_t GetStageId(int32_t index) const;                  // -1 if there is none
    Text GetDetailMessage() const;
    DESCRIBED(EventBeginnerEventData);
};
