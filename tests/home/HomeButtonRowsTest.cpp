/*
 * Checks when a button of the home screen is there and what it shows for an event. Each test fills
 * the schedule manager, the event's design and its save by hand, then asks the row that opens a
 * given screen for its current look. The look is computed anew on each call, so a test changes one
 * condition at a time and asks again.
 */
#include "home/HomeButtonRows.h"

#include "core/define/OtherFlag.h"
#include "design/events/CompetitionData.h"
#include "design/events/EventBingoData.h"
#include "design/events/EventLogTrialData.h"
#include "design/events/EventSearchEventData.h"
#include "events/BeginEvent.h"
#include "events/ScheduleManager.h"
#include "save/UserData.h"
#include "save/events/EventBingoSave.h"
#include "save/events/EventLogTrialSave.h"
#include "save/events/EventSearchEventSave.h"
#include "save/events/EventSpRankingSave.h"
#include "save/items/Item.h"
#include "save/player/Player.h"
#include "session/ServiceState.h"
#include "ui/PopupTest.h"

#include <algorithm>

namespace {

using S = HomeGame::STATE;
using HomeButtonRows::Look;
using FlagBit = Data::User::IEventSave::FlagBit;

struct HomeButtonRowsTest : PopupTest {
    // The manager is shared with the code under test, so what a test assigns here is what the rows
    // read.
    ScheduleManager& Events = *ScheduleManager::Instance();
    static Look Now(S screen) {
        // Rows are found by the state they open. The result is used without a check for the end,
        // so the screen must have a row.
        return std::ranges::find(HomeButtonRows::All(), screen, &HomeButtonRows::Row::Opens)->Now();
    }
};

TEST_F(HomeButtonRowsTest, TellHowLongAnEventRuns) {
    EXPECT_FALSE(Now(S::Bingo).IsThere);
    Events.mCurrentSchedule_Bingo = BeginEvent("Bingo");
    // The flag is set in all of these tests, so that a start popup not yet watched can't be the
    // reason for a missing button.
    Events.mCurrentSave_Bingo()->Set(FlagBit::WatchedStartPopup);
    EXPECT_FALSE(Now(S::Bingo).IsThere); // the event's design isn't loaded yet
    Events.mCurrentSchedule_BingoData = New<EventBingoData>();
    Events.mCurrentSchedule_BingoData->BaseData->DataId = 7;
    const Look look = Now(S::Bingo);
    EXPECT_TRUE(look.IsThere);
    EXPECT_EQ(look.Design, 7);
    EXPECT_GT(look.Left.Value(), 0);
    // Event, design and save are unchanged, so being offline alone hides the button.
    GetService().OfflineMode = true;
    EXPECT_FALSE(Now(S::Bingo).IsThere);
}

TEST_F(HomeButtonRowsTest, TellWhenTheCatsCanJump) {
    Events.mCurrentSchedule_LogTrial = BeginEvent("LogTrial");
    Events.mCurrentSchedule_LogTrialData = New<EventLogTrialData>();
    Events.mCurrentSchedule_LogTrialData->BaseData = New<EventLogTrialData::EventBaseData>();
    Events.mCurrentSave_LogTrial()->Set(FlagBit::WatchedStartPopup);
    Data::UserData::Instance()->mPlayer->OtherFlag.On(Define::OtherFlag::Id::UnlockLogTrial);
    // Without a jump the button stays there and only loses its notice.
    for (const int32_t jumps : {0, 2}) {
        Data::UserData::Instance()->mItem->SetLogTrialPoint(jumps);
        const Look look = Now(S::ShowDialogLogTrialPopup);
        EXPECT_TRUE(look.IsThere);
        EXPECT_EQ(look.HasNotice, jumps > 0);
    }
}

TEST_F(HomeButtonRowsTest, CallWhoHasEnoughToDigAndHasHardlyBegun) {
    constexpr int32_t Enough = 5, Few = 10;
    Events.mCurrentSchedule_SearchEvent = BeginEvent("SearchEvent");
    Events.mCurrentSchedule_SearchEventData = New<EventSearchEventData>();
    // Creates the base data and keeps a reference to it, which is valid as long as the event's
    // design holds that object.
    auto& base = *(Events.mCurrentSchedule_SearchEventData->BaseData = New<EventSearchEventData::BaseDataModel>());
    base.BallonTriggerItemOwnedCount = Enough;
    base.BallonTriggerItemUsageCount = Few;
    const auto save = Events.mCurrentSave_SearchEvent();
    save->Set(FlagBit::WatchedStartPopup);
    const struct {
        int32_t Owned, Used;
        bool Calls;
    } cases[] = {{Enough - 1, 0, false}, {Enough, 0, true}, {Enough, Few, true}, {Enough, Few + 1, false}};
    for (const auto& [owned, used, calls] : cases) {
        Data::UserData::Instance()->mItem->SetSearchEventFreePickaxe(owned);
        save->TotalUsePickaxeCount = used;
        EXPECT_EQ(Now(S::SearchEvent).Plenty > 0, calls) << owned << ", used " << used;
    }
    // The last case ended with 11 used, which doesn't call anyway. Going back to values that do
    // call makes the end of the event the only reason for the 0 below.
    Data::UserData::Instance()->mItem->SetSearchEventFreePickaxe(Enough);
    save->TotalUsePickaxeCount = 0;
    Events.mCurrentSchedule_SearchEvent->InvalidAt = 1; // the event is over
    EXPECT_EQ(Now(S::SearchEvent).Plenty, 0);
}

TEST_F(HomeButtonRowsTest, OfferTheResultOfARankingToThoseWhoPlayed) {
    Events.mCurrentSchedule_SpRanking = BeginEvent("SP_Ranking");
    Events.mCurrentSchedule_SpRankingData = New<CompetitionData>();
    Events.mCurrentSave_SpRanking()->Set(FlagBit::WatchedStartPopup);
    // The button is checked with the matching complete, and even then it goes once the event is
    // over.
    Events.mCurrentSave_SpRanking()->Set(FlagBit::MatchingComplete);
    EXPECT_TRUE(Now(S::ShowEventSpRankingPop).IsThere);
    Events.mCurrentSchedule_SpRanking->InvalidAt = 1; // the event is over
    EXPECT_FALSE(Now(S::ShowEventSpRankingPop).IsThere);
}

} // namespace
