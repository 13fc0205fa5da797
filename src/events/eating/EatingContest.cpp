/*
 * Connects the eating contest to the event framework, which asks it for an invitation, a screen, a
 * reminder and a reaction to a win. Invite forms the teams and introduces them, and flags in the
 * save tell it which steps to skip when it runs again. Show refreshes the teams before it opens
 * the screen. The save is fetched anew by each entry point, and most of them give up if it or the
 * running contest is missing.
 */
#include "core/define/ActionLog.h"
#include "core/define/IslandTutorialData.h"
#include "design/events/CompetitionData.h"
#include "events/eating/EatingBoost.h"
#include "events/eating/EatingContestCutinPopup.h"
#include "events/eating/EatingContestFriendListPopup.h"
#include "events/eating/EatingContestFriendSelectedPopup.h"
#include "events/eating/EatingContestHelpBoostPopup.h"
#include "events/eating/EatingContestPopup.h"
#include "events/eating/EatingTeams.h"
#include "events/frame/FirstSight.h"
#include "events/frame/Rivals.h"
#include "events/frame/ScreenEvent.h"
#include "puzzle/results/WinParamter.h"
#include "save/UserData.h"
#include "save/events/EventEatingContestSave.h"
#include "server/ApiRequest.h"
#include "server/records/FriendRecords.h"
#include "session/ServiceState.h"
#include "session/StageContext.h"

// Two cats eat against two others. Each orange piece that the player clears is a bite.

namespace {

using Seen = Data::User::IEventSave::FlagBit;

struct EatingContest
    : ScreenEvent<&ScheduleManager::mCurrentSchedule_EatingContestData, &ScheduleManager::mCurrentSave_EatingContest> {
    EatingContest() : ScreenEvent(Type::EATING_CONTEST, "EatingContest") {}

    // If the invitation was interrupted, it continues at the same point.
    Task<bool> Invite() const override {
        const auto save = Reached();
        if (!save || !Running().HasValue() || GetService().OfflineMode) co_return false;
        const EatingTeams teams(save);
        // Stays false if the teams were found in an earlier invitation, so the partner is then
        // introduced even if the player chose them.
        bool isChosen = false;
        if (!save->Has(Seen::MatchingComplete) && !co_await FindTeams(*this, save, isChosen)) co_return false;
        if (!save->Has(Seen::MatchingDataSet)) {
            co_await teams.Introduce();
            // The partner is at index 1. A player who has just chosen a friend needs no
            // introduction.
            if (!isChosen && save->EatingContestUsers.Count() > 1)
                co_await EatingContestFriendSelectedPopup::Show(save->EatingContestUsers[1]);
        }
        save->Set(Seen::WatchedStartPopup);
        Data::UserData::Instance()->SaveEventData();
        co_return true;
    }
    Task<Left> Show() const override {
        const auto save = Reached();
        if (!save || !Running().HasValue()) co_return Left::Closed;
        const auto teams = New<EatingTeams>(save);
        // The screen hasn't opened if the refresh fails, so this is reported differently from a
        // missing contest.
        if (!co_await teams->Refresh()) co_return Left::Unseen;
        co_await Rivals(save->EatingContestUsers).FetchClothes();
        co_return co_await EatingContestPopup::Show(*this, teams);
    }
    // Without the server, stages don't count and the boost would be wasted.
    bool HasReminder() const override {
        return Running().HasValue() && !GetService().OfflineMode && EatingBoost(Reached()).IsReady();
    }
    // Offer starts the boost itself, and does nothing without a save or while a boost is running.
    Task<> Remind() const override { return EatingContestHelpBoostPopup::Offer(Reached()); }
    Task<> TellWin(const Shared<WinParamter>& win) const override {
        const auto save = Reached();
        // Without the server's response, only the old scores are known.
        if (!save || !Running().HasValue() || !GetStageContext().PostEationgContestPuzzleFinishResponse) return {};
        const auto [own, rivals] = save->GetTeamScore();
        // True only if this win changed the order. With 105 against 100 and a win of 10, the team
        // had 95 before, so it has overtaken. From a tie at 100, or when only reaching a tie,
        // there is no celebration.
        const bool isNewLead = own - win->eating_point < rivals && rivals < own;
        return isNewLead ? EatingContestCutinPopup::Show(*this, save) : Task<>();
    }

private:
    // If the server has chosen a simulated partner, the player may choose a friend instead. Nothing is saved before
    // that.
    static Task<bool> FindTeams(const GameEvent& event, Shared<Data::User::EventEatingContestSave> save,
                                bool& isChosen) {
        EatingTeams teams(save);
        // The result stays in this local variable until Meet, so each early return below leaves
        // the match unfinished and a later invitation can ask again.
        EatingTeams::Entrants met = co_await teams.Match();
        if (met.IsAbsent()) co_return false;
        FirstSight::Tell(Define::IslandTutorialData::Id::CompetitionRankingOpen,
                         Define::ActionLog::STEP::ISLAND_RANKING);
        co_await EventStartPopup::Show(event); // the player takes part in any case
        // This kind marks the simulated partner. The count is checked first, since the server may
        // return the player alone.
        if (met.Count() > 1 && Rivals::KindOf(met[1].FriendID) == Rivals::Self) {
            const auto friends = co_await BriefCalls::Ask(tavro_App_API::ApiRequest::GetFriends);
            if (!friends) co_return false;
            Text chosen = "";
            // With no friends, the dialog is skipped, since it can't be left without a choice. The
            // simulated partner then stays.
            if (!friends->Users.IsAbsent() && !friends->Users.IsEmpty())
                chosen = co_await EatingContestFriendListPopup::Show(friends->Users);
            isChosen = !chosen.IsEmpty();
            // The answer replaces the first match, and may be absent like it, so it is checked
            // again.
            if (isChosen) met = co_await teams.ChoosePartner(chosen);
            if (met.IsAbsent()) co_return false;
        }
        // Reached only with the final teams, whether the partner was matched or chosen.
        teams.Meet(met);
        co_return true;
    }
};

const EatingContest s_Event;

} // namespace
