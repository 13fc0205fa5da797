#pragma once

#include "core/SceneSingleton.h"

// The achievements of the game: how far the player is, and which rewards can be collected.
//     const Ref<AchievementManager> achievements = AchievementManager::Instance();
//     achievements->SetProgress(AchievementManager::LOGIN, achievements->GetProgress(AchievementManager::LOGIN) + 1,
//     true);
class AchievementManager : public SceneSingleton<AchievementManager> {
public:
    // What is counted. The medals of single events are counted nowhere, and those of all events are items.
    ENUM(eConditionTypeInApp, int32_t, NONE = 0, LOGIN = 101, QUEST_CLEAR_ALL, ZOZOREFUL_TIME, QUEST_CLEAR_MONSTER,
         MEDAL_SEASON, MEDAL_RAID, MEDAL_SEARCH, MEDAL_BINGO, MEDAL_FAHSION, GRUNBEL_RACE_WIN, EATING_CONTEST_MVP,
         SP_PIECE_NUM_GENERATED_IN_ONE_TURN, SP_RUSH_CHAMPION, MASTER_RANKING_CAMPION, COMBO_NUM_IN_ONE_TURN, MEDAL_ALL,
         CRUSH_PIECE, PRESENT_FROM_RESIDENT);

    // The design table has been loaded. Tells the analytics once how far the player is.
    void TakeTable();

    int32_t GetProgress(int32_t type) const;
    void SetProgress(int32_t type, int32_t progress, bool isSave);

    // The lowest level whose reward the player hasn't got; the highest when there is none, and -1 without levels.
    int32_t GetSmallestIdDontReceivedPresentForEachType(int32_t type) const;
    bool IsInAppAchievementRecievedPresent(int32_t type, int32_t achievementId) const;
    bool IsCompeleteInAppAchievementByType(int32_t type) const;
    // A reward waits to be collected.
    bool IsEnableNotice() const;

private:
    bool m_HasToldProgress = false;
    DESCRIBED(AchievementManager);
};
