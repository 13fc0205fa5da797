/*
 * Turns the answers held in GetLoginBonus() into popups. The ShowDialog methods first settle their
 * open request, so that the same popup isn't asked for twice, then show items, a Series of day
 * records or the daily calendar. Individual bonuses need both a record in the server's answer and
 * a current schedule with the same id, which FindIndividual joins. NextBeginnerItem opens no
 * popup: it tells which item the next day brings in the first or the second beginner series.
 */
#include "assets/LocalizeManager.h"
#include "core/define/Common.h"
#include "design/events/LoginBonusIndividualManifest.h"
#include "design/events/Schedule.h"
#include "engine/describe/Json.h"
#include "engine/text/Format.h"
#include "events/ScheduleManager.h"
#include "home/HomeLoginBonus.h"
#include "popups/items/GetItemPopup.h"
#include "popups/items/LoginBonusDailyPopup.h"
#include "popups/items/LoginBonusSeriesPopup.h"
#include "session/LoginBonusState.h"

// What the player sees of the log-in bonuses. All of it is his already.

using namespace tavro_App_API;
using Define::Common::BEGINNER_LOGINBONUS_AGAIN_ID;
using Series = LoginBonusSeriesPopup::Series;

namespace {

Shared<Schedule> FindSchedule(const Text& id) {
    const auto& schedules = ScheduleManager::Instance()->mCurrentSchedule_LoginBonusList;
    const auto* found = schedules.Find([&](const auto& schedule) { return schedule->ScheduleID == id; });
    return found ? *found : nullptr;
}

// None when the server has ended it meanwhile.
Nullable<Series> FindIndividual(const Text& id) {
    const auto held = GetLoginBonus().mLoginBonusIndivualResponse;
    const auto* bonus = held ? held->Individual.Find([&](const auto& each) { return each.EventID == id; }) : nullptr;
    const Shared<Schedule> schedule = FindSchedule(id);
    if (!bonus || !schedule) return {};
    const auto manifest = Json::Read<LoginBonusIndividualManifest>(schedule->Manifest.View());
    const bool hasTitle = !manifest.title.IsEmpty();
    // A bonus without a title of its own gets the general wording, and EndsAt is 0 when its
    // manifest isn't limited in time.
    Series series{.Title = LocalizeManager::GetWording(hasTitle ? manifest.title : Text("LOGINBONUSROOKIE_TITLE2")),
                  .Today = bonus->TotalLoginDay,
                  .EndsAt = manifest.IsLimitedTime() ? schedule->InvalidAt : 0};
    series.Add(bonus->IndividualRecords);
    return series;
}

Series SeriesOf(const LoginBonusBeginnerMaster& bonus) {
    Series series{.Title = LocalizeManager::GetWording("LOGINBONUSROOKIE_TITLE"), .Today = bonus.TotalLoginDay};
    series.Add(bonus.BeginnerRecords);
    return series;
}

// What makes the day is the last of its items.
template <class Records>
int32_t ItemAfter(int32_t today, const Records& records) {
    if (records.IsAbsent()) return 0;
    // On day 3 this looks for the record of day 4; with items 10 and 20 in it the result is 20. No
    // such day, or a day without items, gives 0.
    const auto* next = records.Find([=](const auto& record) { return record.Day == today + 1; });
    return next && !next->ItemSet.IsEmpty() ? next->ItemSet.Last().ItemID : 0;
}

// Takes the series by value because callers return this task without waiting, and their own locals
// are gone when it resumes. Without a value no popup opens.
Task<> ShowSeries(Nullable<Series> series, bool isReceiving) {
    if (series.HasValue()) co_await LoginBonusSeriesPopup::Show(series.Value(), isReceiving);
}

} // namespace

Task<> HomeLoginBonus::OnShowDialogComebackLoginBonus_Enter(HomeGame&) {
    GetLoginBonus().mLoginBonusComebackOpenRequest = false;
    List<WinEntry> items;
    for (const auto& [id, num] : GetLoginBonus().mLoginBonusResponse->Comeback->ItemSet)
        items.Add({.ItemId = id, .Num = num});
    co_await GetItemPopup::ShowAndCount(items, LocalizeManager::GetWording("COMMON_COMEBACK_TITLE"),
                                        PopupManager::CloseType::Close, true);
}

