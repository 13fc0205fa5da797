#include "assets/AssetHooks.h"
#include "core/DateTimeUtil.h"
#include "core/define/Common.h"
#include "core/define/Schedule.h"
#include "design/events/EventBeginnerEventData.h"
#include "design/puzzle/StageIDHelper.h"
#include "events/GameEvent.h"
#include "events/ScheduleManager.h"
#include "home/events/HomeEventRows.h"
#include "home/events/HomeEvents.h"
#include "save/UserData.h"
#include "save/events/EventRankingSave.h"
#include "save/events/EventSaves.h"
#include "save/island/Island.h"
#include "save/player/Player.h"

// Decides when the home offers an event by itself.

using HomeEventRows::Row;
using Save = Data::User::IEventSave;
using Seen = Save::FlagBit;
using Type = Define::Schedule::EVENTTYPE;

namespace {

Data::UserData& TheSave() { return *Data::UserData::Instance(); }

// Returns whether the player has come far enough for events.
bool KnowsIsland() {
    constexpr int32_t LastStageBefore = 1001023;
    return TheSave().mIsland->IsPassedProgressKey("S0004_03") &&
           StageIDHelper::StageIDToDisplayID(LastStageBefore) < TheSave().mPlayer->CurrentStageDisplayID();
}

// Returns whether the beginners' event is for this player. Those who have come further don't need it.
bool IsBeginner() {
    const auto design =
        ScheduleManager::IsExist() ? ScheduleManager::Instance()->mCurrentSchedule_BeginnerEventData : nullptr;
    const int32_t stage = TheSave().mPlayer->CurrentStageDisplayID();
    return design && design->BaseData && design->BaseData->MinUnlockedPuzzleStage <= stage &&
           stage <= design->BaseData->MaxUnlockedPuzzleStage && TheSave().mIsland->IsPassedProgressKey("S0002_09");
}

// Events that ScheduleManager checks itself.
constexpr struct {
    Type Event;
    bool (ScheduleManager::*IsDue)() const;
    HomeEventRows::Request Start;
} OwnChecks[] = {
    {Type::POWERUP, &ScheduleManager::PowerUpChallengeStartCheck, &HomeRequests::m_PowerUpStartPopupRequest},
    {Type::SP_RANKING, &ScheduleManager::SpRankingStartCheck, &HomeRequests::m_SpRankingStartPopupRequest},
    {Type::GRUNBEL_RACE, &ScheduleManager::GrunbelRaceStartCheck, &HomeRequests::m_GrunbelRaceStartPopupRequest},
    {Type::EATING_CONTEST, &ScheduleManager::EatingContestStartCheck, &HomeRequests::IsStartEatingContest},
    {Type::LOGTRIAL, &ScheduleManager::LogTrialStartCheck, &HomeRequests::LogTrialStartPopupRequest},
};

bool RequestStart(HomeRequests& requests, Type type) {
    for (const auto& event : OwnChecks)
        if (event.Event == type && (ScheduleManager::Instance().Get()->*event.IsDue)())
            return requests.*event.Start = true;
    return false;
}

bool IsStartDue(const Row& row, const Save& save) {
    return row.Event != Type::LOGTRIAL && !save.Has(Seen::WatchedStartPopup) &&
           TheSave().mPlayer->OtherFlag.IsOn(row.Unlocked) && DateTimeUtil::NowSeconds() < save.InValidAt &&
           (row.Event == Type::BEGINNEREVENT || KnowsIsland()) &&
           ScheduleManager::Instance()->IsReleaseConditinoEvent(row.Event);
}

// Results open by themselves at most twice, and not right after the player has returned from a long break.
bool IsResultDue(const Save& save) {
    constexpr int32_t Most = 2;
    const int64_t now = DateTimeUtil::NowSeconds();
    return now >= save.InValidAt && now >= TheSave().mPlayer->InterruptIntervalTime &&
           save.Has(Seen::WatchedStartPopup) && !save.Has(Seen::WatchedEndPopup) && save.ResultForceOpenCount < Most;
}

// Returns whether the result of a contest must be shown. Players without points have no place in it.
bool IsContestDue(Save& save) {
    const auto contest = dynamic_cast<Data::User::EventRankingSave*>(&save);
    if (!contest || DateTimeUtil::NowSeconds() < save.InValidAt || !contest->HasResult()) return false;
    if (contest->HasScored(TheSave().mPlayer->FriendCode)) return true;
    if (save.Type != Type::SP_RANKING) return false; // its button still leads there
    save.Set(Seen::WatchedRewardPopup);
    TheSave().SaveEventData();
    return false;
}

// Unlocks the power-up challenge and the contests, for players who know the pieces. Returns whether one of them is
// running now.
bool UnlockContests(HomeGame& home) {
    using Flag = Define::OtherFlag::Id;
    static constexpr struct {
        Flag Opened;
        Type Event;
        int32_t LastStageBefore;
        bool NeedsIsland;
    } Contests[] = {
        {Flag::OpenEvent_PowerUp, Type::POWERUP, 1001045, false},
        {Flag::OpenEvent_SpRanking, Type::SP_RANKING, 1001039, true},
        {Flag::OpenEvent_GrunbelRace, Type::GRUNBEL_RACE, 1001039, true},
        {Flag::UnlockEatingContest, Type::EATING_CONTEST, 1001039, true},
    };
    Data::User::Player& player = *TheSave().mPlayer;
    if (!AssetHooks::IsRemoteDataLoaded()) return false;
    const bool knowsIsland = TheSave().mIsland->IsPassedProgressKey(Define::Common::STORY_BLACKSMITH_FINISH);
    bool isAsked = false;
    for (const auto& contest : Contests) {
        if (player.OtherFlag.IsOn(contest.Opened) || (contest.NeedsIsland && !knowsIsland) ||
            StageIDHelper::StageIDToDisplayID(contest.LastStageBefore) >= player.CurrentStageDisplayID())
            continue;
        player.OtherFlag.On(contest.Opened);
        isAsked |= RequestStart(*home.Requests, contest.Event);
    }
    return isAsked;
}

} // namespace

