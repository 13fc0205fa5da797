#pragma once

#include "design/puzzle/StageClearPoints.h"

// The design of an event in which players dig up ruins with pickaxes from cleared stages.
struct EventSearchEventData {
    using PickaceGetDataModel = StageClearPoints;

    struct BaseDataModel {
        int32_t DataId = 0;
        Text TitleWordingKey;
        Text DetailWordingKey;
        // Story ids; below 1 for none. The second ones are for players who have seen the first ones.
        int32_t StartStoryId = 0;
        int32_t EndStoryId = 0;
        int32_t SecondStartStoryId = 0;
        int32_t SecondEndStoryId = 0;
        int32_t PickaxeStartCount = 0; // pickaxes at the start of the event
        // The home screen shows the event's balloon to players who have used at most UsageCount pickaxes and own at
        // least OwnedCount.
        int32_t BallonTriggerItemUsageCount = 0;
        int32_t BallonTriggerItemOwnedCount = 0;
        // The item into which remaining pickaxes are converted after the event.
        int32_t PickaxeChangeItemID = 0;
        int32_t PickaxeChangeItemCount = 0;
        int32_t PickaxeDamage = 0;
        int32_t PickaxeDamageFriend = 0;
        Text SearchBGM;
        int32_t BorderAddFriend = 0;
        int32_t RewardItemId = 0; // an additional item that can be found in this event
        // If the player gets at least this many pickaxes, they may be offered to double them. The rate is per 10,000.
        int32_t DoubleUpChanceConditionNum = 0;
        int32_t DoubleUpChanceRate = 0;
        int32_t HonorItemId = 0; // honour for digging up all ruins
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
        int32_t ItemSetId = 0; // id of the items in it
        int32_t Step = 0;      // the ruins are unlocked step by step
        DESCRIBED(RuinsDataModel);
    };
    struct SearchEventItemDataModel {
        int32_t ItemID = 0;
        int32_t ItemNum = 0;
        DESCRIBED(SearchEventItemDataModel);
    };
    struct RewardCompTableDataModel {
        int32_t TableID = 0; // several rows can have the same id
        List<Shared<SearchEventItemDataModel>> SearchEventItemDataList;
        DESCRIBED(RewardCompTableDataModel);
    };
    // What the player finds with a pickaxe. Only the first item of the list is used.
    struct RewardTableDataModel {
        int32_t Idx = 0;  // in the fixed table: the number of the pickaxe, counted from the start of the event
        int32_t Rate = 0; // in the other table: weight in the draw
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
    // Returns what the player finds with useCount pickaxes. Equal items are added up. Increases totalUsed, the number
    // of pickaxes that they have used in this event.
    List<Shared<SearchEventItemDataModel>> PickaxeUseDropItems(int32_t useCount, int32_t& totalUsed) const;
    // Returns what the player finds with the pickaxe of this number, or null.
    Shared<SearchEventItemDataModel> PickaxeUseDropItem(int32_t Count) const;
    DESCRIBED(EventSearchEventData);
};
