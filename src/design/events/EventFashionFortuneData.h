#pragma once

#include "design/puzzle/StageClearPoints.h"

// The design of an event in which players open chests, some of them with clothes, for points from cleared stages.
struct EventFashionFortuneData {
    using FortunePointGetDataModel = StageClearPoints;

    struct BaseDataModel {
        int32_t DataId = 0;
        Text TitleWordingKey;
        Text DetailWordingKey;
        // Stories; below 1 there is none. The second ones are for players who know the first.
        int32_t StartStoryId = 0;
        int32_t EndStoryId = 0;
        int32_t SecondStartStoryId = 0;
        int32_t SecondEndStoryId = 0;
        int32_t FortunePointStartNum = 0; // points to begin with
        // The home shows its balloon to players who have spent at most, and hold at least, so many points.
        int32_t BallonTriggerItemUsageCount = 0;
        int32_t BallonTriggerItemOwnedCount = 0;
        Text AvatarWaitAnimationName;
        Text BGM;
        // From so many points on, a won stage may offer them twice, at this rate in ten thousand.
        int32_t DoubleUpChanceConditionNum = 0;
        int32_t DoubleUpChanceRate = 0;
        int32_t HonorItemId = 0; // for opening all
        DESCRIBED(BaseDataModel);
    };
    struct FashionDataModel {
        int32_t ItemID = 0;
        // The grades whose chests may hold it, at first and when they are drawn again; 0 for all.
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
    // The chest with clothes of each grade, by its place in the list. Made by Init.
    Dict<int32_t, int32_t> DressRewardIndex;

    void Init();
    void AfterRead() { Init(); }
    int32_t PuzzleClearFortunePointNum(int32_t clearStage, bool isFirstTime, bool isMasterQuest, bool isHard) const {
        return StageClearPoints::Find(FortunePointGetDataList, clearStage, isFirstTime, isMasterQuest, isHard);
    }
    DESCRIBED(EventFashionFortuneData);
};
