/*
 * Tells which events have a save, may be started or are being played. A current schedule supplies
 * only the id: SaveOf looks up the save under it and casts it to the event's type, and the start
 * checks combine this save with its popup flags, the time and the player's unlock flags. The
 * choice of the season for a ticket and of the event for the puzzle log rests on the same saves.
 * Apart from ClearActions, the code here only reads.
 */
#include "events/ScheduleManager.h"

#include "core/DateTimeUtil.h"
#include "core/define/Common.h"
#include "core/define/OtherFlag.h"
#include "core/define/Schedule.h"
#include "core/define/Stage.h"
#include "design/events/Schedule.h"
#include "design/puzzle/StageIDHelper.h"
#include "engine/describe/Json.h"
#include "events/ScheduleHooks.h"
#include "events/StageEvent.h"
#include "save/UserData.h"
#include "save/events/EventBeginnerEventSave.h"
#include "save/events/EventBingoSave.h"
#include "save/events/EventCoopMonsterBattleNSSave.h"
#include "save/events/EventEatingContestSave.h"
#include "save/events/EventEmergencyQuestSave.h"
#include "save/events/EventFashionFortuneSave.h"
#include "save/events/EventGrunbelRaceSave.h"
#include "save/events/EventLogTrialSave.h"
#include "save/events/EventPowerUpSave.h"
#include "save/events/EventSaves.h"
#include "save/events/EventSearchEventSave.h"
#include "save/events/EventSeasonPassNSSave.h"
#include "save/events/EventToDoSave.h"
#include "save/events/PopularityVoteEventSave.h"
#include "save/island/Island.h"
#include "save/player/Player.h"
#include "session/StageContext.h"

COMPONENT(ScheduleManager);

using namespace Data::User;

namespace {

using FlagBit = IEventSave::FlagBit;
using Flag = Define::OtherFlag::Id;
using tavro_App_API::Schedule;

Shared<IEventSave> FindSave(const Text& scheduleId) {
    const Shared<EventSaves> saves = Data::UserData::Instance()->mEventSaves;
    return saves ? saves->GetSave(scheduleId) : nullptr;
}

// Looks the save up anew on each call and keeps no copy of the pointer, so a replaced save is
// found at once. Null stands for a missing schedule, a missing save or another type.
template <class T>
Shared<T> SaveOf(const Shared<Schedule>& schedule) {
    return schedule ? FindSave(schedule->ScheduleID).As<T>() : nullptr;
}

bool IsOpen(Flag event) { return Data::UserData::Instance()->mPlayer->OtherFlag.IsOn(event); }

// True if the event can be played, and the player hasn't started it.
bool IsNew(const Shared<IEventSave>& save) {
    // The null test comes first, so callers may pass the result of a getter directly.
    return save && !save->Has(FlagBit::WatchedStartPopup) && DateTimeUtil::NowSeconds() < save->InValidAt;
}

// The start belongs to the period and the end doesn't: from 1000 to 2000, the event runs at 1000
// and 1999, but not at 2000.
bool IsInPeriod(const IEventSave& save) {
    const int64_t now = DateTimeUtil::NowSeconds();
    return save.ValidAt <= now && now < save.InValidAt;
}

} // namespace

