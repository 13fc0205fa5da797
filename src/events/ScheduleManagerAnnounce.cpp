/*
 * Asks the server once for the announced schedules and keeps a record in the player's save of
 * which of them are news. FetchAnnounced stores the response that UpdateAnnounceNoticeInfo reads,
 * so an update before a successful fetch changes nothing. The update adds an entry for an event
 * that is about to begin, the check looks for entries whose flag is still set, and
 * CheckedEventScheduleNotice lowers the flags.
 */
#include "assets/ScheduleHelper.h"
#include "core/DateTimeUtil.h"
#include "design/events/EventManifest.h"
#include "design/events/ReadManifest.h"
#include "design/events/Schedule.h"
#include "events/ScheduleManager.h"
#include "save/UserData.h"
#include "save/player/Player.h"
#include "server/ApiRequest.h"
#include "server/records/GoodsRecords.h"
#include "session/ServiceState.h"
#include "ui/dialogs/OfflineWarningPopup.h"

using Data::User::Player;

void ScheduleManager::GetSchedulesAnnounce(const Callback<bool>& callback) {
    StartTask(this, FetchAnnounced(callback));
}

// The callback is taken by value because it is called after a co_await, when the caller's
// reference may be gone.
Task<> ScheduleManager::FetchAnnounced(Callback<bool> callback) {
    if (GetService().OfflineMode) {
        co_await OfflineWarningPopup::Show(OfflineWarningPopup::MODE::NORMAL, PopupManager::CloseType::Hide);
        callback(false);
        co_return;
    }
    // A failed request leaves the response null, so the next call asks again, while a received one
    // is answered from memory.
    if (!mSchedulesAnnounceResponse) {
        // The news are shown already, and can do without these.
        const tavro_App_API::CallOptions options{.Mute = true, .ShowConnect = true};
        mSchedulesAnnounceResponse = co_await tavro_App_API::ApiRequest::GetSchedulesAnnounce.Ask(options);
    }
    callback(static_cast<bool>(mSchedulesAnnounceResponse));
}

bool ScheduleManager::IsNoticeEventForSchedulesAnnounce(const Schedule& schedule) {
    using enum Define::Schedule::EVENTTYPE;
    constexpr double Day = 86400;
    const int64_t wait = schedule.ValidAt - DateTimeUtil::NowSeconds();
    if (wait < 0) return false;
    const EVENTTYPE type = ScheduleHelper::GetEventTypeFromScheduleType(schedule.ScheduleType);
    if (type != SEASONPASS_ES && type != BINGO && type != COOPMONSTERBATTLE_ES && type != SEARCHEVENT) return false;
    const auto manifest = ReadManifest<EventManifest>(schedule);
    // The division keeps fractions of a day: if schedule_days is 3, a wait of 259199 seconds
    // passes and one of 259200 doesn't.
    return manifest && static_cast<double>(wait) / Day < manifest->schedule_days;
}

void ScheduleManager::UpdateAnnounceNoticeInfo() {
    if (!mSchedulesAnnounceResponse) return;
    auto& notices = Data::UserData::Instance()->mPlayer->EventAnnounceNoticeDict;
    for (const Schedule& schedule : mSchedulesAnnounceResponse->Schedules) {
        if (!IsNoticeEventForSchedulesAnnounce(schedule)) continue;
        Player::EventAnnounceNotice* known = notices.Find(schedule.ScheduleID);
        if (!known) {
            notices.Add(schedule.ScheduleID, {.EndTime = schedule.InvalidAt, .IsNeedNotice = true});
        } else if (known->EndTime < schedule.InvalidAt) {
            // Only the end moves. The flag stays as it is, so an event the player has seen isn't
            // announced again.
            known->EndTime = schedule.InvalidAt;
            break; // the next call continues
        }
    }
    const int64_t now = DateTimeUtil::NowSeconds();
    // The loop goes over a snapshot because it removes entries from the dictionary itself.
    for (const auto& [id, notice] : notices.Snapshot())
        if (notice.EndTime < now) notices.Remove(id);
    Data::UserData::Instance()->SavePlayerData();
}

bool ScheduleManager::IsNeedEventScheduleNotice() {
    for (const auto& [id, notice] : Data::UserData::Instance()->mPlayer->EventAnnounceNoticeDict)
        if (notice.IsNeedNotice) return true;
    return false;
}

void ScheduleManager::CheckedEventScheduleNotice() {
    for (auto& [id, notice] : Data::UserData::Instance()->mPlayer->EventAnnounceNoticeDict) notice.IsNeedNotice = false;
    Data::UserData::Instance()->SavePlayerData();
}
