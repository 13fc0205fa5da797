/*
 * Follows achievement rewards from a hand-made table to the notice that one can be collected. The
 * table must be in place before the manager takes it, which also logs the progress of each
 * condition type. After that the notice depends on two things that the test changes in turn: the
 * progress in the manager and the rewards marked as received in the save data.
 */
#include "../analytics/ActionLogTest.h"
#include "design/DesignTables.h"
#include "design/missions/AchievementData.h"
#include "engine/testing/GameTest.h"
#include "save/UserData.h"
#include "save/missions/MissionSaves.h"
#include "ui/dialogs/UiHooks.h"
#include "ui/missions/AchievementManager.h"

using AchievementManagerTest = GameTest;

TEST_F(AchievementManagerTest, TellsWhichRewardsWait) {
    Data::UserData::Instance()->Load(true);
    UiHooks::IsReleased = [](int32_t) { return true; };
    const auto table = New<AchievementData>();
    const auto level = [&](int32_t id, int32_t type, const char* needed) {
        table->AchievementDatas.Put(id, New<AchievementData::Achievement>(AchievementData::Achievement{
                                            .AchievementId = id, .ConditionType = type, .ConditionParam = needed}));
        table->InAppDatas.Put(type, New<AchievementData::InApp>());
    };
    level(1, 101, "5");
    level(2, 101, "10");
    level(3, 103, "0");
    level(4, 104, "soon");
    GetTables().AchievementData = table;
    table->Init();
    const Ref<AchievementManager> manager = AchievementManager::Instance();
    manager->TakeTable();
    JsonValue told;
    EXPECT_EQ(ActionLogTest::Take(&told), "achieve_status");
    // Type 101 has two levels but is reported once, and type 104 is reported although "soon" is no
    // number.
    EXPECT_EQ(told["status"].ToText(),
              R"([{"achive_type":101, "value":0},{"achive_type":103, "value":0},{"achive_type":104, "value":0}])");
    const auto isWaitingAt = [&](int32_t progress) {
        manager->SetProgress(101, progress, false);
        return manager->IsEnableNotice();
    };
    Data::User::MissionSaves& saves = *Data::UserData::Instance()->mMissions;
    EXPECT_FALSE(isWaitingAt(4));
    EXPECT_TRUE(isWaitingAt(5));
    // With the reward of level 1 taken, level 2 is next, so the limit for type 101 rises from 5 to
    // 10.
    saves.SetInAppAchievementRecievedPresent(101, 1);
    EXPECT_EQ(manager->GetSmallestIdDontReceivedPresentForEachType(101), 2);
    EXPECT_FALSE(isWaitingAt(9));
    EXPECT_TRUE(isWaitingAt(10));
    saves.SetInAppAchievementRecievedPresent(101, 2);
    EXPECT_TRUE(manager->IsCompeleteInAppAchievementByType(101));
    EXPECT_FALSE(isWaitingAt(99));
    // Level 3 needs 0, yet it gave no notice while its progress was 0. The first step to 1 does.
    manager->SetProgress(103, 1, false);
    EXPECT_TRUE(manager->IsEnableNotice());
    manager->SetProgress(105, 3, false);
    EXPECT_EQ(manager->GetProgress(105), 0) << "medals of single events are not counted";
}
