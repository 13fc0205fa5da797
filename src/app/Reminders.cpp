/*
 * Turns the saved game and the server's log-in answers into delayed notifications.
 * ScheduleReminders checks the player's choice for each group and then calls the functions of that
 * group, which work independently of each other. Where data or a text is missing, they schedule
 * nothing. Delays are handed over in seconds, and each group numbers its notifications from its
 * own base.
 */
#include "app/Reminders.h"

#include "assets/LocalizeManager.h"
#include "core/DateTimeUtil.h"
#include "core/define/Common.h"
#include "design/DesignTables.h"
#include "design/island/IslandTapEventData.h"
#include "engine/text/Format.h"
#include "engine/values/Random.h"
#include "platform/NotificationManager.h"
#include "save/UserData.h"
#include "save/island/Island.h"
#include "save/items/Item.h"
#include "save/player/Option.h"
#include "server/records/LoginBonusRecords.h"
#include "session/LoginBonusState.h"

namespace {

using Data::User::Island;
using Data::User::Option;
using TapEventInfo = IslandTapEventData::TapEventInfo;

constexpr int32_t LifeId = 1000, BeginnerLoginId = 6000, TapEventId = 7000; // the event's own id is added to TapEventId
constexpr int32_t Hour = 3600, Day = 24 * Hour;

Data::UserData& TheSave() { return *Data::UserData::Instance(); }
// Takes a pointer to one of Option's question methods and calls it on the saved options, so that
// callers just name the choice.
bool Wants(bool (Option::*choice)()) { return (*TheSave().mOption.*choice)(); }

// --- Log-in bonuses

void RemindOfLoginBonus(int32_t number) {
    // Title and body differ by an infix: for number 3 the keys end in BONUS_3 and BONUS_BODY_3.
    const Text key = "COMMON_NOTIFICATION_BEGINNER_LOGINBONUS_";
    const Text title = LocalizeManager::GetWording(key + ToText(number));
    const Text body = LocalizeManager::GetWording(key + "BODY_" + ToText(number));
    if (title.IsEmpty() || body.IsEmpty()) return;
    // Both callers use the same id, but their conditions exclude each other: one needs status 2
    // with a day from 1 to 6, the other day 7 or status 3. So one run schedules at most one of
    // these.
    NotificationManager::scheduleNotification(BeginnerLoginId, body, title, Day, "notification_icon_gift");
}

void BeginnerLoginBonusNotify() {
    // The text numbers for the days before the last one, by test group.
    static constexpr int32_t Numbers[][6] = {{1, 2, 3, 4, 5, 6}, {1, 6, 2, 4, 5, 3}, {1, 6, 3, 4, 5, 6}};
    const auto progress = GetLoginBonus().mLoginBonusBeginnerResponse;
    if (!progress || progress->Status != 2 || progress->ABTestDivision == 0) return;
    const int32_t day = progress->TotalLoginDay, group = progress->ABTestDivision;
    // On the last recorded day there is no next bonus in this series: with 7 records, days 1 to 6
    // pass and day 7 stops here.
    if (progress->BeginnerRecords.IsAbsent() || day >= progress->BeginnerRecords.Count()) return;
    // Groups 2 and 3 use the second and third row, and other groups the first. Group 2 on day 3
    // reads row 1, column 2, which is text 2. The range check keeps the column inside the six
    // entries.
    if (day >= 1 && day <= 6) RemindOfLoginBonus(Numbers[group == 2 || group == 3 ? group - 1 : 0][day - 1]);
}

// The result points into the given list, so it is valid only while that list lives unchanged. It
// is null if the list is absent or lacks the bonus.
const tavro_App_API::LoginBonusIndividualMaster* FindSecondBonus(
    const List<tavro_App_API::LoginBonusIndividualMaster>& bonuses) {
    if (!bonuses.IsAbsent())
        for (const auto& bonus : bonuses)
            if (bonus.EventID == Define::Common::BEGINNER_LOGINBONUS_AGAIN_ID) return &bonus;
    return nullptr;
}

// Schedules the reminder for the bonus that follows the completed beginners' bonus.
void BeginnerLoginBonus2Notify() {
    const LoginBonusState& state = GetLoginBonus();
    const auto answer = state.mLoginBonusResponse;
    const auto progress = state.mLoginBonusBeginnerResponse;
    if (!answer || !answer->Beginner || answer->Beginner->BeginnerRecords.IsAbsent() || !progress) return;
    const auto individual = state.mLoginBonusIndivualResponse;
    const auto* bonus = individual ? FindSecondBonus(individual->Individual) : nullptr;
    if (!bonus) return;

    if (progress->Status == 2 && progress->TotalLoginDay == 7) {
        const bool hasAllDays = answer->Beginner->BeginnerRecords.Count() == 7;
        // Text 8 announces the first day of the second bonus. With all seven records in the
        // answer, the beginners' bonus must have been acknowledged first; otherwise it is enough
        // that the second bonus hasn't begun.
        if (hasAllDays ? state.isLoginBonusBeginnerACK : bonus->TotalLoginDay == 0) RemindOfLoginBonus(8);
    } else if (progress->Status == 3) {
        // If the answer lists no second bonus, or it has been acknowledged, the reminder moves on
        // to the following day.
        const bool hasToday = !FindSecondBonus(answer->Individual) || state.isLoginBonusIndivualACK;
        // The bool adds 0 or 1. With a total of 2, this gives day 3 and text 10 if hasToday is
        // true, or else day 2 and text 9. Days 1 to 7 use the texts 8 to 14.
        const int32_t day = bonus->TotalLoginDay + hasToday;
        if (day >= 1 && day <= 7) RemindOfLoginBonus(day + 7);
    }
}

// --- The home

void LifeRecoveryTimeNotify() {
    const int64_t seconds =
        DateTimeUtil::BetweenSeconds(DateTimeUtil::Now(), TheSave().mItem->GetFullRecoverDateTime());
    if (seconds < 1) return; // the hearts are full
    const Text title = LocalizeManager::GetWording("COMMON_NOTIFICATION_FULLLIFE_TITLE");
    if (title.IsEmpty()) return;
    NotificationManager::scheduleNotification(LifeId, LocalizeManager::GetWording("COMMON_NOTIFICATION_FULLLIFE_BODY"),
                                              title, static_cast<int32_t>(seconds), "notification_icon_heart");
}

// Schedules at most one reminder for each of three time spans: the event with the longest waiting time. If several are
// equal, the random starting point decides.
void TapEventNotify() {
    // The limits must ascend, because the search below takes the first span that fits. An event
    // due in two days thus lands in the three-day span. Each initializer sets just the limit, and
    // a null Info marks a span without a candidate.
    struct {
        int64_t Limit;
        int64_t Waited = 0, Wait = 0;
        Shared<TapEventInfo> Info;
    } spans[] = {{Day}, {3 * Day}, {7 * Day}};

    const Shared<IslandTapEventData> table = GetTables().IslandTapEventMasterData;
    const List<Shared<Island::TapEventData>>& events = TheSave().mIsland->TapEventDataList;
    if (!table || events.IsAbsent()) return;
    const int64_t now = DateTimeUtil::NowSeconds();
    const int start = Random::Range(0, events.Count());
    for (int i = 0; i < events.Count(); ++i) {
        // The index wraps around, so each event is visited once from any start: with 5 events and
        // start 3, the order is 3, 4, 0, 1, 2.
        const Island::TapEventData& event = *events[(start + i) % events.Count()];
        const Shared<TapEventInfo> info = table->GetTapEventInfo(static_cast<int32_t>(event.Id));
        // wait is the time still left and picks the span; waited is the whole time from the last
        // tap to the next, and decides between events in the same span.
        const int64_t wait = event.NextTapTime - now, waited = event.NextTapTime - event.TapTime;
        // A negative wait means that the event can be tapped already.
        if (!info || info->localnotice == 0 || info->localtextkey.IsEmpty() || wait < 0) continue;
        const auto span = std::ranges::find_if(spans, [&](const auto& each) { return wait <= each.Limit; });
        // Events further away than seven days fit no span. That test comes first, since the end
        // must not be dereferenced. Equal waiting times keep the event found earlier, which is how
        // the random start decides.
        if (span == std::end(spans) || (span->Info && waited <= span->Waited)) continue;
        span->Waited = waited;
        span->Wait = wait;
        span->Info = info;
    }
    for (const auto& span : spans) {
        if (!span.Info) continue;
        const Text message = LocalizeManager::GetWording(span.Info->localtextkey);
        // The span then stays without a reminder; no other event takes its place.
        if (message.IsEmpty()) continue;
        // An event due in ten minutes is announced after three hours, so that the reminder doesn't
        // follow right after the player has left.
        const auto seconds = static_cast<int32_t>(std::max<int64_t>(span.Wait, 3 * Hour));
        NotificationManager::scheduleNotification(TapEventId + span.Info->id, message, "", seconds,
                                                  span.Info->localiconname);
    }
}

} // namespace

void ScheduleReminders() {
    if (TheSave().mIsDeleted) return; // there is no game left to come back to
    if (Wants(&Option::Notification_LocalOther)) {
        BeginnerLoginBonusNotify();
        BeginnerLoginBonus2Notify();
    }
    if (Wants(&Option::Notification_LocalHeart)) LifeRecoveryTimeNotify();
    if (Wants(&Option::Notification_LocalMewkinPresent)) TapEventNotify();
}
