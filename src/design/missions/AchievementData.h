#pragma once

#include "core/Prelude.h"

// The achievements of the game, which have several levels, and those of the platform.
struct AchievementData {
    struct Achievement {
        int32_t AchievementId = 0;
        Text GameCenterId;            // the platform's id, if it has this achievement, too; not used
        int32_t ConditionType = 0;    // what is counted: a value from one of AchievementManager's lists of conditions
        Text ConditionParam;          // the required number
        int32_t ConditionPremise = 0; // not used
        int32_t Priority = 0;         // not used
        int32_t RewardId = 0;
        DESCRIBED(Achievement);
    };
    // The texts for a type of condition.
    struct InApp {
        int32_t ConditionType = 0;
        Text DiscriptionKey;
        Text ProgressKey;
        int32_t Priority = 0; // the lowest number is shown first
        DESCRIBED(InApp);
    };
    struct GameCenter { // an achievement of the platform; not used
        int32_t GameCenterIdInt = 0;
        Text GameCenterId;
        int32_t IconId = 0;
        Text DisplayNameKey;
        Text DiscriptionBefore; // text before the achievement is earned
        Text DiscriptionAfter;
        int32_t Point = 0;
        DESCRIBED(GameCenter);
    };
    struct RewardInfo {
        int32_t ItemId = 0;
        int32_t ItemNum = 0;
        DESCRIBED(RewardInfo);
    };
    struct Reward {
        int32_t RewardId = 0;
        List<Shared<RewardInfo>> RewardList = List<Shared<RewardInfo>>::Empty();
        DESCRIBED(Reward);
    };

    int32_t version = 0;
    Dict<int32_t, Shared<Achievement>> AchievementDatas = Dict<int32_t, Shared<Achievement>>::Empty();
    Dict<int32_t, Shared<InApp>> InAppDatas = Dict<int32_t, Shared<InApp>>::Empty(); // by type of condition
    Dict<int32_t, Shared<GameCenter>> GameCenterDatas = Dict<int32_t, Shared<GameCenter>>::Empty(); // not used
    Dict<int32_t, Shared<Reward>> RewadDatas = Dict<int32_t, Shared<Reward>>::Empty();

    // The levels of each type of condition, sorted by id. Init sorts AchievementDatas as well.
    using Levels = Dict<int32_t, Shared<Achievement>>;
    Dict<int32_t, Levels> InAppAchievementDatasPerType = Dict<int32_t, Levels>::Empty();

    void Init();
    // Returns the reward for this level, or null.
    Shared<Reward> GetReward(int32_t achievementId) const;
    DESCRIBED(AchievementData);
};
