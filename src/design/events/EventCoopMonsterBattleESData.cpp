/*
 * Describes the records of the team battle, and looks up stages by index and monsters by level.
 * Stages go through EventStages, while monsters are searched by their Level field, as levels start
 * at 1 and positions in the list at 0. The event without stages of its own builds on this
 * description, so changes here concern it too.
 */
#include "design/events/EventCoopMonsterBattleESData.h"

#include "design/events/EventStages.h"

using Battle = EventCoopMonsterBattleESData;

DESCRIBE(EventCoopMonsterBattleESData::BaseDataModel, FIELD(DataId), FIELD(TitleWordingKey), FIELD(DetailWordingKey),
         FIELD(StartStoryId), FIELD(EndStoryId), FIELD(SecondStartStoryId), FIELD(SecondEndStoryId),
         FIELD(RewardBoxTriggerStageNum), FIELD(RewardBoxItemId), FIELD(TokenCreateRateNormal),
         FIELD(TokenCreateRateBonus), FIELD(TokenCreateRateNormalCleared), FIELD(TokenCreateRateBonusCleared),
         FIELD(LightAttackValue), FIELD(MediumAttackValue), FIELD(HeavyAttackValue), FIELD(DoubleUpChanceConditionNum),
         FIELD(DoubleUpChanceRate), FIELD(AvatarWaitAnimationName), FIELD(RaidBGM), FIELD(RaidBGMVolume),
         FIELD(RaidBGMPitch), FIELD(PuzzleBGM), FIELD(LimitTime), FIELD(TeamEditDelayTime), FIELD(MewkinTalkUpToken),
         FIELD(MewkinTalkLowToken), FIELD(MaxAttackNow), FIELD(AttackUpRate));
DESCRIBE(EventCoopMonsterBattleESData::EventMaterialItemDataModel, FIELD(ItemId));
// One row holds a monster together with the rewards for its level, which is why the hit points are
// read from RewardDataList.
DESCRIBE(EventCoopMonsterBattleESData::RewardDataModel, FIELD(Level), FIELD(MonsterId), FIELD(MonsterHp),
         FIELD(MonsterSize), FIELD(MonsterScale), FIELD(RewardTableId), FIELD(AddRewardTableId), FIELD(AttackNowCost));
// Type decides what Num counts: with Num 5, type 1 means five defeated monsters and type 2 five
// won stages.
DESCRIBE(EventCoopMonsterBattleESData::GaugeRewardDataModel, FIELD(Type), FIELD(Num), FIELD(RewardTableId));
DESCRIBE(EventCoopMonsterBattleESData::StageDataModel, FIELD(StageID), FIELD(Move));
DESCRIBE(EventCoopMonsterBattleESData::MissionDataModel, FIELD(MissionId), FIELD(Type), FIELD(Num), FIELD(Rate));
DESCRIBE(EventCoopMonsterBattleESData::EventRaidItemDataModel, FIELD(ItemID), FIELD(ItemNum));
DESCRIBE(EventCoopMonsterBattleESData::RewardTableDataModel, FIELD(TableID), FIELD(EventRaidItemDataList));
DESCRIBE(EventCoopMonsterBattleESData::MewkinTalkDataModel, FIELD(TalkId), FIELD(WordingKey), FIELD(Type));
// Unlike the lists, BaseData has no default record, so it must be filled before it is used.
DESCRIBE(EventCoopMonsterBattleESData, FIELD(BaseData), FIELD(EventMaterialItemList), FIELD(RewardDataList),
         FIELD(GaugeRewardList), FIELD(StageDataList), FIELD(MissionList), FIELD(RewardTableDataList),
         FIELD(MewkinTalkList));

// Takes a position in StageDataList, not a StageID. In EventCoopMonsterBattleNSData, AfterRead
// empties that list, so there is no stage for any index.
Shared<Battle::StageDataModel> Battle::GetStageData(int32_t index) const {
    return EventStages::Get(StageDataList, index);
}

int32_t Battle::GetStageId(int32_t index) const { return EventStages::GetId(StageDataList, index); }

// The rows need not be sorted, as level 3 is found wherever its row stands. A caller that divides
// by the result must first rule out 0.
int32_t Battle::GetMonsterHpMax(int32_t level) const {
    const auto* monster = RewardDataList.Find([&](const auto& entry) { return entry->Level == level; });
    return monster ? (*monster)->MonsterHp : 0;
}
