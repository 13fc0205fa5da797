/*
 * Checks which log-in bonuses are begun for a player, given the schedules, the progress in the
 * save and a local server that accepts the activation. The first number in a manifest's args
 * selects the condition, and the second, where there is one, is its goal. Plan() adds a schedule,
 * one of three activation tasks runs to its end, and Has() tells whether the bonus has been
 * entered in the save. The three tasks differ in the conditions they look at.
 */
#include "home/items/LoginBonusActivation.h"

#include "core/DateTimeUtil.h"
#include "core/define/OtherFlag.h"
#include "design/DesignTables.h"
#include "design/events/Schedule.h"
#include "design/puzzle/StageDatas.h"
#include "events/ScheduleManager.h"
#include "save/UserData.h"
#include "save/island/Island.h"
#include "save/player/Player.h"
#include "server/LocalServerTest.h"
#include "server/records/LoginBonusRecords.h"
#include "session/LoginBonusState.h"

namespace {

Data::UserData& Save() { return *Data::UserData::Instance(); }

struct LoginBonusActivationTest : LocalServerTest {
    LoginBonusActivationTest() {
        Server.Add({.Path = "/login/bonuses/activate", .Count = 10, .Body = "{}"});
        // The save must be loaded before the flag, the stage and the island steps are set up, as
        // these build on it.
        Save().Load(true);
        Save().mPlayer->OtherFlag.On(Define::OtherFlag::Id::FirstResourceDownloadedAfterReloaded);
        const auto stage = New<Stage>();
        stage->stageid = Save().mPlayer->mCurrentStageID;
        stage->displayid = 20;
        GetTables().mCurrentCityStageDatas = New<StageDatas>();
        GetTables().mCurrentCityStageDatas->AddStages(stage);
        for (const char* step : {"S0000_18", "S0002_03"}) Save().mIsland->GetInfoPerIsland(0)->KeyList.Add(step);
    }
    // With the default begin of 0 a schedule is already running, and it stays valid for 100 more
    // seconds.
    void Plan(const char* id, const char* manifest, int64_t begin = 0) {
        const auto schedule = New<tavro_App_API::Schedule>();
        schedule->ScheduleID = id;
        schedule->ValidAt = begin;
        schedule->InvalidAt = DateTimeUtil::NowSeconds() + 100;
        schedule->Manifest = manifest;
        ScheduleManager::Instance()->mCurrentSchedule_LoginBonusList.Add(schedule);
    }
    bool Has(int32_t id) const { return Save().mPlayer->LoginBonusIndividualListCheck(id); }
    // The result may be read only after the task has ended, hence the wait.
    LoginBonusActivation::Begun Run(Task<LoginBonusActivation::Begun> task) {
        Await([&] { return !task.IsRunning(); });
        return *task.Result();
    }
};

TEST_F(LoginBonusActivationTest, BeginsWhatThePlayerHasEarned) {
    // The current stage has the display number 20, so a goal of 19 has been won and one of 20 has
    // not. Of the two island steps S0002_03 is in the save and S0002_04 isn't. A condition without
    // its goal, like 105, doesn't count as met.
    const struct {
        const char *Id, *Manifest;
        bool IsDue;
        int64_t Begin = 0;
    } cases[] = {
        {"101", R"({"args":["0"]})", true},
        {"102", R"({"args":["0"]})", false, DateTimeUtil::NowSeconds() + 50},
        {"103", R"({"args":["1","19"]})", true},
        {"104", R"({"args":["1","20"]})", false}, // the player hasn't won this stage yet
        {"105", R"({"args":["1"]})", false},
        {"106", R"({"args":["2","S0002_03"]})", true},
        {"107", R"({"args":["2","S0002_04"]})", false},
        {"108", R"({"args":["3"]})", false}, // follows the bonus for beginners
        {"109", R"({"args":["5","110001"]})", false},
        {"110", "nonsense", false},
        {"x", R"({"args":["0"]})", false},
    };
    // Must come before the run, which reports the unreadable manifest of 110 as an error and still
    // goes on with the others.
    ExpectError("Log-in bonus 110");
    for (const auto& row : cases) Plan(row.Id, row.Manifest, row.Begin);
    Save().mPlayer->LoginBonusIndividualListAdd(999); // a bonus that the server no longer knows
    const auto begun = Run(StartProcessTask(LoginBonusActivation::CheckActivateLoginBonus()));
    EXPECT_TRUE(begun.Any && !begun.Clothes);
    // For "x" the conversion gives 0, so this checks that no bonus 0 was entered.
    for (const auto& row : cases) EXPECT_EQ(Has(std::atoi(row.Id)), row.IsDue) << row.Id;
    EXPECT_FALSE(Has(999));
}

TEST_F(LoginBonusActivationTest, LooksAtTheIslandAloneAfterAStepThere) {
    Plan("106", R"({"args":["2","S0002_03"]})");
    Plan("101", R"({"args":["0"]})");
    // Without this early step nothing begins, even though the step that bonus 106 asks for is
    // there.
    Save().mIsland->GetInfoPerIsland(0)->KeyList.Remove("S0000_18");
    EXPECT_FALSE(Run(StartProcessTask(LoginBonusActivation::ActivateLoginBonus())).Any) << "too early";
    Save().mIsland->GetInfoPerIsland(0)->KeyList.Add("S0000_18");
    EXPECT_TRUE(Run(StartProcessTask(LoginBonusActivation::ActivateLoginBonus())).Any);
    EXPECT_TRUE(Has(106) && !Has(101)) << "this one is for the island's progress";
}

TEST_F(LoginBonusActivationTest, OneFollowsTheDaysForBeginners) {
    Plan("2000", R"({"args":["3"]})");
    const auto activate = [&] {
        const auto task = StartProcessTask(LoginBonusActivation::ActivateSecondForBeginners());
        Await([&] { return !task.IsRunning(); });
        return *task.Result();
    };
    EXPECT_FALSE(activate()) << "they aren't over";
    constexpr int32_t Over = 3;
    // Without a response for beginners nothing follows. The status in it is what lets the second
    // bonus begin.
    GetLoginBonus().mLoginBonusBeginnerResponse = New<tavro_App_API::LoginBonusBeginnerMaster>();
    GetLoginBonus().mLoginBonusBeginnerResponse->Status = Over;
    EXPECT_TRUE(activate());
    // Bonus 2000 is already in the save, so a second one of the same kind must not begin beside
    // it.
    Plan("2001", R"({"args":["3"]})"); // for players who begin later
    EXPECT_FALSE(activate());
    EXPECT_TRUE(Has(2000) && !Has(2001));
}

} // namespace
