#pragma once

#include "core/Prelude.h"

// The design of an event in which teams of four players fight monsters. They attack with tokens from the event's own
// stages.
struct EventCoopMonsterBattleESData {
    struct BaseDataModel {
        int32_t DataId = 0;
        Text TitleWordingKey;
        Text DetailWordingKey;
        // Story ids; below 1 for none. The second ones are for players who have seen the first ones.
        int32_t StartStoryId = 0;
        int32_t EndStoryId = 0;
        int32_t SecondStartStoryId = 0;
        int32_t SecondEndStoryId = 0;
        int32_t RewardBoxTriggerStageNum = 0; // the stage from which on the reward box is filled
        int32_t RewardBoxItemId = 0;
        // How many of 10,000 pieces carry a token: normally and with a boost, and then the same for the time after the
        // stage has been won.
        int32_t TokenCreateRateNormal = 0;
        int32_t TokenCreateRateBonus = 0;
        int32_t TokenCreateRateNormalCleared = 0;
        int32_t TokenCreateRateBonusCleared = 0;
        int32_t LightAttackValue = 0;  // not used
        int32_t MediumAttackValue = 0; // not used
        int32_t HeavyAttackValue = 0;
        // If the player gets at least this many tokens, they may be offered to double them. The rate is per 10,000.
        int32_t DoubleUpChanceConditionNum = 0;
        int32_t DoubleUpChanceRate = 0;
        Text AvatarWaitAnimationName; // not used
        Text RaidBGM;
        float RaidBGMVolume = 0;
        float RaidBGMPitch = 0;
        List<Text> PuzzleBGM;
        int32_t LimitTime = 0;         // the hour at which missions end, in Japanese time
        int32_t TeamEditDelayTime = 0; // hours that must pass between changes of the team
        // Companions talk about team members who won more tokens than the first number, or have fewer than the second.
        int32_t MewkinTalkUpToken = 0;
        int32_t MewkinTalkLowToken = 0;
        int32_t MaxAttackNow = 0; // most immediate attacks per day
        int32_t AttackUpRate = 0; // in percent
        DESCRIBED(BaseDataModel);
    };
    struct EventMaterialItemDataModel {
        int32_t ItemId = 0;
        DESCRIBED(EventMaterialItemDataModel);
    };
    // The monsters, by level. The first level is 1.
    struct RewardDataModel {
        int32_t Level = 0;
        int32_t MonsterId = 0;
        int32_t MonsterHp = 0;
        int32_t MonsterSize = 0;
        int32_t MonsterScale = 0;
        int32_t RewardTableId = 0;
        int32_t AddRewardTableId = 0;
        int32_t AttackNowCost = 0; // the shop product that must be bought for an immediate attack
        DESCRIBED(RewardDataModel);
    };
    struct GaugeRewardDataModel {
        int32_t Type = 0; // 1: monsters defeated, 2: stages won
        int32_t Num = 0;
        int32_t RewardTableId = 0;
        DESCRIBED(GaugeRewardDataModel);
    };
    struct StageDataModel {
        int32_t StageID = 0;
        int32_t Move = 0; // additional moves
        DESCRIBED(StageDataModel);
    };
    struct MissionDataModel {
        int32_t MissionId = 0;
        int32_t Type = 0;
        int32_t Num = 0;
        int32_t Rate = 0; // weight in the draw
        DESCRIBED(MissionDataModel);
    };
    struct EventRaidItemDataModel {
        int32_t ItemID = 0;
        int32_t ItemNum = 0;
        DESCRIBED(EventRaidItemDataModel);
    };
    struct RewardTableDataModel {
        int32_t TableID = 0;
        List<Shared<EventRaidItemDataModel>> EventRaidItemDataList;
        DESCRIBED(RewardTableDataModel);
    };
    // The companions' texts, by situation.
    struct MewkinTalkDataModel {
        int32_t TalkId = 0; // not used
        Text WordingKey;
        int32_t Type = 0;
        DESCRIBED(MewkinTalkDataModel);
    };

    Shared<BaseDataModel> BaseData;
    List<Shared<EventMaterialItemDataModel>> EventMaterialItemList = List<Shared<EventMaterialItemDataModel>>::Empty();
    List<Shared<RewardDataModel>> RewardDataList = List<Shared<RewardDataModel>>::Empty();
    List<Shared<GaugeRewardDataModel>> GaugeRewardList = List<Shared<GaugeRewardDataModel>>::Empty();
    List<Shared<StageDataModel>> StageDataList = List<Shared<StageDataModel>>::Empty();
    List<Shared<MissionDataModel>> MissionList = List<Shared<MissionDataModel>>::Empty();
    List<Shared<RewardTableDataModel>> RewardTableDataList = List<Shared<RewardTableDataModel>>::Empty();
    List<Shared<MewkinTalkDataModel>> MewkinTalkList = List<Shared<MewkinTalkDataModel>>::Empty();

    Shared<StageDataModel> GetStageData(int32_t index) const; // null if there is none
    int32_t GetStageId(int32_t index) const;                  // -1 if there is none
    int32_t GetMonsterHpMax(int32_t level) const;             // 0 if there is no such monster
    DESCRIBED(EventCoopMonsterBattleESData);
};
