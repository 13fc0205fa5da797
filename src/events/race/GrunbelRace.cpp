#include "assets/AddressableKeyEnum.h"
#include "assets/SoundManager.h"
#include "core/define/ActionLog.h"
#include "core/define/IslandTutorialData.h"
#include "design/events/CompetitionData.h"
#include "events/frame/FirstSight.h"
#include "events/frame/Rivals.h"
#include "events/frame/ScreenEvent.h"
#include "events/race/GrunbelRaceCutinPopup.h"
#include "events/race/GrunbelRacePopup.h"
#include "events/race/RaceDuel.h"
#include "puzzle/results/WinParamter.h"
#include "save/UserData.h"
#include "session/StageContext.h"

// Two cats ride pigs to a goal, and advance when their players use special pieces. After a race the next one follows,
// several per day.

namespace {

struct GrunbelRace
    : ScreenEvent<&ScheduleManager::mCurrentSchedule_GrunbelRaceData, &ScheduleManager::mCurrentSave_GrunbelRace> {
    GrunbelRace() : ScreenEvent(Type::GRUNBEL_RACE, "GrunbelRace") {}

    // If the invitation was interrupted, the player gets it next time.
    Task<bool> Invite() const override {
        using Seen = Data::User::IEventSave::FlagBit;
        const auto save = Reached();
        if (!save || !Running().HasValue() || save->GetInvalidRemainTime() < 1) co_return false;
        const auto duel = New<RaceDuel>(save);
        if (!co_await duel->Match() || save->Has(Seen::WatchedStartPopup)) co_return false;
        save->Set(Seen::WatchedStartPopup);
        Data::UserData::Instance()->SaveEventData();
        FirstSight::Tell(Define::IslandTutorialData::Id::GrunbelRace, Define::ActionLog::STEP::ISLAND_GRUNBEL_RACE);
        SoundManager::Instance()->Play(AddressableKeyEnum::RC_SE_285, {.Priority = 127});
        if (co_await EventStartPopup::Show(*this)) co_return true;
        save->Set(Seen::WatchedStartRace); // the race has begun without the player
        Data::UserData::Instance()->SaveEventData();
        co_return false;
    }
    Task<Left> Show() const override {
        const auto save = Reached();
        if (!save || !Running().HasValue()) co_return Left::Closed;
        const auto duel = New<RaceDuel>(save);
        if (!co_await duel->Refresh()) co_return Left::Unseen;
        co_await Rivals(save->CompetitionRankingMatchingUsersList).FetchClothes();
        co_return co_await GrunbelRacePopup::Show(*this, duel);
    }
    // Announces that the goal was reached, or that the player has overtaken the rival.
    Task<> TellWin(const Shared<WinParamter>& win) const override {
        if (!GetStageContext().PuzzleGrunbelRaceValidStage || !Reached() || !Running().HasValue()) return {};
        const bool isDecided = win->grunbelrace_goal_type > Define::RaceGoalType::Draw;
        const bool isAhead = win->grunbelrace_rank_new < win->grunbelrace_rank_old;
        return isDecided ? ShowGoal() : isAhead ? ShowNewLeader() : Task<>();
    }

private:
    Task<> ShowGoal() const {
        const auto duel = New<RaceDuel>(Reached());
        if (co_await duel->Refresh()) co_await GrunbelRacePopup::Show(*this, duel, true);
    }
    Task<> ShowNewLeader() const { co_await GrunbelRaceCutinPopup::Show(*this, New<RaceDuel>(Reached())); }
};

const GrunbelRace s_Event;

} // namespace