void HomeEvents::Announce(HomeGame& home, Type type, const Text& scheduleID) {
    HomeRequests& requests = *home.Requests;
    const Shared<Save> save = TheSave().mEventSaves->GetSave(scheduleID);
    const bool isAwaited = TheSave().mPlayer->DeepLinkEventFlag; // by a deep link
    bool isDue = RequestStart(requests, type) || isAwaited;
    if (const Row* row = HomeEventRows::Find(type); row && save) {
        if (IsStartDue(*row, *save)) isDue = requests.*row->StartDue = true;
        if (row->ResultDue && GameEvent::Find(type) && IsResultDue(*save)) {
            ++save->ResultForceOpenCount;
            TheSave().SaveEventData();
            isDue = requests.*row->ResultDue = true;
        }
    }
    if (const HomeEventRows::Contest* contest = HomeEventRows::FindContest(type);
        contest && save && IsContestDue(*save))
        isDue = requests.*contest->ResultDue = true;
    if (type == Type::COLLABOCODE && save && !save->Has(Seen::WatchedStartPopup)) {
        if (!requests.CollaboCodeStartPopupRequest.Contains(scheduleID))
            requests.CollaboCodeStartPopupRequest.Add(scheduleID);
        isDue = true;
    }
    if (isDue && !home.IsBusy()) home.ChangeState(HomeGame::STATE::Enter);
}

// Offers the first event of each kind as soon as the player has come far enough. Later ones are offered when they
// start.
bool HomeEvents::Unlock(HomeGame& home) {
    if (!ScheduleManager::IsExist()) return false;
    // The invitation is further up in the table, so the home starts again there.
    const bool hasContest = UnlockContests(home);
    auto& flags = TheSave().mPlayer->OtherFlag;
    for (const Row& row : HomeEventRows::All()) {
        if (flags.IsOn(row.Unlocked)) continue;
        const bool isReady = row.Event == Type::BEGINNEREVENT ? IsBeginner()
                             : row.Event == Type::LOGTRIAL    ? TheSave().mIsland->IsPassedProgressKey("S0004_11")
                                                              : KnowsIsland();
        if (!isReady) continue;
        flags.On(row.Unlocked);
        const GameEvent* event = GameEvent::Find(row.Event);
        const Shared<Save> save = event && event->Running().HasValue() ? event->Save() : nullptr;
        if (save && save->ValidAt <= DateTimeUtil::NowSeconds() && IsStartDue(row, *save))
            home.Requests.get()->*row.StartDue = true;
    }
    return hasContest;
}

// Opens an event with stages of its own to which a deep link leads. Waits until the event's design is loaded.
bool HomeEvents::FollowLink(HomeGame& home) {
    Data::User::Player& player = *TheSave().mPlayer;
    if (!player.DeepLinkEventFlag) return false;
    for (const Row& row : HomeEventRows::All()) {
        const GameEvent* event = row.Play != HomeEventRows::S::None ? GameEvent::Find(row.Event) : nullptr;
        const Shared<Save> save = event ? event->Save() : nullptr;
        if (!save || save->ID != player.DeepLinkEventSid) continue;
        if (!event->Running().HasValue()) return false;
        player.DeepLinkEventFlag = false;
        const int64_t now = DateTimeUtil::NowSeconds();
        if (now < save->ValidAt || now > save->BufferedAt || !player.OtherFlag.IsOn(row.Unlocked) || !KnowsIsland())
            return false;
        bool& isNew = home.Requests.get()->*row.StartDue;
        isNew = !save->Has(Seen::WatchedStartPopup) && now < save->InValidAt;
        return isNew || GoTo(home, row.Event, true);
    }
    return player.DeepLinkEventFlag = false;
}
