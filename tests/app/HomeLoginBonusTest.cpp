/*
 * Checks that each login bonus reaches the player exactly once, first in the complete game over
 * many days, then at a home with a slow server, and last in the grant alone, even when it is cut
 * off between file changes. A response is kept in GetLoginBonus(), a flag there says that it is to
 * be received, and LoginBonusGrant::Receive() sends the receipt and fills the save. Presents whose
 * receipt is in doubt are held back until a later response shows whether the server has counted
 * them. Days pass by setting the server's clock ahead.
 */
#include "../server/ServerTest.h"
#include "HomeTest.h"
#include "core/define/OtherFlag.h"
#include "design/events/Schedule.h"
#include "engine/async/WorkerPool.h"
#include "engine/describe/Json.h"
#include "engine/files/WriteCut.h"
#include "engine/frame/Time.h"
#include "engine/objects/Scene.h"
#include "engine/ui/Button.h"
#include "events/ScheduleManager.h"
#include "home/items/LoginBonusGrant.h"
#include "save/island/Island.h"
#include "save/items/Item.h"
#include "save/items/Present.h"
#include "server/Api.h"
#include "server/ApiRequest.h"
#include "server/records/LoginBonusRecords.h"
#include "session/LoginBonusState.h"

namespace {

Data::UserData& Save() { return *Data::UserData::Instance(); }

// Plays the complete game with the local server's bonuses: first those for beginners, then the daily one.
TEST_F(TitleTest, GivesTheBonusesOfEachDayOnce) {
    const auto isAtHome = [] { return HomeGame::IsExist() && !HomeGame::Instance()->IsBusy(); };
    const auto receive = [&] {
        Answer("GetItemPopup", "Panel/Buttons/Close"); // today's card turns over by itself
        Answer("LoginBonusRookiePopup", "Frame/Buttons/Receive");
    };
    const auto setDay = [&](int day) { // days in winter, when a seasonal bonus runs
        constexpr int64_t First = 1'800'014'400;
        // The clock takes an offset from now, so the real time is subtracted. Day 1 is thus
        // exactly 86400 seconds after day 0, whenever the test runs.
        Server.SetClockAhead(First + day * 86400 - std::time(nullptr));
    };
    setDay(0);
    Begin();
    Await(CanPlay);
    KnowIsland();
    Save().mPlayer->SetCurrentStageID(1001014);
    GetLoginBonus().mLoginBonusConnectionRequest = true; // new players get no bonus, so the game hasn't asked for it
    Press("DefaultCanvas/TitleScreen/Play");
    Download();
    receive();
    Await(isAtHome);
    EXPECT_EQ(Save().mItem->Jewel(), 20);
    Frames(60);
    Press("HomeGame/Frame/Header/Left/IslandUI_LoginBonusBeginner1/Button"); // shows tomorrow's bonus
    Answer("LoginBonusRookiePopup", "Frame/Buttons/Receive");
    Await(isAtHome);
    // Asks for the bonuses again on the same day. The flag must go off, and the 20 jewels must not
    // become 40.
    GetLoginBonus().mLoginBonusConnectionRequest = true;
    HomeGame::Instance()->ChangeState(HomeGame::STATE::GetLoginBonusApiRequest);
    // The new state needs a moment to begin. Without these frames, the wait could end at the home
    // that was idle before.
    Frames(2);
    Await(isAtHome);
    EXPECT_FALSE(GetLoginBonus().mLoginBonusConnectionRequest);
    EXPECT_EQ(Save().mItem->Jewel(), 20);

    setDay(1);
    Restart();
    Begin();
    Await(CanPlay);
    const int32_t acorns = Save().mItem->Acorn();
    Press("DefaultCanvas/TitleScreen/Play");
    receive();
    Answer("LoginBonusPeriodLimitedPopup", "Frame/Receive"); // begins on the second day
    Await(isAtHome);
    EXPECT_EQ(Save().mItem->Jewel(), 20 + 5);
    EXPECT_EQ(Save().mItem->Acorn(), acorns + 50);

    int32_t day = 1;
    // The day is raised before it is compared. From day 1, comeUntil(5) sends receipts for days 2,
    // 3 and 4 and starts the game on day 5. The presents of the days in between never reach the
    // save, because the game itself didn't ask for them.
    const auto comeUntil = [&](int end) { // logs in directly on the server, day by day
        while (++day < end) {
            setDay(day);
            const auto heard = StartProcessTask(tavro_App_API::ApiRequest::PutLoginBonusesACK.Ask(
                {.EventIDs = {"4001"}, .IndividualEventIDs = {"2000"}}));
            Await([&] { return !heard.IsRunning(); });
        }
        setDay(day);
        Restart();
        Begin();
        Await(CanPlay);
    };
    comeUntil(5); // a longer break would bring the comeback bonus
    // Day 5 was started but not played. With the day back at 4, the next call sends receipts for
    // days 5 to 8 and starts on day 9.
    --day;        // receive the presents of the last day as well
    comeUntil(9);
    Press("DefaultCanvas/TitleScreen/Play");
    Answer("LoginBonusPeriodLimitedPopup", "Frame/Receive");
    Answer("LoginBonusDailyPopup", "Frame/Buttons/Receive");
    Await(isAtHome);
    EXPECT_EQ(Save().mItem->Jewel(), 25 + 5);

    // A player returns after a long break and is welcomed back. A bonus for experienced players begins, too, and
    // doesn't wait for those who come rarely.
    Save().mPlayer->SetCurrentStageID(1001030);
    Save().mPlayer->OtherFlag.On(Define::OtherFlag::Id::FirstResourceDownloadedAfterReloaded);
    Save().mIsland->GetInfoPerIsland(0)->KeyList.Add("S0000_18");
    Save().SaveAll();
    day += 20;
    // An end of 0 skips the loop, so no receipts are sent during the break: the day goes from 9 to
    // 29 and then to 30, where the game starts.
    comeUntil(0);
    Press("DefaultCanvas/TitleScreen/Play");
    for (int bonus = 0; bonus < 2; ++bonus) Answer("GetItemPopup", "Panel/Buttons/Close");
    Answer("IndividualUserLoginBonusPopup", "Frame/Buttons/Receive");
    Answer("LoginBonusDailyPopup", "Frame/Buttons/Receive");
    // This is a lower bound, since other bonuses of the day may add jewels.
    EXPECT_GE(Save().mItem->Jewel(), 30 + 50);
    // The end is 33 here, so days 31 and 32 are received directly and the game starts on day 33.
    comeUntil(day + 3);
    Press("DefaultCanvas/TitleScreen/Play");
    Answer("GetItemPopup", "Panel/Buttons/Close");
    Answer("IndividualUserLoginBonusPopup", "Frame/Buttons/Receive");
    Answer("LoginBonusDailyPopup", "Frame/Buttons/Receive");
}

struct HomeLoginBonusTest : HomeTest {};

// On the last day for beginners, the home requests the bonuses again. If the server responds before it has the receipt,
// it offers the same presents once more.
TEST_F(HomeLoginBonusTest, GivesEachOnceHoweverSlowTheServerIs) {
    const auto setDay = [&](int day) {
        constexpr int64_t First = 1'800'014'400;
        Server.SetClockAhead(First + day * 86400 - std::time(nullptr));
    };
    setDay(0);
    ComeHome(1001014);
    Save().SaveAll(true);
    // Six days are received directly on the server, so that the start on day 6 is the seventh
    // log-in.
    for (int day = 0; day < 6; ++day) {
        setDay(day);
        const auto heard = StartProcessTask(tavro_App_API::ApiRequest::PutLoginBonusesACK.Ask({}));
        Await([&] { return !heard.IsRunning(); });
    }
    setDay(6);
    Restart();
    Begin();
    Await(CanPlay);
    const auto answer = GetLoginBonus().mLoginBonusResponse;
    ASSERT_EQ(answer->Beginner->TotalLoginDay, 7);
    int32_t gift = 0;
    // Adds up the jewels, item 2, that the response holds for the given day. The records also
    // contain other days, which must not count.
    const auto count = [&](const auto& records, int32_t day) {
        for (const auto& record : records)
            for (const auto& item : record.ItemSet) gift += record.Day == day && item.ItemID == 2 ? item.ItemNum : 0;
    };
    count(answer->Beginner->BeginnerRecords, 7);
    for (const auto& season : answer->PeriodLimited) count(season.PeriodLimitedRecords, season.TotalLoginDay);
    // A gift of 0 would let the comparison at the end pass without testing anything.
    EXPECT_GE(gift, 100);

    const int32_t before = Save().mItem->Jewel();
    // The request from the home gets a copy of the response that the game already has, so the same
    // presents are offered twice.
    Server.Add({.Path = "/login/bonuses", .Body = Json::Write(*answer), .Delay = 1});
    Press("DefaultCanvas/TitleScreen/Play");
    Await([] { return HomeGame::IsExist() && HomeGame::Instance()->State() != HomeGame::STATE::Init; });
    GoBackHome();
    // Gives the delayed response time to arrive, so that its dialogs, if there are any, are closed
    // by the second return.
    Frames(200);
    GoBackHome();
    EXPECT_EQ(Save().mItem->Jewel(), before + gift);
    // Six receipts were sent directly and one by the game. An eighth would mean that the repeated
    // offer was received as well.
    EXPECT_EQ(Heard("/login/bonuses/ack"), 7);
}

// Another bonus begins on this day, but the server doesn't respond to its activation.
TEST_F(HomeLoginBonusTest, ComeWithoutThoseThatCantBegin) {
    ComeHome(1001030);
    Save().mPlayer->OtherFlag.On(Define::OtherFlag::Id::FirstResourceDownloadedAfterReloaded);
    Save().mIsland->GetInfoPerIsland(0)->KeyList.Add("S0000_18");
    Save().SaveAll(true);
    Restart();
    Begin();
    Await(CanPlay);
    ASSERT_TRUE(GetLoginBonus().mLoginBonusReceivedRequest);
    Server.Add({.Path = "/login/bonuses/activate", .Count = 10, .Delay = 2});
    Press("DefaultCanvas/TitleScreen/Play");
    Await([] { return HomeGame::IsExist() && HomeGame::Instance()->State() != HomeGame::STATE::Init; });
    const double start = Time::RealSeconds();
    Await([] { return IsFront("LoginBonusRookiePopup"); });
    // Waiting for ten activations of two seconds each would take 20 seconds, so the home must have
    // given up earlier.
    EXPECT_LT(Time::RealSeconds() - start, 18);
}

TEST_F(HomeLoginBonusTest, ThePlayerGoesThroughHisBonusesFromTheMenu) {
    using Schedule = tavro_App_API::Schedule;
    constexpr int32_t WithBonuses = 1001014;
    ComeHome(WithBonuses);
    const auto held = New<tavro_App_API::GetIndividualListResponse>();
    // One of two days has been received. The schedule below has the same ID, which ties the held
    // bonus to a running event.
    held->Individual.Add({.EventID = "3200", .IndividualRecords = {{.Day = 1}, {.Day = 2}}, .TotalLoginDay = 1});
    GetLoginBonus().mLoginBonusIndivualResponse = held;
    auto& schedules = ScheduleManager::Instance()->mCurrentSchedule_LoginBonusList;
    schedules = {New<Schedule>(Schedule{.Manifest = "{}", .ScheduleID = "3200"})};
    const auto choose = [&](int item) {
        Await([] { return IsFront("LoginBonusListPopup"); });
        Frames(15);
        // The rows are chosen by their position and clicked directly: 0 is the daily bonus, 1 the
        // individual one.
        Scenes::Find("Contents")->GetTransform()->Child(item)->GetComponent<Button>()->OnClick();
    };

    Press("HomeGame/Frame/Header/Right/OptionMenuPopup/Button");
    Answer("OptionMenuPopup", "Frame/Panel/Pages/DailyLoginBonus");
    choose(0);
    Await([] { return IsFront("LoginBonusDailyPopup"); });
    EXPECT_TRUE(FindObject("LoginBonusDailyPopup/Frame/Later")->IsActiveInHierarchy()) << "a beginner has others";
    Answer("LoginBonusDailyPopup", "Frame/Buttons/Receive");
    choose(1);
    Answer("IndividualUserLoginBonusPopup", "Frame/Buttons/Receive");
    Await([] { return IsFront("LoginBonusListPopup"); });
    schedules.Clear(); // the server ends the bonus
    // The open list still has the row of the ended bonus. Choosing it brings a message, and then
    // the menu instead of the bonus.
    choose(1);
    Answer("CommonPopupMini", "Panel/Buttons/OK");
    Await([] { return IsFront("OptionMenuPopup"); });
}

// Tests that the presents in a response are given exactly once, whatever fails on the way.
using namespace tavro_App_API;
struct LoginBonusGrantTest : LocalServerTest {
    LoginBonusGrantTest() { Save().Load(true); }
    // Puts the response where the game keeps it, as if it had just arrived, and waits until the
    // grant has finished.
    void Receive(const char* answer) {
        GetLoginBonus().mLoginBonusResponse = New<LoginBonusResponse>(Json::Read<LoginBonusResponse>(answer));
        GetLoginBonus().mLoginBonusReceivedRequest = true;
        const auto task = StartProcessTask(LoginBonusGrant::Receive());
        Await([&] { return !task.IsRunning(); });
    }
    // Handles a response whose receipt isn't sent, because another one is still being sent.
    void Miss(const char* answer) {
        Server.Add({.Path = Path, .Body = "{}", .Delay = 0.05f});
        // The callback writes to this local variable, so the function must not return before the
        // first receipt has ended. The wait also frees the way for the next receipt.
        bool hasEnded = false;
        ApiRequest::PutLoginBonusesACK({}, {Process, [&] { hasEnded = true; }});
        Receive(answer);
        Await([&] { return hasEnded; });
    }
    static int32_t Jewels() { return Save().mItem->Jewel(); }

