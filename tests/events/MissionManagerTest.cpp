/*
 * Feeds the mission manager with mission tables built in memory and reads the counted progress
 * back from the player's save. The fixture's Begin waits for the assets and the user data, sets
 * the clock and takes the manager's instance. Tests add rows to Table and call Reload, which puts
 * the serialized table in place of the daily asset and waits for the answer. Counts then go in
 * through the manager, and Save and Progress show what has arrived. A row changed after Reload has
 * no effect until the table is offered again.
 */
#include "events/MissionManager.h"

#include "analytics/WaitingLogs.h"
#include "assets/AddressableKeyHelper.h"
#include "assets/AddressablePseudo.h"
#include "assets/LocalizeManager.h"
#include "assets/ResManager.h"
#include "core/DateTimeUtil.h"
#include "core/define/OtherFlag.h"
#include "core/hooks/MissionHooks.h"
#include "design/DesignTables.h"
#include "design/events/EventCollaboCodeManifest.h"
#include "design/events/Schedule.h"
#include "design/events/SettingManifest.h"
#include "engine/assets/TextAsset.h"
#include "engine/describe/MessagePack.h"
#include "engine/testing/GameTest.h"
#include "puzzle/PuzzleGame.h"
#include "save/UserData.h"
#include "save/island/Island.h"
#include "save/missions/MissionSaves.h"
#include "save/player/Player.h"
#include "session/ServiceState.h"
#include "session/StageContext.h"
#include "social/UserDataManager.h"

namespace {

using K = Define::Mission::KIND;
using Define::Stage::StageType;

struct MissionManagerTest : GameTest {
    // Both are in seconds.
    static constexpr int64_t Now = 1'750'000'000, Day = 86'400;
    static constexpr int32_t Daily = 1001;

    MissionDatas Table{.groupid = Daily};
    Ref<MissionManager> Missions;

    MissionManagerTest() { Begin(); }
    // Has to be called again after a Restart, since Missions would still hold the manager of the
    // earlier start. Without a server the time comes from the device's clock instead of Now.
    void Begin(bool hasServer = true) {
        StartProcessTask(AddressablePseudo::Instance()->Init());
        RunUntil(
            [] { return AddressablePseudo::Instance()->IsInitialised() && UserDataManager::Instance()->IsInitilized; });
        hasServer ? DateTimeUtil::SetServerTime(Now) : DateTimeUtil::TrustDeviceClock();
        GetTables().mSettingManifest = New<SettingManifest>();
        GetTables().mSettingManifest->enableDailyChallenge = 1;
        const Shared<Data::UserData> data = Data::UserData::Instance();
        data->mIsland->GetInfoPerIslandSelected()->AddProgressKey("S0002_08");
        data->mPlayer->OtherFlag.On(Define::OtherFlag::Id::FirstResourceDownloadedAfterReloaded);
        GetStageContext().mStageType = StageType::Normal;
        Missions = MissionManager::Instance();
    }

