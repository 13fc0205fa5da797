#pragma once

#include "design/puzzle/StageClearPoints.h"

// The design of an event in which players open chests with points from cleared stages. Some chests contain clothes.
struct EventFashionFortuneData {
    using FortunePointGetDataModel = StageClearPoints;

    struct BaseDataModel {
        int32_t DataId = 0;
        Text TitleWordingKey;
        Text DetailWordingKey;
        // Story ids; below 1 for none. The second ones are for players who have seen the first ones.
        int32_t StartStoryId = 0;
        int32_t EndStoryId = 0;
        int32_t SecondStartStoryId = 0;
        int32_t SecondEndStoryId = 0;
        int32_t FortunePointStartNum = 0; // points at the start of the event
        // The home screen shows the event's balloon to players who have used at most UsageCount points and own at least
        // OwnedCount.
        int32_t BallonTriggerItemUsageCount = 0;
        int32_t BallonTriggerItemOwnedCount = 0;
        Text AvatarWaitAnimationName;
        Text BGM;
        // If the player gets at least this many points, they may be offered to double them. The rate is per 10,000.
        int32_t DoubleUpChanceConditionNum = 0;
        int32_t DoubleUpChanceRate = 0;
        int32_t HonorItemId = 0; // honour for opening all chests
        DESCRIBED(BaseDataModel);
    };
    struct FashionDataModel {
        int32_t ItemID = 0;
        // The grades whose chests can contain this piece, in the first and in later draws; 0 for all grades.
        int32_t FirstGrade = 0;
        int32_t NextGrade = 0;
        int32_t Weight = 0;
        DESCRIBED(FashionDataModel);
    };
    struct RewardDataModel {
        int32_t Grade = 0;
        int32_t Cost = 0;
        int32_t Type = 0; // 1 for clothes
        int32_t ItemID = 0;
        int32_t ItemNum = 0;
        DESCRIBED(RewardDataModel);
    };

    Shared<BaseDataModel> BaseData;
    List<Shared<FortunePointGetDataModel>> FortunePointGetDataList = List<Shared<FortunePointGetDataModel>>::Empty();
    List<Shared<FashionDataModel>> FashionDataList = List<Shared<FashionDataModel>>::Empty();
    List<Shared<RewardDataModel>> RewardDataList = List<Shared<RewardDataModel>>::Empty();
    // The index of the chest with clothes, by grade. Made by Init.
    Dict<int32_t, int32_t> DressRewardIndex;

    void Init();
    void AfterRead() { Init(); }
    int32_t PuzzleClearFortunePointNum(int32_t clearStage, bool isFirstTime, bool isMasterQuest, bool isHard) const {
        return StageClearPoints::Find(FortunePointGetDataList, clearStage, isFirstTime, isMasterQuest, isHard);
    }
    DESCRIBED(EventFashionFortuneData);
};