Task<> HomeLoginBonus::OnShowDialogBeginnerLoginBonus_Enter(HomeGame&) {
    constexpr int32_t LastDay = 7;
    GetLoginBonus().mLoginBonusBeginnerOpenRequest = false;
    const auto bonus = GetLoginBonus().mLoginBonusResponse->Beginner;
    // On day 7 this asks for the second series to follow; on the other days it withdraws the
    // request.
    GetLoginBonus().mLoginBonusBeginnerAgainOpenRequest = bonus->TotalLoginDay == LastDay; // more is to come
    return ShowSeries(SeriesOf(*bonus), true);
}

Task<> HomeLoginBonus::OnShowDialogBeginnerLoginBonusAgain_Enter(HomeGame&) {
    GetLoginBonus().mLoginBonusBeginnerAgainOpenRequest = false;
    return ShowSeries(FindIndividual(BEGINNER_LOGINBONUS_AGAIN_ID), false);
}

int32_t HomeLoginBonus::NextBeginnerItem(bool isSecond) {
    enum { LastRunning = 2 }; // of its states
    const LoginBonusState& state = GetLoginBonus();
    const auto first = state.mLoginBonusBeginnerResponse;
    if (!state.mLoginBonusResponse || !first) return 0;
    const int32_t next = first->Status <= LastRunning ? ItemAfter(first->TotalLoginDay, first->BeginnerRecords) : 0;
    // The second series counts only once the first has nothing left, so at most one of the two
    // calls gives an item. If the first ends with day 7 and TotalLoginDay is 7, day 8 isn't found
    // and next is 0; a second series at day 0 then gives the item of day 1.
    if (!isSecond || next > 0 || !state.mLoginBonusIndivualResponse || !FindSchedule(BEGINNER_LOGINBONUS_AGAIN_ID))
        return isSecond ? 0 : next;
    const auto* second = state.mLoginBonusIndivualResponse->Individual.Find(
        [](const auto& bonus) { return bonus.EventID == BEGINNER_LOGINBONUS_AGAIN_ID; });
    return second ? ItemAfter(second->TotalLoginDay, second->IndividualRecords) : 0;
}

// Needs mLoginBonusBeginnerResponse, without which NextBeginnerItem gives 0.
Task<> HomeLoginBonus::OnIslandUI_LoginBonusBeginner1_Enter(HomeGame&) {
    return ShowSeries(SeriesOf(*GetLoginBonus().mLoginBonusBeginnerResponse), false);
}
Task<> HomeLoginBonus::OnIslandUI_LoginBonusBeginner2_Enter(HomeGame&) {
    return ShowSeries(FindIndividual(BEGINNER_LOGINBONUS_AGAIN_ID), false);
}

Task<> HomeLoginBonus::OnShowDialogIndividualLoginBonus_Enter(HomeGame&) {
    List<int32_t>& ids = GetLoginBonus().mLoginBonusIndividualOpenList;
    Nullable<Series> series;
    // With ids 12 and 15, the first entry shows 12 and leaves the request on for 15; the second
    // shows 15 and turns it off. An id whose schedule has ended is removed too, so it can't block
    // those behind it.
    if (!ids.IsEmpty()) {
        series = FindIndividual(ToText(ids.First()));
        ids.RemoveAt(0);
    }
    GetLoginBonus().mLoginBonusIndividualOpenRequest = !ids.IsEmpty(); // one after the other
    return ShowSeries(series, true);
}

Task<> HomeLoginBonus::OnShowDialogPeriodLimitedLoginBonus_Enter(HomeGame&) {
    GetLoginBonus().mLoginBonusPeriodLimitedOpenRequest = false;
    const auto bonuses = GetLoginBonus().mLoginBonusResponse;
    for (const LoginBonusPeriodLimitedMaster& bonus : bonuses->PeriodLimited) {
        Series series{
            .Title = LocalizeManager::GetWording(bonus.Title), .Today = bonus.TotalLoginDay, .EndsAt = bonus.InvalidAt};
        series.Add(bonus.PeriodLimitedRecords);
        co_await LoginBonusSeriesPopup::Show(series, true);
    }
}

Task<> HomeLoginBonus::OnShowDialogLoginBonus_Enter(HomeGame&) {
    GetLoginBonus().mLoginBonusDailyOpenRequest = false;
    co_await LoginBonusDailyPopup::Show(false);
}

// Opened from the menu, so no request is cleared here.
Task<> HomeLoginBonus::OnOptionDailyLoginBonus_Enter(HomeGame&) { co_await LoginBonusDailyPopup::Show(true); }
