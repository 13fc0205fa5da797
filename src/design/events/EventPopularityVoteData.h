#pragma once

#include "core/Prelude.h"

// The design of a vote for the most popular character.
struct EventPopularityVoteData {
    struct BaseDataModel {
        int32_t DataId = 0;
        Text TitleWordingKey;
        Text DetailWordingKey;
        int32_t MaxVoteCount = 0; // the most voting items that daily missions can give in total
        int32_t VoteItemID = 0;
        int32_t IsMission = 0; // not 0 if daily missions give voting items
        int32_t MissionPresentCount = 0;
        int32_t InfomationID = 0; // id of the notice that explains the vote
        DESCRIBED(BaseDataModel);
    };
    struct VotingItemModel {
        int32_t Id = 0;
        int32_t ItemID = 0; // item id of the character
        int32_t DisplayNum = 0;
        DESCRIBED(VotingItemModel);
    };

    Shared<BaseDataModel> BaseData;
    List<Shared<VotingItemModel>> VotingItemDataList = List<Shared<VotingItemModel>>::Empty();

    int32_t GetDailyMissionReward() const { return BaseData->IsMission ? BaseData->MissionPresentCount : 0; }
    int32_t GetDailyMissionRewardMax() const { return BaseData->IsMission ? BaseData->MaxVoteCount : 0; }
    DESCRIBED(EventPopularityVoteData);
};
