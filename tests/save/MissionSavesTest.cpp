/*
 * Checks that mission saves come into being when asked for, know whether the server must be told,
 * and survive writing and reading. Each test works on one MissionSaves, whose group saves hold the
 * mission saves. The group follows from the mission id, so that 2005 lies in group 2 and 8003 in
 * group 8.
 */
#include "save/missions/MissionSaves.h"

#include "core/hooks/MissionHooks.h"
#include "design/missions/MissionDatas.h"
#include "engine/describe/MessagePack.h"
#include "engine/testing/GameTest.h"

namespace Data::User {
namespace {

using STATUS = MissionSaves::MissionSave::MISSIONSTATUS;

struct MissionSavesTest : GameTest {
    MissionSaves Mine;
};

TEST_F(MissionSavesTest, MakesWhatIsAskedFor) {
    EXPECT_FALSE(Mine.GetMissionGroupSave(2, false));
    Mine.RemoveMissionSave(2005);
    EXPECT_TRUE(Mine.mMissionGroupSaveDict.IsEmpty());
    const auto mission = Mine.GetMissionSave(2005);
    EXPECT_EQ(Mine.GetMissionSave(2005), mission);
    EXPECT_EQ(Mine.GetMissionGroupSave(2, false)->mMissionSaveDict[2005], mission);
}

TEST_F(MissionSavesTest, OpensTheFirstTreasureBoxEarlier) {
    const auto daily = New<MissionDatas>();
    daily->treasurebox->needkeynum = 20;
    MissionHooks::DailyMissions = [=](int32_t group) { return group == 1001 ? daily : nullptr; };
    // The table asks for 20 keys, but the group starts with 15, and a second call must not lower
    // that again. Group 2001 gets no table from the hook and needs 0.
    EXPECT_EQ(Mine.GetMissionGroupSave(1001, true)->mNeedKeyNum, 15);
    EXPECT_EQ(Mine.GetMissionGroupSave(1001, true)->mTreasureBoxKeyNum, 15);
    EXPECT_EQ(Mine.GetMissionGroupSave(2001, true)->mNeedKeyNum, 0);
}

TEST_F(MissionSavesTest, MarksOnlyWhatChanges) {
    const auto mission = Mine.GetMissionSave(8003);
    mission->SetValue(0);
    mission->AddValue(0);
    // Mission 8003 belongs to group 8, so a step for group 7 passes it by. The calls around this
    // one set what is already there.
    mission->IncValueGroup(7);
    mission->SetStatus(STATUS::NOTCLEAR);
    EXPECT_FALSE(mission->NeedServerSave());
    mission->IncValueGroup(8);
    EXPECT_EQ(mission->Value0(), 1);
    EXPECT_TRUE(mission->NeedServerSave());
}

TEST_F(MissionSavesTest, StartsAMissionAnew) {
    const auto mission = Mine.GetMissionSave(8003);
    mission->SetValue(12);
    mission->SetwatchedOpenEffect(true);
    mission->SetCheckedProgressLevel2(true);
    mission->SetStatus(STATUS::CLEAR);
    EXPECT_TRUE(mission->IsNeedClosed());
    mission->SetStatus(STATUS::CLOSE);
    EXPECT_TRUE(mission->IsClear() && mission->IsClosed() && !mission->IsNeedClosed());

    MissionDatas table;
    // Mission 8004 has no save and adds nothing to either count.
    for (const int32_t id : {8003, 8004}) (table.datas.Add(id, New<MissionDatas::MissionData>()))->id = id;
    EXPECT_EQ(Mine.GetMissionClearCount(table), 1);
    EXPECT_EQ(Mine.GetMissionCloseCount(table), 1);

    mission->ResetProgress();
    EXPECT_EQ(mission->Value0(), 0);
    EXPECT_EQ(mission->Status(), STATUS::NOTCLEAR);
    EXPECT_TRUE(mission->watchedOpenEffect() && mission->CheckedProgressLevel2() && !mission->CheckedProgressLevel1());
}

TEST_F(MissionSavesTest, KnowsItsMissionsAfterReading) {
    Mine.GetMissionSave(8003);
    Mine.GetMissionGroupSave(8, false)->DailyExpireTime = 1'700'078'400;
    for (int i = 0; i < 2; ++i) Mine.SetInAppAchievementRecievedPresent(3, 31);
    auto back = MessagePack::Read<MissionSaves>(MessagePack::Write(Mine));
    // This step counts only if the mission still knows its group after reading.
    back.GetMissionSave(8003)->IncValueGroup(8);
    EXPECT_EQ(back.GetMissionSave(8003)->Value0(), 1);
    // The start is the expiry less 86,400 seconds. Without an expiry it is 0, not a negative time.
    EXPECT_EQ(back.GetMissionGroupSave(8, false)->DailyStartTime(), 1'699'992'000);
    EXPECT_EQ(back.GetMissionGroupSave(9, true)->DailyStartTime(), 0);
    EXPECT_EQ(back.InAppAchivementRecievedPresentDict[3].Count(), 1);
    EXPECT_EQ(back.GetInAppAchievementProgress(3), 0);
}

} // namespace
} // namespace Data::User