    // PrevDay tells what the server has counted. In First it is 0, so day 1 is still open. In
    // Second it is 1, so the receipt for day 1 has arrived and day 2 is new. In Received it equals
    // Day, so there is nothing new.
    static constexpr const char *Path = "/login/bonuses/ack",
                                *First = R"({"Daily":{"Day":1,"PrevDay":0,"DailyItemList":[
                                    {"Day":1,"ItemList":[{"ItemID":2,"ItemNum":5}]}]}})",
                                *Second = R"({"Daily":{"Day":2,"PrevDay":1,"DailyItemList":[
                                    {"Day":2,"ItemList":[{"ItemID":2,"ItemNum":7}]}]}})",
                                *Received = R"({"Daily":{"Day":1,"PrevDay":1}})";
};

TEST_F(LoginBonusGrantTest, EachOneComesExactlyOnce) {
    const struct {
        const char* Name;
        bool HasHeard; // the server has received the receipt, but the game doesn't know
        bool IsKilled;
        const char* Then;
        int32_t Jewels;
    } cases[] = {
        {"refused", false, false, First, 5},
        {"refused, and the game ended", false, true, First, 5},
        {"answer lost", true, false, Received, 5},
        {"answer lost, and the game ended", true, true, Received, 5},
        {"answer lost until the next day", true, true, Second, 5 + 7},
    };
    for (const auto& row : cases) {
        Save().Load(true);
        const int32_t before = Jewels();
        Miss(First);
        // Nothing is given while it is unknown whether the server has the receipt. Otherwise the
        // same presents could come again with the next response.
        EXPECT_EQ(Jewels(), before) << row.Name;
        EXPECT_FALSE(LoginBonusGrant::IsDue()) << row.Name << ": the player can't wait for it at home";
        if (row.IsKilled) {
            Restart();
            // Reads back what the ended game had saved, so the held presents must have been
            // written by then.
            Save().Load(false);
        }
        // The first round settles the held presents, and the second must add nothing. In the last
        // case, Second proves the receipt of the 5 and brings 7 more, so both rounds end at 12.
        for (int times = 0; times < 2; ++times) {
            Server.Add({.Path = Path, .Body = "{}"});
            Receive(times == 0 ? row.Then : Received);
            EXPECT_EQ(Jewels(), before + row.Jewels) << row.Name << times;
        }
    }
}

