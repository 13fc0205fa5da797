#include "analytics/MenuLogs.h"
#include "core/define/ActionLog.h"
#include "core/define/IslandTutorialData.h"
#include "design/events/CompetitionData.h"
#include "events/frame/ScreenEvent.h"
#include "events/ranking/RankingGroup.h"
#include "events/ranking/SPRankingPopup.h"
#include "save/UserData.h"
#include "save/events/EventSpRankingSave.h"
#include "save/player/Player.h"

// Twenty players see who uses the most special pieces.

namespace {

struct Ranking
    : ScreenEvent<&ScheduleManager::mCurrentSchedule_SpRankingData, &ScheduleManager::mCurrentSave_SpRanking> {
    Ranking() : ScreenEvent(Type::SP_RANKING, "SPRanking") {}

    // Whoever was cut off before the invitation gets it the next time.
    Task<bool> Invite() const override {
        using Seen = Data::User::IEventSave::FlagBit;
        const auto save = Reached();
        if (!save || !Running().HasValue()) co_return false;
        RankingGroup group(save);
        if (!co_await group.Match() || save->Has(Seen::WatchedStartPopup)) co_return false;
        save->Set(Seen::WatchedStartPopup);
        Data::UserData::Instance()->SaveEventData();
        CountFirst();
        co_return co_await EventStartPopup::Show(*this);
    }
    Task<Left> Show() const override {
        const auto save = Reached();
        if (!save || !Running().HasValue()) co_return Left::Closed;
        const auto group = New<RankingGroup>(save);
        if (!co_await group->Refresh()) co_return Left::Closed;
        co_return co_await SPRankingPopup::Show(*this, group);
    }

private:
    static void CountFirst() {
        auto& known = Data::UserData::Instance()->mPlayer->IslandTutorialFlag;
        if (known.IsOn(Define::IslandTutorialData::Id::CompetitionRankingOpen)) return;
        known.On(Define::IslandTutorialData::Id::CompetitionRankingOpen);
        Data::UserData::Instance()->SavePlayerData();
        ActionLog::Send_step(
            {.step = Define::ActionLog::STEP::ISLAND_RANKING, .place = Define::ActionLog::TutorialPlace::Island});
    }
};

const Ranking s_Event;

} // namespace