// The getters from here to mCurrentSave_LogTrial follow one pattern and differ only in the
// schedule and the type of the save.
Shared<EventPowerUpSave> ScheduleManager::mCurrentSave_PowerUp() const {
    return SaveOf<EventPowerUpSave>(mCurrentSchedule_PowerUp);
}
Shared<EventSpRankingSave> ScheduleManager::mCurrentSave_SpRanking() const {
    return SaveOf<EventSpRankingSave>(mCurrentSchedule_SpRanking);
}
Shared<EventBingoSave> ScheduleManager::mCurrentSave_Bingo() const {
    return SaveOf<EventBingoSave>(mCurrentSchedule_Bingo);
}
Shared<EventGrunbelRaceSave> ScheduleManager::mCurrentSave_GrunbelRace() const {
    return SaveOf<EventGrunbelRaceSave>(mCurrentSchedule_GrunbelRace);
}
Shared<EventEatingContestSave> ScheduleManager::mCurrentSave_EatingContest() const {
    return SaveOf<EventEatingContestSave>(mCurrentSchedule_EatingContest);
}
Shared<EventCoopMonsterBattleESSave> ScheduleManager::mCurrentSave_CoopMonsterBattleES() const {
    return SaveOf<EventCoopMonsterBattleESSave>(mCurrentSchedule_CoopMonsterBattleES);
}
Shared<EventSearchEventSave> ScheduleManager::mCurrentSave_SearchEvent() const {
    return SaveOf<EventSearchEventSave>(mCurrentSchedule_SearchEvent);
}
Shared<EventBeginnerEventSave> ScheduleManager::mCurrentSave_BeginnerEvent() const {
    return SaveOf<EventBeginnerEventSave>(mCurrentSchedule_BeginnerEvent);
}
Shared<PopularityVoteEventSave> ScheduleManager::mCurrentSave_PopularityVote() const {
    return SaveOf<PopularityVoteEventSave>(mCurrentSchedule_PopularityVote);
}
Shared<EventFashionFortuneSave> ScheduleManager::mCurrentSave_FashionFortune() const {
    return SaveOf<EventFashionFortuneSave>(mCurrentSchedule_FashionFortune);
}
Shared<EventSeasonPassNSSave> ScheduleManager::mCurrentSave_SeasonPassNS() const {
    return SaveOf<EventSeasonPassNSSave>(mCurrentSchedule_SeasonPassNS);
}
Shared<EventCoopMonsterBattleNSSave> ScheduleManager::mCurrentSave_CoopMonsterBattleNS() const {
    return SaveOf<EventCoopMonsterBattleNSSave>(mCurrentSchedule_CoopMonsterBattleNS);
}
Shared<EventEmergencyQuestSave> ScheduleManager::mCurrentSave_EmergencyQuest() const {
    return SaveOf<EventEmergencyQuestSave>(mCurrentSchedule_EmergencyQuest);
}
Shared<EventLogTrialSave> ScheduleManager::mCurrentSave_LogTrial() const {
    return SaveOf<EventLogTrialSave>(mCurrentSchedule_LogTrial);
}
Shared<EventToDoSave> ScheduleManager::GetEventSaveToDo(const Text& scheduleID) const {
    return FindSave(scheduleID).As<EventToDoSave>();
}

Shared<EventSeasonPassESSave> ScheduleManager::mCurrentSave_SeasonPassES() const {
    // The returned season counts only while no season is scheduled. A scheduled season without a
    // save gives null, not the returned one.
    return mCurrentSchedule_SeasonPassES ? SaveOf<EventSeasonPassESSave>(mCurrentSchedule_SeasonPassES)
                                         : m_ReturnedSeason;
}

// Finds the season that a ticket belongs to. The running season with this id comes first, even if
// its ticket is already purchased. Otherwise it is the latest one that the player has started; its
// end isn't tested, so a past season can be found.
Shared<EventSeasonPassESSave> ScheduleManager::FindSeasonOfTicket(int32_t eventId) const {
    const Shared<EventSeasonPassESSave> running = mCurrentSave_SeasonPassES();
    if (running && running->EventId == eventId) return running;
    Shared<EventSeasonPassESSave> latest;
    for (const auto& [id, save] : Data::UserData::Instance()->mEventSaves->mSaves) {
        const bool isOfTicket = save && save->Type == EVENTTYPE::SEASONPASS_ES && save->EventId == eventId &&
                                save->Has(FlagBit::WatchedStartPopup) && save->ValidAt <= DateTimeUtil::NowSeconds();
        // Of two saves that began at 100 and 200, the second is kept. The type was tested above,
        // so the cast fits.
        if (isOfTicket && (!latest || latest->ValidAt < save->ValidAt)) latest = save.As<EventSeasonPassESSave>();
    }
    // Tested after the search, not within it: if the latest season already has its ticket, the
    // result is null and not an older season.
    return latest && !latest->IsPurchasedTicket ? latest : nullptr;
}

