#pragma once

#include "core/SceneSingleton.h"

// Stores the player's progress in the game's achievements, and knows which rewards can be collected.
//     const Ref<AchievementManager> achievements = AchievementManager::Instance();
//     achievements->SetProgress(AchievementManager::LOGIN, achievements->GetProgress(AchievementManager::LOGIN) + 1,
//     true);
class AchievementManager : public SceneSingleton<AchievementManager> {
public:
    // The kinds of progress. Medals of single events aren't counted, and MEDAL_ALL is the number of the player's medal
    // items.
    ENUM(eConditionTypeInApp, int32_t, NONE = 0, LOGIN = 101, QUEST_CLEAR_ALL, ZOZOREFUL_TIME, QUEST_CLEAR_MONSTER,
         MEDAL_SEASON, MEDAL_RAID, MEDAL_SEARCH, MEDAL_BINGO, MEDAL_FAHSION, GRUNBEL_RACE_WIN, EATING_CONTEST_MVP,
         SP_PIECE_NUM_GENERATED_IN_ONE_TURN, SP_RUSH_CHAMPION, MASTER_RANKING_CAMPION, COMBO_NUM_IN_ONE_TURN, MEDAL_ALL,
         CRUSH_PIECE, PRESENT_FROM_RESIDENT);

    // Call it when the achievement table has been loaded. Sends the player's progress to the analytics once.
    void TakeTable();

    int32_t GetProgress(int32_t type) const;
    void SetProgress(int32_t type, int32_t progress, bool isSave);

    // Returns the lowest level whose reward the player hasn't received. Returns the highest level if they have all, and
    // -1 if there are no levels.
    int32_t GetSmallestIdDontReceivedPresentForEachType(int32_t type) const;
    bool IsInAppAchievementRecievedPresent(int32_t type, int32_t achievementId) const;
    bool IsCompeleteInAppAchievementByType(int32_t type) const;
    // Returns true if a reward can be collected.
    bool IsEnableNotice() const;

private:
    bool m_HasToldProgress = false;
    DESCRIBED(AchievementManager);
};
