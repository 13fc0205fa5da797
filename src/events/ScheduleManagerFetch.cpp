/*
 * Keeps the list of schedules up to date and notices when its entries begin and end. Fetch
 * replaces the list, OnUpdate compares it with the clock and calls OnChangeValidSchedules, and
 * StartCheckFinishedEvents goes through the player's saves to report ended events and drop what is
 * over. All three judge time by DateTimeUtil, and the last deletes nothing until the server's time
 * is known and a list is there.
 */
#include "assets/ScheduleHelper.h"
#include "core/DateTimeUtil.h"
#include "core/RaisedFlag.h"
#include "core/define/Common.h"
#include "design/events/EventMissionManifest.h"
#include "design/events/ReadManifest.h"
#include "events/ScheduleManager.h"
#include "save/UserData.h"
#include "save/events/EventSaves.h"
#include "server/ApiRequest.h"
#include "server/records/GoodsRecords.h"
#include "session/ServiceState.h"

using Data::User::IEventSave;
using Define::Common::DAY_TO_SECOND;
using tavro_App_API::ApiRequest::GetSchedules;

bool ScheduleManager::StartGetScheduleConnection(bool mute, const Callback<>& successcb, const Callback<>& faildcb,
                                                 bool isDispWait) {
    if (GetService().OfflineMode) return false;
    // The list covers the coming days only, and the computer may have slept since the title fetched it.
    if (mScheduleResponse && DateTimeUtil::NowSeconds() - mScheduleResponse->ServerTime >= DAY_TO_SECOND) SetOutdated();
    if (!mConnecting && NeedUpdate()) StartTask(this, Fetch(mute, isDispWait, successcb, faildcb));
    return true;
}

// Both handlers are copies, since one of them is called after the wait for the server.
Task<> ScheduleManager::Fetch(bool mute, bool isDispWait, Callback<> successcb, Callback<> faildcb) {
    Shared<tavro_App_API::ScheduleResponse> answer;
    {
        // The block ends before the handlers are called, so a handler that asks for the list again
        // isn't turned away as still connecting.
        const RaisedFlag connecting(mConnecting);
        answer = co_await GetSchedules.Ask({.Mute = mute, .ShowConnect = isDispWait});
    }
    // A failed request keeps the old list and the outdated mark, so the next call tries again.
    if (answer) {
        mScheduleResponse = answer;
        m_IsOutdated = false;
        mSchedulesDict.Clear();
        for (const Schedule& schedule : answer->Schedules)
            mSchedulesDict.Put(schedule.ScheduleID, New<Schedule>(schedule));
    }
    (answer ? successcb : faildcb)();
}

void ScheduleManager::OnUpdate() {
    HasFirstMonitorSchedules = true;
    if (mConnecting && mLoadingCount > 0) return;
    // Forgetting the active ids makes each schedule in force count as new once a list is available
    // again.
    if (GetService().OfflineMode || !mScheduleResponse) return mCheckSchedules.Clear();
    const int64_t now = DateTimeUtil::NowSeconds();
    bool hasChanged = false;
    for (const auto& [id, schedule] : mSchedulesDict) {
        const bool isInForce = schedule->ValidAt <= now && now < schedule->InvalidAt;
        // Only a change counts. With ValidAt 100 and InvalidAt 200, the id is added at 100,
        // nothing happens up to 199, and it is removed at 200.
        if (isInForce ? mCheckSchedules.Add(id) : mCheckSchedules.Remove(id)) hasChanged = true;
    }
    if (hasChanged) OnChangeValidSchedules();
}

namespace {

// Open saves are left alone, Shown ones are reported but kept, and Over ones are reported if their
// schedule has ended and may then be dropped.
enum class End { Open, Shown, Over };

// Returns what happens to the save of an event that has ended: the home shows its results for some time, or it is
// deleted.
End EndOf(const tavro_App_API::Schedule& schedule) {
    using enum Define::Schedule::EVENTTYPE;
    switch (ScheduleHelper::GetEventTypeFromScheduleType(schedule.ScheduleType)) {
        case POWERUP: return End::Over;
        case PUZZLECAMPAIGN:
        case COLLABOCODE: return End::Open;
        case EVENTMISSION: {
            const auto manifest = ReadManifest<EventMissionManifest>(schedule);
            // The same condition as in LoadMissions: without an address no missions were loaded,
            // so there is nothing to finish.
            return manifest && !manifest->address.IsEmpty() ? End::Over : End::Open;
        }
        default: return End::Shown;
    }
}

} // namespace

void ScheduleManager::StartCheckFinishedEvents(
    const Callback<const Shared<Schedule>&, const Shared<IEventSave>&>& finishProcess,
    const Callback<const Shared<IEventSave>&>& expired, const Callback<bool>& finish) {
    const int64_t now = DateTimeUtil::NowSeconds();
    Data::User::EventSaves& events = *Data::UserData::Instance()->mEventSaves;
    const bool knows = !mSchedulesDict.IsEmpty() && DateTimeUtil::IsServerTimeKnown();
    // Compared at the end, so that the section is also saved when only the record of events found
    // over has grown.
    const int found = events.mFoundOver.Count();
    bool hasChanged = false;
    for (const auto& [id, save] : events.mSaves.Snapshot()) {
        const Shared<Schedule> schedule = GetSchedule(id);
        // An entry without a schedule or a save is forgotten at once; one with a save only after
        // its buffer has passed.
        const bool isForgotten = !schedule && (!save || save->BufferedAt < now);
        const bool hasEnded = schedule && schedule->InvalidAt <= now;
        // It was started because of a wrong clock, and starts again at the right time.
        const bool isEarly = save && now < save->ValidAt;
        const End end = isForgotten || isEarly ? End::Over : hasEnded ? EndOf(*schedule) : End::Open;
        if (hasEnded && end != End::Open) finishProcess(schedule, save);
        if (!knows) continue;
        if (end != End::Over || (save && save->IsAwaited())) {
            // An event that isn't over, or whose save is awaited, loses its earlier finding, so
            // the wait before deletion starts afresh.
            hasChanged |= events.mFoundOver.Remove(id);
            continue;
        }
        if (save && !events.IsOverForGood(id, now)) continue;
        if (save && isForgotten) {
            expired(save);
            // An owed save stays in both collections, so a later check can offer it to the handler
            // again.
            if (save->IsOwed()) continue;
        }
        events.mSaves.Remove(id);
        events.mFoundOver.Remove(id);
        hasChanged = true;
    }
    finish(hasChanged || events.mFoundOver.Count() != found);
}