bool ScheduleManager::SpRankingStartCheck() const {
    constexpr int32_t FirstStage = 1001039;
    if (!IsNew(mCurrentSave_SpRanking()) || !IsOpen(Flag::OpenEvent_SpRanking) || !mCurrentSchedule_SpRankingData)
        return false;
    const Data::UserData& data = *Data::UserData::Instance();
    return data.mIsland->IsPassedProgressKey(Define::Common::STORY_BLACKSMITH_FINISH) &&
           data.mPlayer->CurrentStageDisplayID() >= StageIDHelper::StageIDToDisplayID(FirstStage);
}

bool ScheduleManager::PowerUpChallengeStartCheck() const {
    const Shared<EventPowerUpSave> save = mCurrentSave_PowerUp();
    // Tests no time itself, so whether the event runs depends on its current schedule alone.
    return save && !save->Has(FlagBit::WatchedStartPopup) && IsOpen(Flag::OpenEvent_PowerUp) &&
           mCurrentSchedule_PowerUpData;
}

bool ScheduleManager::GrunbelRaceStartCheck() const {
    const Shared<EventGrunbelRaceSave> save = mCurrentSave_GrunbelRace();
    // IsNew is false for a null save, so it must come before the call of HasRaceToday.
    return IsNew(save) && save->HasRaceToday() && IsOpen(Flag::OpenEvent_GrunbelRace) &&
           mCurrentSchedule_GrunbelRaceData;
}

bool ScheduleManager::EatingContestStartCheck() const {
    const Shared<EventEatingContestSave> save = mCurrentSave_EatingContest();
    // Looks at the reward popup, not the start popup, so it stays true after the contest was
    // started, until the reward has been shown. IsEatingContestStarted tells the two states apart.
    return save && !save->Has(FlagBit::WatchedRewardPopup) && IsInPeriod(*save);
}

bool ScheduleManager::IsEatingContestStarted() const {
    const Shared<EventEatingContestSave> save = mCurrentSave_EatingContest();
    return save && save->Has(FlagBit::WatchedStartPopup) && IsInPeriod(*save);
}

bool ScheduleManager::LogTrialStartCheck() const {
    return IsNew(mCurrentSave_LogTrial()) && IsOpen(Flag::UnlockLogTrial) && mCurrentSchedule_LogTrialData &&
           IsReleaseConditinoEvent(EVENTTYPE::LOGTRIAL);
}

bool ScheduleManager::CoopMonsterBattleESStartCheck() const {
    const Shared<EventCoopMonsterBattleESSave> save = mCurrentSave_CoopMonsterBattleES();
    // Unlike IsNew, IsInPeriod also demands that the start has been reached.
    return save && !save->Has(FlagBit::WatchedStartPopup) && IsInPeriod(*save);
}

// Condition 0 is always met. Condition 1 needs a stage beyond param: with 50, a player at 50 fails
// and one at 51 passes. Other numbers are never met, so their events stay locked.
bool ScheduleManager::CheckReleaseCondition(int32_t condition, int32_t param) {
    if (condition == 1) return Data::UserData::Instance()->mPlayer->CurrentStageDisplayID() > param;
    return condition == 0;
}

int32_t ScheduleManager::GetPuzzleLogEventID() const {
    using Define::Stage::StageType;
    const StageType stage = GetStageContext().mStageType;
    const bool isOfEvent = stage == StageType::Event;
    const bool isOfCity =
        stage == StageType::Normal || stage == StageType::EndContents || stage == StageType::Emergency;
    const StageEvent* event = StageEvent::Current();
    // An event with its own stages is logged only for those, and another one only for the city's
    // stages. Such an event in a Normal stage therefore gives 0, as does a missing save.
    const bool counts = event && (event->HasOwnStages ? isOfEvent : isOfCity);
    const Shared<IEventSave> save = counts ? event->Save() : nullptr;
    return save ? save->GetActionLogEventID() : 0;
}

// Drops the registered callbacks, so whoever wants to hear of later updates must register again.
// The mark of the first monitoring goes back to false with them.
void ScheduleManager::ClearActions() {
    OnChangeValidSchedules.Clear();
    OnLoadFinishedEvent.Clear();
    OnLoadFinishedNotice.Clear();
    OnFinishedUpdateSchedules.Clear();
    mCheckSchedules.Clear();
    HasFirstMonitorSchedules = false;
}
