#pragma once

#include "core/Prelude.h"

// The design of an event in which four players fight monsters with tokens from their stages.
struct EventCoopMonsterBattleESData {
    struct BaseDataModel {
        int32_t DataId = 0;
        Text TitleWordingKey;
        Text DetailWordingKey;
        // Stories; below 1 there is none. The second ones are for players who know the first.
        int32_t StartStoryId = 0;
        int32_t EndStoryId = 0;
        int32_t SecondStartStoryId = 0;
        int32_t SecondEndStoryId = 0;
        int32_t RewardBoxTriggerStageNum = 0; // the stage from which on the box fills
        int32_t RewardBoxItemId = 0;
        // How many of ten thousand pieces carry a token: usually and with a boost, then both after the stage is won.
        int32_t TokenCreateRateNormal = 0;
        int32_t TokenCreateRateBonus = 0;
        int32_t TokenCreateRateNormalCleared = 0;
        int32_t TokenCreateRateBonusCleared = 0;
        int32_t LightAttackValue = 0;
        int32_t MediumAttackValue = 0;
        int32_t HeavyAttackValue = 0;
        // From so many tokens on, a won stage may offer them twice, at this rate in ten thousand.
        int32_t DoubleUpChanceConditionNum = 0;
        int32_t DoubleUpChanceRate = 0;
        Text AvatarWaitAnimationName;
        Text RaidBGM;
        float RaidBGMVolume = 0;
        float RaidBGMPitch = 0;
        List<Text> PuzzleBGM;
        int32_t LimitTime = 0;         // the hour, in Japan, at which missions end
        int32_t TeamEditDelayTime = 0; // hours between changes of the team
        // Companions speak of members who won more, or hold fewer, tokens than this.
        int32_t MewkinTalkUpToken = 0;
        int32_t MewkinTalkLowToken = 0;
        int32_t MaxAttackNow = 0; // attacks at once in a day
        int32_t AttackUpRate = 0; // a percentage
        DESCRIBED(BaseDataModel);
    };
    struct EventMaterialItemDataModel {
        int32_t ItemId = 0;
        DESCRIBED(EventMaterialItemDataModel);
    };
    // The monsters, by level from 1 on.
    struct RewardDataModel {
        int32_t Level = 0;
        int32_t MonsterId = 0;
        int32_t MonsterHp = 0;
        int32_t MonsterSize = 0;
        int32_t MonsterScale = 0;
        int32_t RewardTableId = 0;
        int32_t AddRewardTableId = 0;
        int32_t AttackNowCost = 0; // which product is charged for an attack at once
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
        int32_t Move = 0; // more moves
        DESCRIBED(StageDataModel);
    };
    struct MissionDataModel {
        int32_t MissionId = 0;
        int32_t Type = 0;
        int32_t Num = 0;
        int32_t Rate = 0; // the higher, the more often it is drawn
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
    // What companions say, by situation.
    struct MewkinTalkDataModel {
        int32_t TalkId = 0;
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

    Shared<StageDataModel> GetStageData(int32_t index) const; // or none
    int32_t GetStageId(int32_t index) const;                  // or -1
    int32_t GetMonsterHpMax(int32_t level) const;             // 0 when there is no such monster
    DESCRIBED(EventCoopMonsterBattleESData);
};
