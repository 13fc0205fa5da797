/*
 * Looks up rewards by achievement level and prepares the indexes of the levels. Init should run
 * once the tables are filled, since it rebuilds both dictionaries from the levels' own ids.
 */
#include "design/missions/AchievementData.h"

DESCRIBE(AchievementData::Achievement, FIELD(AchievementId), FIELD(GameCenterId), FIELD(ConditionType),
         FIELD(ConditionParam), FIELD(ConditionPremise), FIELD(Priority), FIELD(RewardId));
DESCRIBE(AchievementData::InApp, FIELD(ConditionType), FIELD(DiscriptionKey), FIELD(ProgressKey), FIELD(Priority));
DESCRIBE(AchievementData::GameCenter, FIELD(GameCenterIdInt), FIELD(GameCenterId), FIELD(IconId), FIELD(DisplayNameKey),
         FIELD(DiscriptionBefore), FIELD(DiscriptionAfter), FIELD(Point));
DESCRIBE(AchievementData::RewardInfo, FIELD(ItemId), FIELD(ItemNum));
DESCRIBE(AchievementData::Reward, FIELD(RewardId), FIELD(RewardList));
DESCRIBE(AchievementData, FIELD(version), FIELD(AchievementDatas), FIELD(InAppDatas), FIELD(GameCenterDatas),
         FIELD_AS(RewadDatas, "RewardDatas"));

// Goes from the level to its RewardId and from there to the reward. A gap in either step gives
// null.
Shared<AchievementData::Reward> AchievementData::GetReward(int32_t achievementId) const {
    const Shared<Achievement> level = AchievementDatas.Get(achievementId);
    return level ? RewadDatas.Get(level->RewardId) : nullptr;
}

void AchievementData::Init() {
    // The list holds the levels while the dictionary is emptied and refilled in order: ids 3, 1, 2
    // go back as 1, 2, 3.
    List<Shared<Achievement>> levels = AchievementDatas.Values();
    levels.Sort([](const auto& a, const auto& b) { return a->AchievementId < b->AchievementId; });
    AchievementDatas.Clear();
    InAppAchievementDatasPerType.Clear();
    for (const Shared<Achievement>& level : levels) {
        // Skips a repeated id, which also keeps it from being added twice to the dictionary of its
        // type.
        if (!AchievementDatas.TryAdd(level->AchievementId, level)) continue;
        InAppAchievementDatasPerType.GetOrAdd(level->ConditionType).Add(level->AchievementId, level);
    }
}
