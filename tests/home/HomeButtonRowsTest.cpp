#include "home/HomeButtonRows.h"

#include "design/events/CompetitionData.h"
#include "design/events/EventBingoData.h"
#include "events/BeginEvent.h"
#include "events/ScheduleManager.h"
#include "save/events/EventBingoSave.h"
#include "save/events/EventSpRankingSave.h"
#include "session/ServiceState.h"
#include "ui/PopupTest.h"

#include <algorithm>

namespace {

using S = HomeGame::STATE;
using HomeButtonRows::Look;
using FlagBit = Data::User::IEventSave::FlagBit;

struct HomeButtonRowsTest : PopupTest {
    ScheduleManager& Events = *ScheduleManager::Instance();
    static Look Now(S screen) {
        return std::ranges::find(HomeButtonRows::All(), screen, &HomeButtonRows::Row::Opens)->Now();
    }
};

TEST_F(HomeButtonRowsTest, TellHowLongAnEventRuns) {
    EXPECT_FALSE(Now(S::Bingo).IsThere);
    Events.mCurrentSchedule_Bingo = BeginEvent("Bingo");
    Events.mCurrentSave_Bingo()->Set(FlagBit::WatchedStartPopup);
    EXPECT_FALSE(Now(S::Bingo).IsThere); // its design is on the way
    Events.mCurrentSchedule_BingoData = New<EventBingoData>();
    Events.mCurrentSchedule_BingoData->BaseData->DataId = 7;
    const Look look = Now(S::Bingo);
    EXPECT_TRUE(look.IsThere);
    EXPECT_EQ(look.Design, 7);
    EXPECT_GT(look.Left.Value(), 0);
    GetService().OfflineMode = true;
    EXPECT_FALSE(Now(S::Bingo).IsThere);
}

TEST_F(HomeButtonRowsTest, OfferTheResultOfARankingToThoseWhoPlayed) {
    Events.mCurrentSchedule_SpRanking = BeginEvent("SP_Ranking");
    Events.mCurrentSchedule_SpRankingData = New<CompetitionData>();
    Events.mCurrentSave_SpRanking()->Set(FlagBit::WatchedStartPopup);
    Events.mCurrentSave_SpRanking()->Set(FlagBit::MatchingComplete);
    EXPECT_TRUE(Now(S::ShowEventSpRankingPop).IsThere);
    Events.mCurrentSchedule_SpRanking->InvalidAt = 1; // it has ended
    EXPECT_FALSE(Now(S::ShowEventSpRankingPop).IsThere);
}

} // namespace