    // Puts a row into Table and returns its id. The first of the values is the goal, and for some
    // kinds the second one is a condition on what is counted.
    int32_t Add(K kind, List<int32_t> values, int32_t stagetype = 0) {
        const auto mission = New<MissionDatas::MissionData>();
        mission->valid = true;
        // Numbers the rows within their group: the first one of group 1001 gets 1001 * 1000 + 0 +
        // 1 = 1001001.
        mission->id = Table.groupid * 1000 + Table.datas.Count() + 1;
        mission->kind = static_cast<int32_t>(kind);
        mission->values = values;
        mission->stagetype = stagetype;
        Table.datas.Put(mission->id, mission);
        return mission->id;
    }
    // Serializes the table at once, so the manager reads a snapshot and not the rows that the test
    // goes on changing.
    static void Offer(const char* address, const MissionDatas& table) {
        ResManager::Instance()->Replace(address, New<TextAsset>(MessagePack::Write(table)));
    }
    void Reload() {
        Offer("DailyMissionData", Table);
        // Stays without a value until the callback has run, which tells a missing answer from the
        // answer false.
        Nullable<bool> isLoaded;
        Missions->ReloadMissionData({Process, [&](bool loaded) { isLoaded = loaded; }});
        RunUntil([&] { return isLoaded.HasValue(); });
        EXPECT_TRUE(isLoaded.Value());
        Frames();
    }
    // Looks the save up on each call, so it still finds the right one after a restart or a new
    // day. The mission must have a save, as the result is dereferenced.
    static Data::User::MissionSaves::MissionSave& Save(int32_t mission) {
        return *Data::UserData::Instance()->mMissions->GetMissionSave(mission);
    }
    static int32_t Progress(int32_t mission) { return Save(mission).Value0(); }
    static void BeginStage() { SceneObject::Create("PuzzleGame")->AddComponent<PuzzleGame>(); }
};

TEST_F(MissionManagerTest, CountsWhatTheMissionsAskFor) {
    // The goals of 9 are out of reach here, so no mission is cleared and stops the counting. The 5
    // is the least number of moves left, the 18 the piece to be erased, and the final 2 of
    // STAGE_PLAY a kind of stage other than the current one.
    const int32_t moves = Add(K::STAGE_CLEAR_MOVE, {9, 5, 0}), piece = Add(K::ERASE_TGKIND_NUM, {9, 18, 0}),
                  used = Add(K::BOOSTER_USE, {9}), before = Add(K::BOOSTER_USE_PRE, {9}),
                  within = Add(K::BOOSTER_USE_PUZZLE, {9}), sub = Add(K::STAGE_PLAY, {9}, 2),
                  home = Add(K::TAPEVENT_CLEAR, {9}), friends = Add(K::FRIEND_MAKE_NUM, {9}),
                  login = Add(K::LOGIN_DAILY, {9});
    BeginStage();
    Reload();
    // 4 moves left miss the limit of 5 and 5 moves meet it, so the progress is 1.
    Missions->Count(K::STAGE_CLEAR_MOVE, 1, 4);
    Missions->Count(K::STAGE_CLEAR_MOVE, 1, 5);
    // Here the second value has to be equal, not just reached: 18 adds 3, and 19 adds nothing.
    Missions->Count(K::ERASE_TGKIND_NUM, 3, 18);
    Missions->Count(K::ERASE_TGKIND_NUM, 3, 19);
    // BOOSTER_USE takes both sorts, 2 + 1 = 3, while the other two kinds count their own sort.
    Missions->UsePreBooster(2);
    Missions->UsePuzzleBooster(1);
    Missions->Count(K::STAGE_PLAY);
    Missions->Count(K::TAPEVENT_CLEAR);
    EXPECT_EQ(Progress(moves), 1);
    EXPECT_EQ(Progress(piece), 3);
    EXPECT_EQ(Progress(used), 3);
    EXPECT_EQ(Progress(before), 2);
    EXPECT_EQ(Progress(within), 1);
    EXPECT_EQ(Progress(sub), 0) << "of another kind of stage";
    EXPECT_EQ(Progress(home), 0) << "during a stage";

    // Without the stage the rules turn round: the home's kinds count, and erased pieces don't.
    Destroy(Scenes::FindAll<PuzzleGame>()[0]->GetSceneObject());
    Frames();
    EXPECT_TRUE(Missions->UpdateActiveMission());
    // The number of friends is a total and not an increase, so telling 4 twice leaves 4 instead of
    // 8.
    for (int i = 0; i < 2; ++i) Missions->Count(K::FRIEND_MAKE_NUM, 4);
    Missions->Count(K::TAPEVENT_CLEAR);
    Missions->Count(K::ERASE_TGKIND_NUM, 3, 18);
    EXPECT_EQ(Progress(friends), 4);
    EXPECT_EQ(Progress(home), 1);
    EXPECT_EQ(Progress(piece), 3) << "no stage is played";
    const int32_t visits = Progress(login);
    // This login is meant for group 1002, so the two calls together raise the daily mission by
    // just one.
    Missions->Count(K::LOGIN_DAILY, 1, Daily + 1);
    Missions->UpdateMission_Login();
    EXPECT_EQ(Progress(login), visits + 1);

    GetService().OfflineMode = true;
    EXPECT_FALSE(Missions->UpdateActiveMission());
    // A count made offline is lost and isn't made up for later: the progress goes from 1 to 2 with
    // the next count online.
    Missions->Count(K::TAPEVENT_CLEAR);
    EXPECT_EQ(Progress(home), 1);
    GetService().OfflineMode = false;
    EXPECT_TRUE(Missions->IsEnableDaily()) << "they are back";
    Missions->Count(K::TAPEVENT_CLEAR);
    EXPECT_EQ(Progress(home), 2);
}

// A mission is logged when it passes a third. Reaching exactly one third doesn't count yet.
TEST_F(MissionManagerTest, TellsTheAnalyticsOfEachThird) {
    // With a goal of 3, each count moves the mission by exactly one third.
    Add(K::TAPEVENT_CLEAR, {3});
    Reload();
    TakeLogs();
    const int64_t end = Data::UserData::Instance()->mMissions->GetMissionGroupSave(Daily, false)->DailyExpireTime;
    // Builds the end of a log record, with the closing brace. Day 0 ends at the present expiry
    // time, and day 1 begins there.
    const auto day = [=](int64_t number) {
        const int64_t until = end + number * Day;
        return R"("start_time":)" + std::to_string(until - Day) + R"(,"end_time":)" + std::to_string(until) + "}";
    };
    for (int i = 0; i < 3; ++i) {
        Missions->Count(K::TAPEVENT_CLEAR);
        Frames();
    }
    // One second past the end starts the next day, whose reset record carries the times of day 1.
    DateTimeUtil::SetServerTime(end + 1);
    Frames();
    // The first count leaves no record, as it only reaches a third. The long rate is 2 / 3 as a
    // 32-bit float, written with 15 digits.
    EXPECT_EQ(TakeLogs("challenge"),
              R"(
challenge_advance {"challenge_id":1001001,"challenge_progress":2,"challenge_progress_rate":0.666666686534882,)" +
                  day(0) + R"(
challenge_advance {"challenge_id":1001001,"challenge_progress":3,"challenge_progress_rate":1,)" +
                  day(0) + "\nchallenge_reset {" + day(1));
}

TEST_F(MissionManagerTest, ClearsMissionsAndBeginsEachDayAnew) {
    const int32_t mission = Add(K::TAPEVENT_CLEAR, {3}), later = Add(K::TAPEVENT_CLEAR, {9});
    // An invalid row stays in the table but isn't in use on the first day.
    Table.datas[later]->valid = false;
    Reload();
    const auto today = [] { return Data::UserData::Instance()->mMissions->GetMissionGroupSave(Daily, false); };
    const int64_t end = today()->DailyExpireTime;
    EXPECT_GT(end, Now);
    EXPECT_LE(end, Now + Day);
    Missions->Count(K::TAPEVENT_CLEAR, 2);
    Frames();
    EXPECT_FALSE(Missions->CheckMissionNeedToClose());
    Missions->Count(K::TAPEVENT_CLEAR);
    Frames();
    EXPECT_TRUE(Missions->CheckMissionNeedToClose());

    bool isLooking = true;
    // While the player looks at the daily screen, the change of day is put off, so the cleared
    // mission doesn't vanish before their eyes.
    MissionHooks::IsDailyScreenOpen = [&] { return isLooking; };
    Table.datas[later]->valid = true; // a new table is only used from the next day on
    Reload();
    DateTimeUtil::SetServerTime(end + 1);
    Frames(2);
    EXPECT_TRUE(Save(mission).IsClear());
    isLooking = false;
    Frames(2);
    EXPECT_FALSE(Save(mission).IsClear());
    EXPECT_EQ(today()->DailyExpireTime, end + Day);
    // Both missions move now, as the row that became valid is in use since the new day began.
    Missions->Count(K::TAPEVENT_CLEAR, 3);
    EXPECT_EQ(Progress(mission), 3);
    EXPECT_EQ(Progress(later), 3);
    Frames();
    Restart();
    Data::UserData::Instance()->Load(true);
    EXPECT_TRUE(Save(mission).IsNeedClosed()) << "what is cleared is saved at once";
}

// Only the server's time ends a day, since the device's clock may be days ahead.
TEST_F(MissionManagerTest, NoDeviceEndsADay) {
    const int32_t mission = Add(K::TAPEVENT_CLEAR, {3});
    Reload();
    Missions->Count(K::TAPEVENT_CLEAR, 3);
    Frames();
    Restart();
    Data::UserData::Instance()->Load(true);
    // Takes the new manager after the restart and leaves the time to the device.
    Begin(false);
    Reload();
    // Makes sure that the device's clock is past the end of the saved day, otherwise the check
    // below would prove nothing.
    EXPECT_GT(DateTimeUtil::NowSeconds(), Now + Day);
    EXPECT_TRUE(Save(mission).IsNeedClosed());
}

TEST_F(MissionManagerTest, LoadsMissionsOfEventsOnce) {
    Table.groupid = 5001;
    const int32_t mission = Add(K::TAPEVENT_CLEAR, {3});
    Offer("Missions", Table);
    // A table without missions is answered with no, just like an address without an asset.
    Offer("Broken", {});
    List<Text> answers;
    const auto load = [&](const char* address, int64_t end) {
        tavro_App_API::Schedule schedule;
        schedule.ValidAt = Now - Day;
        schedule.InvalidAt = end;
        // Copies the address, because the answer may come after load has returned and its
        // parameter is gone.
        Missions->LoadEventMission(address, schedule, {Process, [&, address](bool isLoaded) {
                                                           answers.Add(Text(address) + (isLoaded ? " yes" : " no"));
                                                       }});
    };
    // This end has already passed. The mission counts below only if the second load replaces it
    // with the later one, and a table taken in twice would count 2.
    load("Missions", Now - 1);
    load("Missions", Now + Day); // the same table with another end
    load("Broken", Now + Day);
    load("None", Now + Day);
    RunUntil([&] { return answers.Count() == 4; });
    // The loads may finish in any order.
    answers.Sort();
    EXPECT_EQ(answers, (List<Text>{"Broken no", "Missions yes", "Missions yes", "None no"}));
    EXPECT_TRUE(Missions->UpdateActiveMission());
    Missions->Count(K::TAPEVENT_CLEAR);
    EXPECT_EQ(Progress(mission), 1);
}

// The title waits for this table.
TEST_F(MissionManagerTest, AnEmptyRowCostsOnlyTheDailyMissions) {
    Add(K::TAPEVENT_CLEAR, {3});
    // The damaged row makes the manager drop the daily table, yet Reload still expects the answer
    // true.
    Table.datas.Put(1, nullptr);
    Reload();
    EXPECT_FALSE(Missions->DailyMissions());
}

TEST_F(MissionManagerTest, RunsCampaignsWithCodes) {
    Reload();
    const auto campaign = New<EventCollaboCodeManifest>();
    campaign->eventid = 7;
    campaign->schedule = New<tavro_App_API::Schedule>();
    campaign->schedule->InvalidAt = (Now + Day) * 1000; // the server's operator may confuse the units
    const auto info = New<EventCollaboCodeManifest::MissionInfo>();
    info->orderid = 2;
    info->kind = static_cast<int32_t>(K::TAPEVENT_CLEAR);
    info->values = {1};
    campaign->missions = {info};
    const auto damaged = New<EventCollaboCodeManifest>(*campaign);
    damaged->eventid = 8;
    damaged->missions = {nullptr};
    // The damaged campaign comes first and must not keep the next one out. Registering both again
    // must not double the counts.
    for (int i = 0; i < 2; ++i) Missions->RegisterCollaboCodeMission({damaged, campaign});
    Missions->Count(K::TAPEVENT_CLEAR);
    // The id is made of the event and the order: (2000 + 7) * 1000 + 2, in group 2007.
    EXPECT_EQ(Progress(2'007'002), 1) << "it counts once";
    // Reaching the goal of 1 isn't enough. The group counts as cleared after the next frame.
    EXPECT_FALSE(Missions->IsGroupCleared(2007));
    Frames();
    EXPECT_TRUE(Missions->IsGroupCleared(2007));
    EXPECT_FALSE(Missions->IsGroupCleared(2008));
}

TEST_F(MissionManagerTest, DescribesMissions) {
    LocalizeManager::SetLanguage("");
    LocalizeManager::LoadWording();
    RunUntil([] { return LocalizeManager::IsLoaded(); });
    // Limit becomes the second value of the mission. For kind 1001 it chooses the verb, a stage
    // type of 9 adds no name in brackets, and kind 999 falls back to a general text. Only the
    // beginnings are compared.
    const struct {
        int32_t Kind, Value, Limit, Stage;
        const char* Text;
    } cases[] = {
        {100, 3, 0, 1, "Play stages (main or master)"},
        {100, 3, 0, 9, "Play stages "},
        {102, 3, 5, 0, "Win with at least 5 moves left"},
        {1001, 3, 22, 0, "Break: "},
        {1001, 3, 29, 0, "Collect: "},
        {1001, 3, 18, 0, "Clear: "},
        {999, 3, 0, 0, "A surprise is waiting"},
    };
    for (const auto& each : cases) {
        MissionDatas::MissionData mission;
        mission.kind = each.Kind;
        mission.values = {each.Value, each.Limit};
        mission.stagetype = each.Stage;
        EXPECT_TRUE(MissionManager::GetDescription(mission).View().starts_with(each.Text))
            << MissionManager::GetDescription(mission).View();
    }
}

} // namespace
