/*
 * Turns the arrival of an event's design into requests that the home works off later. Announce
 * looks the type up in two tables, one for events with a start check in ScheduleManager and one
 * for events judged by their save, and then handles ranking results and codes. It sets flags in
 * HomeRequests and opens no screen itself: the checks in HomeEntrySteps read the flags once the
 * home enters Enter. The save remembers which popups were watched, and that decides what is still
 * due.
 */
#include "home/HomeEvents.h"

#include "core/DateTimeUtil.h"
#include "core/define/OtherFlag.h"
#include "core/define/Schedule.h"
#include "design/puzzle/StageIDHelper.h"
#include "events/ScheduleManager.h"
#include "home/HomeRequests.h"
#include "home/HomeStates.h"
#include "save/UserData.h"
#include "save/events/EventSaves.h"
#include "save/events/EventSpRankingSave.h"
#include "save/island/Island.h"
#include "save/player/Player.h"

namespace {

using Flag = Define::OtherFlag::Id;
using S = HomeGame::STATE;
using Request = bool HomeRequests::*;
using Save = Data::User::IEventSave;
using Seen = Save::FlagBit;
using Type = Define::Schedule::EVENTTYPE;

Data::UserData& TheSave() { return *Data::UserData::Instance(); }

// Who has not come this far has other things to do.
bool KnowsIsland() {
    // Compared by display ID and strictly, so a player who is still at this stage doesn't count
    // yet.
    constexpr int32_t LastStageBefore = 1001023;
    return TheSave().mIsland->IsPassedProgressKey("S0004_03") &&
           StageIDHelper::StageIDToDisplayID(LastStageBefore) < TheSave().mPlayer->CurrentStageDisplayID();
}

constexpr struct Row {
    Type Event;
    S Screen; // with its results
    Flag Unlocked;
    // Pointers to the flags to set. Result is null for an event without results to show, and
    // Announce tests for that before it uses the pointer.
    Request Start, Result;
    // If true, the start doesn't depend on KnowsIsland.
    bool IsForBeginners = false;
} Rows[] = {
    {Type::SEASONPASS_ES, S::SeasonPassES, Flag::OpenEvent_SeasonPassES, &HomeRequests::SeasonPassESStartPopupRequest,
     &HomeRequests::SeasonPassESResultPopupRequest},
    {Type::BINGO, S::Bingo, Flag::OpenEvent_Bingo, &HomeRequests::BingoStartPopupRequest,
     &HomeRequests::BingoResultPopupRequest},
    {Type::COOPMONSTERBATTLE_ES, S::CoopMonsterBattleES, Flag::UnlockCoopMonsterBattleES,
     &HomeRequests::CoopMonsterBattleESStartPopupRequest, &HomeRequests::CoopMonsterBattleESResultPopupRequest},
    {Type::SEARCHEVENT, S::SearchEvent, Flag::UnlockSearchEvent, &HomeRequests::SearchEventStartPopupRequest,
     &HomeRequests::SearchEventResultPopupRequest},
    {Type::BEGINNEREVENT, S::BeginnerEvent, Flag::UnlockBeginnerEvent, &HomeRequests::BeginnerEventStartPopupRequest,
     nullptr, true},
    {Type::FASHIONFORTUNE, S::FashionFortune, Flag::UnlockFashionFortune,
     &HomeRequests::FashionFortuneStartPopupRequest, &HomeRequests::FashionFortuneResultPopupRequest},
    {Type::SEASONPASS_NS, S::SeasonPassNS, Flag::OpenEvent_SeasonPassNS, &HomeRequests::SeasonPassNSStartPopupRequest,
     &HomeRequests::SeasonPassNSResultPopupRequest},
    {Type::COOPMONSTERBATTLE_NS, S::CoopMonsterBattleNS, Flag::UnlockCoopMonsterBattleNS,
     &HomeRequests::CoopMonsterBattleNSStartPopupRequest, &HomeRequests::CoopMonsterBattleNSResultPopupRequest},
};

// These know by themselves when they begin.
constexpr struct {
    Type Event;
    // Called on the ScheduleManager and independent of the event's save, so these starts are found
    // even if GetSave returns null.
    bool (ScheduleManager::*IsDue)() const;
    Request Start;
} OwnChecks[] = {
    {Type::POWERUP, &ScheduleManager::PowerUpChallengeStartCheck, &HomeRequests::m_PowerUpStartPopupRequest},
    {Type::SP_RANKING, &ScheduleManager::SpRankingStartCheck, &HomeRequests::m_SpRankingStartPopupRequest},
    {Type::GRUNBEL_RACE, &ScheduleManager::GrunbelRaceStartCheck, &HomeRequests::m_GrunbelRaceStartPopupRequest},
    {Type::EATING_CONTEST, &ScheduleManager::EatingContestStartCheck, &HomeRequests::IsStartEatingContest},
    {Type::LOGTRIAL, &ScheduleManager::LogTrialStartCheck, &HomeRequests::LogTrialStartPopupRequest},
};

bool IsStartDue(const Row& row, const Save& save) {
    // InValidAt divides start from result. If it is 1000, a start can be due up to second 999, and
    // a result from second 1000 on.
    return !save.Has(Seen::WatchedStartPopup) && TheSave().mPlayer->OtherFlag.IsOn(row.Unlocked) &&
           DateTimeUtil::NowSeconds() < save.InValidAt && (row.IsForBeginners || KnowsIsland()) &&
           ScheduleManager::Instance()->IsReleaseConditinoEvent(row.Event);
}

// By themselves they come twice, and not to a player who has just come back.
bool IsResultDue(const Save& save) {
    // Announce raises the count when it makes the request, not when the screen is seen. Counts 0
    // and 1 pass; at 2 the result no longer opens by itself.
    constexpr int32_t Most = 2;
    const int64_t now = DateTimeUtil::NowSeconds();
    // The result also needs a watched start popup, so a player who never saw the event begin isn't
    // shown how it ended.
    return now >= save.InValidAt && now >= TheSave().mPlayer->InterruptIntervalTime &&
           save.Has(Seen::WatchedStartPopup) && !save.Has(Seen::WatchedEndPopup) && save.ResultForceOpenCount < Most;
}

// Whoever has no score has no place either.
bool IsRankingDue(Save& save) {
    // Gives null for any other kind of save, which is then never due.
    const auto ranking = dynamic_cast<Data::User::EventSpRankingSave*>(&save);
    if (!ranking || DateTimeUtil::NowSeconds() < save.InValidAt || !save.Has(Seen::WatchedStartPopup) ||
        save.Has(Seen::WatchedRewardPopup) || !save.Has(Seen::MatchingComplete))
        return false;
    if (ranking->GetUserScore(TheSave().mPlayer->FriendCode) > 0) return true;
    // Marks the reward as watched without showing it, and saves that, so later calls stop at the
    // test above.
    save.Set(Seen::WatchedRewardPopup);
    TheSave().SaveEventData();
    return false;
}

} // namespace

