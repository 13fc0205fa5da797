#pragma once

#include "design/puzzle/StageClearPoints.h"

// The design of an event in which players dig up ruins with pickaxes from cleared stages.
struct EventSearchEventData {
    using PickaceGetDataModel = StageClearPoints;

    struct BaseDataModel {
        int32_t DataId = 0;
        Text TitleWordingKey;
        Text DetailWordingKey;
        // Stories; below 1 there is none. The second ones are for players who know the first.
        int32_t StartStoryId = 0;
        int32_t EndStoryId = 0;
        int32_t SecondStartStoryId = 0;
        int32_t SecondEndStoryId = 0;
        int32_t PickaxeStartCount = 0; // pickaxes to begin with
        // The home shows its balloon to players who have used at most, and hold at least, so many pickaxes.
        int32_t BallonTriggerItemUsageCount = 0;
        int32_t BallonTriggerItemOwnedCount = 0;
        // What each pickaxe that is left becomes.
        int32_t PickaxeChangeItemID = 0;
        int32_t PickaxeChangeItemCount = 0;
        int32_t PickaxeDamage = 0;
        int32_t PickaxeDamageFriend = 0;
        Text SearchBGM;
        int32_t BorderAddFriend = 0;
        int32_t RewardItemId = 0; // one more item that is found here
        // From so many pickaxes on, a won stage may offer them twice, at this rate in ten thousand.
        int32_t DoubleUpChanceConditionNum = 0;
        int32_t DoubleUpChanceRate = 0;
        int32_t HonorItemId = 0; // for digging up all
        DESCRIBED(BaseDataModel);
    };
    struct EventMaterialItemDataModel {
        int32_t ItemId = 0;
        DESCRIBED(EventMaterialItemDataModel);
    };
    struct RuinsDataModel {
        int32_t Id = 0; // from 1 on
        int32_t Type = 0;
        int32_t MaxHp = 0;
        int32_t ItemSetId = 0; // what it holds
        int32_t Step = 0;      // ruins open step by step
        DESCRIBED(RuinsDataModel);
    };
    struct SearchEventItemDataModel {
        int32_t ItemID = 0;
        int32_t ItemNum = 0;
        DESCRIBED(SearchEventItemDataModel);
    };
    struct RewardCompTableDataModel {
        int32_t TableID = 0; // several rows may share it
        List<Shared<SearchEventItemDataModel>> SearchEventItemDataList;
        DESCRIBED(RewardCompTableDataModel);
    };
    // What a pickaxe finds: the first item.
    struct RewardTableDataModel {
        int32_t Idx = 0;  // for a certain pickaxe of the event, from 1 on
        int32_t Rate = 0; // for all others
        List<Shared<SearchEventItemDataModel>> SearchEventItemDataList;
        DESCRIBED(RewardTableDataModel);
    };

    Shared<BaseDataModel> BaseData;
    List<Shared<EventMaterialItemDataModel>> EventMaterialItemList = List<Shared<EventMaterialItemDataModel>>::Empty();
    List<Shared<RuinsDataModel>> RuinsDataList = List<Shared<RuinsDataModel>>::Empty();
    List<Shared<RewardCompTableDataModel>> RewardCompTableDataList = List<Shared<RewardCompTableDataModel>>::Empty();
    List<Shared<RewardTableDataModel>> RewardDropTableDataList = List<Shared<RewardTableDataModel>>::Empty();
    List<Shared<RewardTableDataModel>> FixedRewardDropTableDataList = List<Shared<RewardTableDataModel>>::Empty();
    List<Shared<PickaceGetDataModel>> PickaxeGetDataList = List<Shared<PickaceGetDataModel>>::Empty();

    // Made by SetRuinsDataDict.
    Dict<int32_t, Shared<RuinsDataModel>> RuinsDataDict = Dict<int32_t, Shared<RuinsDataModel>>::Empty();
    Dict<int32_t, List<int32_t>> StepRuinsIdDict = Dict<int32_t, List<int32_t>>::Empty();

    void SetRuinsDataDict();
    void AfterRead() { SetRuinsDataDict(); }
    int32_t PuzzleClearPickaxeCount(int32_t clearStage, bool isFirstTime, bool isMasterQuest, bool isHard) const {
        return StageClearPoints::Find(PickaxeGetDataList, clearStage, isFirstTime, isMasterQuest, isHard);
    }
    // What so many pickaxes find, each item once. Adds them to those that the player has used in this event.
    List<Shared<SearchEventItemDataModel>> PickaxeUseDropItems(int32_t useCount, int32_t& totalUsed) const;
    // What the pickaxe of this number finds, or none.
    Shared<SearchEventItemDataModel> PickaxeUseDropItem(int32_t Count) const;
    DESCRIBED(EventSearchEventData);
};
