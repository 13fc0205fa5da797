/*
 * Connects the scheduled ranking for special pieces to the common ranking screen. Invite finds a
 * group through StarGroup and announces the event once, while Show fetches the scores before it
 * opens the screen.
 */
#include "core/define/ActionLog.h"
#include "core/define/IslandTutorialData.h"
#include "design/events/CompetitionData.h"
#include "events/frame/FirstSight.h"
#include "events/frame/ScreenEvent.h"
#include "events/ranking/RankingScreen.h"
#include "events/ranking/StarGroup.h"
#include "save/UserData.h"

// Twenty players compete for the most special pieces.

namespace {

struct Ranking
    : ScreenEvent<&ScheduleManager::mCurrentSchedule_SpRankingData, &ScheduleManager::mCurrentSave_SpRanking> {
    Ranking() : ScreenEvent(Type::SP_RANKING, "SPRanking") {}

    // If the invitation was interrupted, the player gets it next time.
    Task<bool> Invite() const override {
        using Seen = Data::User::IEventSave::FlagBit;
        const auto save = Reached();
        // An event that is about to end gets no invitation, since there would be no time left to
        // compete.
        if (!save || !Running().HasValue() || save->GetInvalidRemainTime() < 1) co_return false;
        StarGroup group(save);
        // The matching comes before the check of the flag, so a failed one leaves the popup for
        // the next call.
        if (!co_await group.Match() || save->Has(Seen::WatchedStartPopup)) co_return false;
        // Saved before the popup opens, so that later calls end at the check above.
        save->Set(Seen::WatchedStartPopup);
        Data::UserData::Instance()->SaveEventData();
        FirstSight::Tell(Define::IslandTutorialData::Id::CompetitionRankingOpen,
                         Define::ActionLog::STEP::ISLAND_RANKING);
        co_return co_await EventStartPopup::Show(*this);
    }
    Task<Left> Show() const override {
        const auto save = Reached();
        if (!save || !Running().HasValue()) co_return Left::Closed;
        const auto group = New<StarGroup>(save);
        // The screen reads this number when it fills its crates, so it must be set before.
        group->Podium = Design()->disp3dnum;
        if (!co_await group->Refresh()) co_return Left::Unseen;
        co_return co_await RankingScreen::Show(*this, group);
    }
};

const Ranking s_Event;

} // namespace