// The server pauses individual bonuses on some days, for example when it welcomes a player back. Its list of received
// presents then tells whether it has the last receipt.
TEST_F(LoginBonusGrantTest, ComesOnceAlsoWhenTheServerHoldsACampaignBack) {
    constexpr const char* Due = R"({"Individual":[{"EventID":"2100","TotalLoginDay":2,"IndividualRecords":[
                                    {"Day":2,"ItemSet":[{"ItemID":2,"ItemNum":50}]}]}]})";
    for (const bool hasHeard : {false, true}) {
        Save().Load(true);
        const int32_t before = Jewels();
        Miss(Due);
        EXPECT_EQ(Jewels(), before);
        const auto counted = New<GetIndividualListResponse>();
        // The held present is for day 2. If the server has counted 2 days, it has the receipt;
        // with 1 day, it will offer the present again.
        counted->Individual.Add({.EventID = "2100", .TotalLoginDay = hasHeard ? 2 : 1});
        GetLoginBonus().mLoginBonusIndivualResponse = counted;
        Server.Add({.Path = Path, .Body = "{}"});
        Receive(R"({"Comeback":{"Day":1}})");
        // This response has no individual part, so only the list can decide. The 50 jewels come
        // now if they were counted, and otherwise with the repeated offer below.
        EXPECT_EQ(Jewels(), before + (hasHeard ? 50 : 0));
        Server.Add({.Path = Path, .Body = "{}"});
        Receive(hasHeard ? Received : Due);
        EXPECT_EQ(Jewels(), before + 50) << hasHeard;
    }
}

