/*
 * Checks which reminders are scheduled when the player leaves the game, and that they are
 * withdrawn on return. A test prepares the save or the login bonus state, sends the game away with
 * Go or a request to quit, and compares the schedule. Time is fixed at Now, so the expected
 * seconds are exact.
 */
#include "../ui/PopupTest.h"
#include "core/DateTimeUtil.h"
#include "design/DesignTables.h"
#include "design/island/IslandTapEventData.h"
#include "engine/frame/FrameLoop.h"
#include "engine/platform/Notifications.h"
#include "engine/platform/Permissions.h"
#include "engine/text/Format.h"
#include "platform/NotificationManager.h"
#include "save/UserData.h"
#include "save/island/Island.h"
#include "save/items/Item.h"
#include "server/records/LoginBonusRecords.h"
#include "session/LoginBonusState.h"

namespace {

struct RemindersTest : PopupTest {
    RemindersTest() {
        DateTimeUtil::SetServerTime(Now);
        // The first call creates the manager, which has to exist before the requests for focus,
        // pause or quit are made.
        NotificationManager::Instance();
        Frames();
    }
    // The requests take effect in the frame that follows, so reminders can be read right after
    // this returns.
    void Go(bool away = true) {
        FrameLoop::RequestFocus(!away);
        FrameLoop::RequestPause(away);
        Frames();
    }
    // Returns all reminders as "id:seconds".
    static Text Reminders() {
        Text all = "";
        // Each entry ends with a space, the last one too, so expected texts need it as well.
        for (const Reminder& each : Notifications::Get().Scheduled())
            all += ToText(each.Id) + ":" + ToText(each.Seconds) + " ";
        return all;
    }

    static constexpr int64_t Now = 1956528000;
    Data::UserData& Save = *Data::UserData::Instance();
};

TEST_F(RemindersTest, TellWhenTheHeartsAreFullWhileTheGameIsAway) {
    Save.mItem->SubLifeCount(1);
    Go();
    // One missing heart takes 1800 seconds to come back.
    EXPECT_EQ(Reminders(), "1000:1800 ");
    Go(false);
    EXPECT_EQ(Reminders(), "");
    // The heart is still missing, so only the withdrawn permission can keep the reminder away.
    Permissions::Get().Notifies = false;
    FrameLoop::RequestQuit();
    Frames();
    EXPECT_EQ(Reminders(), "");
}

TEST_F(RemindersTest, LeaveWhoeverHasDeletedTheGameInPeace) {
    Save.mItem->SubLifeCount(1);
    // A heart is missing here too, but a deleted save must not leave a reminder behind.
    Save.mIsDeleted = true;
    FrameLoop::RequestQuit();
    Frames();
    EXPECT_EQ(Reminders(), "");
}

TEST_F(RemindersTest, TellOneEventOfTheIslandForEachSpan) {
    // Both times are relative to Now. Events 1 and 2 fall within 86400 seconds, and only 2 is
    // told, which was tapped longer ago and is due later. Event 3, one second further, belongs to
    // the next span. Event 4 is too far off and 5 is already past.
    constexpr struct {
        int32_t Id;
        int64_t Tapped, Next;
    } Events[] = {
        {1, -100, 600}, {2, -200, 86400}, {3, -1, 86401}, {4, -1, 604801}, {5, -900, -1}, {6, -5000, 700},
    };
    const auto table = New<IslandTapEventData>();
    for (const auto& [id, tapped, next] : Events) {
        const Data::User::Island::TapEventData event{.Id = id, .TapTime = Now + tapped, .NextTapTime = Now + next};
        Save.mIsland->SetTapEvent(New<Data::User::Island::TapEventData>(event));
        // It is in the save by now, so the manager meets an event that the table doesn't know.
        if (id == 6) continue; // there are no reminders for this one
        IslandTapEventData::TapEventInfo info;
        info.id = id;
        info.localnotice = 1;
        info.localtextkey = "COMMON_NOTIFICATION_FULLLIFE_BODY";
        table->TapEventInfoDic.Put(id, New<IslandTapEventData::TapEventInfo>(info));
    }
    GetTables().IslandTapEventMasterData = table;
    Go();
    EXPECT_EQ(Reminders(), "7002:86400 7003:86401 ");
}

TEST_F(RemindersTest, TellOfTheNextLogInBonus) {
    using namespace tavro_App_API;
    // Status 2 is judged by Day, which ends at the seventh record, and status 3 by SecondDay. On
    // day 7 the beginner's bonus announces new gifts only once it has been confirmed. An empty
    // title means no reminder.
    struct {
        int32_t Status, Day, SecondDay;
        bool HasConfirmed;
        const char* Title;
    } Cases[] = {
        {2, 2, 0, false, "A big gift is waiting"}, // the second group gets the sixth text on the second day
        {2, 7, 0, false, ""},
        {2, 7, 0, true, "New gifts from today!"},
        {3, 7, 3, false, "A little something for today"},
        {3, 7, 7, true, ""},
    };
    LoginBonusState& state = GetLoginBonus();
    state.mLoginBonusResponse = New<LoginBonusResponse>();
    state.mLoginBonusIndivualResponse = New<GetIndividualListResponse>();
    for (const auto& [status, day, secondDay, hasConfirmed, title] : Cases) {
        LoginBonusBeginnerMaster progress{.ABTestDivision = 2, .Status = status, .TotalLoginDay = day};
        for (int i = 0; i < 7; ++i) progress.BeginnerRecords.Add({});
        // Both responses share one object, so they can't disagree about the progress.
        state.mLoginBonusBeginnerResponse = state.mLoginBonusResponse->Beginner =
            New<LoginBonusBeginnerMaster>(progress);
        state.mLoginBonusIndivualResponse->Individual = {{.EventID = "2000", .TotalLoginDay = secondDay}};
        state.mLoginBonusResponse->Individual = state.mLoginBonusIndivualResponse->Individual;
        state.isLoginBonusBeginnerACK = state.isLoginBonusIndivualACK = hasConfirmed;
        Go();
        const List<Reminder>& reminders = Notifications::Get().Scheduled();
        EXPECT_EQ(reminders.IsEmpty() ? "" : reminders[0].Title, title) << status << ' ' << day;
        // Coming back clears the schedule, so a case can't see the reminder of the one before.
        Go(false);
    }
}

TEST_F(RemindersTest, TheTokenOfPushMessagesLasts) {
    EXPECT_EQ(NotificationManager::NotificationToken(), "");
    Notifications::Get().OnToken("abc");
    // The token must outlast the restart, so keeping it in memory alone would not do.
    Restart();
    EXPECT_EQ(NotificationManager::NotificationToken(), "abc");
}

} // namespace