void HomeEvents::Announce(HomeGame& home, Type type, const Text& scheduleID) {
    HomeRequests& requests = *home.Requests;
    // May be null. Then only OwnChecks can make something due, and each use below tests for it.
    const Shared<Save> save = TheSave().mEventSaves->GetSave(scheduleID);
    bool isDue = false;
    // The chained assignment sets the request and isDue together. A type may match in both tables,
    // so isDue collects the outcome of all the checks.
    for (const auto& event : OwnChecks)
        if (event.Event == type && (ScheduleManager::Instance().Get()->*event.IsDue)())
            isDue = requests.*event.Start = true;
    for (const Row& row : Rows) {
        if (row.Event != type || !save) continue;
        if (IsStartDue(row, *save)) isDue = requests.*row.Start = true;
        // Find is asked before anything is counted, so a screen that isn't implemented doesn't use
        // up one of the two openings.
        if (row.Result && HomeStates::Find(row.Screen) && IsResultDue(*save)) {
            ++save->ResultForceOpenCount;
            TheSave().SaveEventData();
            isDue = requests.*row.Result = true;
        }
    }
    if (type == Type::SP_RANKING && save && IsRankingDue(*save)) isDue = requests.m_SpRankingResultPopupRequest = true;
    if (type == Type::COLLABOCODE && save && !save->Has(Seen::WatchedStartPopup)) {
        // The same schedule can be announced again while it is still waiting, and its ID must not
        // be queued twice. The home is still woken in that case.
        if (!requests.CollaboCodeStartPopupRequest.Contains(scheduleID))
            requests.CollaboCodeStartPopupRequest.Add(scheduleID);
        isDue = true;
    }
    // One change at the end covers all the requests. A busy home isn't interrupted: the flags stay
    // set until it next enters Enter.
    if (isDue && !home.IsBusy()) home.ChangeState(HomeGame::STATE::Enter);
}
