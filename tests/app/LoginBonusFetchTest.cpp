#include "../server/LocalServerTest.h"
#include "app/title/LoginBonusFetch.h"
#include "core/DateTimeUtil.h"
#include "design/DesignTables.h"
#include "design/island/ReleaseFunctionData.h"
#include "engine/text/Format.h"
#include "save/UserData.h"
#include "save/player/Player.h"
#include "server/records/LoginBonusRecords.h"
#include "session/LoginBonusState.h"

namespace {

struct LoginBonusFetchTest : LocalServerTest {
    LoginBonusState& State = GetLoginBonus();

    LoginBonusFetchTest() {
        Data::UserData::Instance()->Load(true);
        Open(true);
    }
    static Data::User::Player& Player() { return *Data::UserData::Instance()->mPlayer; }
    static void Open(bool isOpen) {
        const auto functions = New<ReleaseFunctionData>();
        functions->functionlist.Add(New<ReleaseFunctionData::FunctionData>(
            ReleaseFunctionData::FunctionData{.id = 13, .param2 = isOpen ? 0 : 1000}));
        functions->Initialize();
        GetTables().ReleaseFunctionMasterData = functions;
    }
    void Fetch(const char* bonuses, bool asksProgress = false) {
        if (asksProgress) Server.Add({.Path = "/beginner/progress", .Body = bonuses});
        Server.Add({.Path = "/individual/list", .Body = R"({"Individual":[{"EventID":"102","TotalLoginDay":5}]})"});
        Server.Add({.Path = "/login/bonuses", .Body = bonuses});
        const Task<> task = StartProcessTask(FetchLoginBonuses());
        Await([&] { return !task.IsRunning(); });
    }
};

TEST_F(LoginBonusFetchTest, NotesWhatTheHomeHasToShow) {
    Fetch(R"({"Daily":{"Day":3,"PrevDay":2},"Comeback":{"Day":1,"InterruptIntervalTime":2},
              "Individual":[{"EventID":"101"},{"EventID":"102","TotalLoginDay":6}]})");
    EXPECT_TRUE(State.mLoginBonusDailyOpenRequest && State.mLoginBonusComebackOpenRequest);
    EXPECT_TRUE(State.mLoginBonusIndividualOpenRequest && State.mLoginBonusReceivedRequest);
    EXPECT_EQ(State.mLoginBonusIndividualOpenList, List({101, 102}));
    EXPECT_EQ(State.mLoginBonusIndivualResponse->Individual[0].TotalLoginDay, 6); // includes today
    EXPECT_NEAR(Player().InterruptIntervalTime, DateTimeUtil::NowSeconds() + 7200, 2);

    State.mLoginBonusFromTitle = false;
    Fetch(R"({"Daily":{"Day":3,"PrevDay":3}})");
    EXPECT_FALSE(State.mLoginBonusDailyOpenRequest || State.mLoginBonusReceivedRequest || State.mLoginBonusFromTitle);

    Open(false);
    Fetch(R"({"Daily":{"Day":4,"PrevDay":3},"Individual":[{"EventID":"101"}]})");
    EXPECT_FALSE(State.mLoginBonusDailyOpenRequest || State.mLoginBonusIndividualOpenRequest);
}

TEST_F(LoginBonusFetchTest, AsksAgainWhenTheBeginnersDaysEnd) {
    constexpr struct {
        int Day, Status;
        bool HasNext, IsAskedAgain;
    } Cases[] = {{7, 4, false, true}, {7, 2, false, true}, {7, 1, false, false},
                 {3, 3, false, true}, {3, 3, true, false}, {0, 4, false, false}};
    for (const auto& [day, status, hasNext, isAskedAgain] : Cases) {
        Player().LoginBonusIndividualListSub({});
        if (hasNext) Player().LoginBonusIndividualListAdd(2000);
        const Text beginner = Format(R"({{"Beginner":{{"TotalLoginDay":{0},"Status":{1}}}}})", day, status);
        Fetch(beginner.Str().c_str(), day == 0);
        EXPECT_EQ(State.mLoginBonusConnectionRequest, isAskedAgain) << day << " " << status << hasNext;
    }
}

} // namespace