// Repeats the first day of a new player, and interrupts the game at each change of a file.
struct LoginBonusKillTest : ServerTest {
    static void Visit(LoginBonusKillTest& test) {
        const auto bonuses = test.Ask<LoginBonusResponse>(AppServer::API::GetLoginBonuses);
        GetLoginBonus().mLoginBonusResponse = bonuses;
        GetLoginBonus().mLoginBonusReceivedRequest = bonuses->Beginner->TotalLoginDay > 0;
        const auto task = StartProcessTask(LoginBonusGrant::Receive());
        // An interrupted grant might not finish, so the wait is limited to 300 rounds. The short
        // sleep gives the other threads time to work.
        for (int i = 0; i < 300 && task.IsRunning(); ++i) {
            test.Frames();
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
    }
};

TEST_F(LoginBonusKillTest, EachOneComesOnceWhereverTheGameEnds) {
    constexpr int32_t Gift = 20;
    bool isWhole = false;
    // The first round allows no change of a file, and each further round one more, until a visit
    // gets through without reaching the limit. Each round uses its own device, so that the server
    // sees a new player.
    for (int32_t changes = 0; !isWhole; ++changes) {
        const Text device = "cat" + ToText(changes);
        Save().Load(true);
        Save().SaveAll();
        const int32_t before = Save().mItem->Jewel();
        LogIn(device.Str().c_str());
        // Writes that are still waiting must finish first, or they would count towards the limit.
        FinishWorkers();
        {
            const WriteCut cut(changes);
            Visit(*this);
            // The workers must finish while the limit still holds, so that their writes are cut
            // off too. Only then is it known whether the visit was complete.
            FinishWorkers();
            isWhole = !WriteCut::WasReached();
        }
        // The first visit after the interruption has to complete the gift of 20, and the second
        // must not give it again.
        for (int visits = 0; visits < 2; ++visits) {
            Restart();
            Save().Load(false);
            LogIn(device.Str().c_str());
            Visit(*this);
            EXPECT_EQ(Save().mItem->Jewel(), before + Gift) << "cut off after " << changes << " changes";
        }
        // Without this, a failure that keeps the limit from being passed could repeat endlessly.
        if (HasFailure()) break;
    }
    ExpectError("Interrupted system call");
}

// Items with a time limit go into the present box, so that the player can choose when their time begins.
TEST_F(LoginBonusGrantTest, PutsWhatEndsIntoTheBox) {
    Server.Add({.Path = Path, .Body = "{}"});
    // The amounts show by their sum which items were given. Only day 2 counts, so the 100 of day 1
    // stay out, and 1 + 2 + 4 = 7 means that the first three items came but not the fourth.
    Receive(R"({"Comeback":{"Day":1,"ItemSet":[{"ItemID":101,"ItemNum":1},{"ItemID":10003,"ItemNum":2}]},
                "Beginner":{"TotalLoginDay":2,"BeginnerRecords":[{"Day":1,"ItemSet":[{"ItemID":2,"ItemNum":100}]},
                    {"Day":2,"ItemSet":[{"ItemID":2,"ItemNum":1},{"ItemID":2,"ItemNum":2},{"ItemID":2,"ItemNum":4},
                                        {"ItemID":2,"ItemNum":8}]}]}})");
    ASSERT_EQ(Save().mPresent->PresentDataList.Count(), 1);
    EXPECT_EQ(Save().mPresent->PresentDataList[0]->ItemList[0].ItemID, 101);
    // This item goes straight to the player's items, though it came in the same set as the one in
    // the box.
    EXPECT_EQ(Save().mItem->GetItemNum(10003), 2);
    EXPECT_EQ(Jewels(), 7);
}

} // namespace
