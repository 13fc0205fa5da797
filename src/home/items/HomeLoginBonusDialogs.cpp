/*
 * Opens the dialogs of the log-in bonuses, one handler for each state of the home, from the
 * answers kept in GetLoginBonus(). Handlers for newly given bonuses first update their open
 * request, count the jewels of the current day where items were given, and then show the popup.
 * Those for the menu form a round: the list stores the chosen id in home.Requests, the dialog
 * reads it, and closing the dialog leads back to the list while there is a choice.
 */
#include "assets/LocalizeManager.h"
#include "core/define/Common.h"
#include "engine/text/Format.h"
#include "events/LoginBonusSchedules.h"
#include "home/HomeRequests.h"
#include "home/items/HomeLoginBonus.h"
#include "home/items/LoginBonusGrant.h"
#include "popups/items/GetItemPopup.h"
#include "popups/items/LoginBonusBeginnerPopup.h"
#include "popups/items/LoginBonusDailyPopup.h"
#include "popups/items/LoginBonusIndividualPopup.h"
#include "popups/items/LoginBonusListPopup.h"
#include "popups/items/LoginBonusPeriodLimitedPopup.h"
#include "session/LoginBonusState.h"
#include "ui/dialogs/CommonPopup.h"

// The dialogs of the log-in bonuses. The player already has the items.

using namespace tavro_App_API;
using Define::Common::BEGINNER_LOGINBONUS_AGAIN_ID;
using S = HomeGame::STATE;

namespace {

// Returns the item of the next day. The last one in its list is the most important.
template <class Records>
int32_t ItemAfter(int32_t today, const Records& records) {
    // Returns 0 if there are no records, no next day, or no items on it. For today = 3 it looks
    // for Day 4, and if that holds the items 11 and 12, it returns 12.
    if (records.IsAbsent()) return 0;
    const auto* next = records.Find([=](const auto& record) { return record.Day == today + 1; });
    return next && !next->ItemSet.IsEmpty() ? next->ItemSet.Last().ItemID : 0;
}

// The records cover the whole run of a bonus, so those of other days are left out.
template <class Records>
void CountJewels(const Records& records, int32_t day) {
    for (const auto& record : records)
        if (record.Day == day) LoginBonusGrant::CountJewels(record.ItemSet);
}

} // namespace

// Requires an answer with a Comeback part, as both are used without a test.
Task<> HomeLoginBonus::OnShowDialogComebackLoginBonus_Enter(HomeGame&) {
    GetLoginBonus().mLoginBonusComebackOpenRequest = false;
    const auto gifts = GetLoginBonus().mLoginBonusResponse->Comeback->ItemSet;
    List<WinEntry> items;
    for (const auto& [id, num] : gifts) items.Add({.ItemId = id, .Num = num});
    LoginBonusGrant::CountJewels(gifts);
    co_await GetItemPopup::ShowAndCount(items, LocalizeManager::GetWording("COMMON_COMEBACK_TITLE"),
                                        PopupManager::CloseType::Close, true);
}

Task<> HomeLoginBonus::OnShowDialogBeginnerLoginBonus_Enter(HomeGame&) {
    constexpr int32_t LastDay = 7;
    GetLoginBonus().mLoginBonusBeginnerOpenRequest = false;
    // On day 7 the request for the second dialog is raised, and on any other day it is lowered.
    const auto bonus = GetLoginBonus().mLoginBonusResponse->Beginner;
    // The second bonus is shown, too.
    GetLoginBonus().mLoginBonusBeginnerAgainOpenRequest = bonus->TotalLoginDay == LastDay;
    CountJewels(bonus->BeginnerRecords, bonus->TotalLoginDay);
    enum { New = 1, Running };                         // values of Status
    // Moves on from New alone, so a bonus that has got further isn't set back.
    if (bonus->Status == New) bonus->Status = Running; // the button now reminds the player
    return LoginBonusBeginnerPopup::Show(*bonus, true);
}

Task<> HomeLoginBonus::OnShowDialogBeginnerLoginBonusAgain_Enter(HomeGame&) {
    GetLoginBonus().mLoginBonusBeginnerAgainOpenRequest = false;
    return LoginBonusIndividualPopup::Show(BEGINNER_LOGINBONUS_AGAIN_ID, false);
}

// At most one of the two calls, for the first bonus and for the second, returns an item at a time,
// because the second counts only when the first has nothing more to give.
int32_t HomeLoginBonus::NextBeginnerItem(bool isSecond) {
    enum { LastRunning = 2 }; // a value of Status
    const LoginBonusState& state = GetLoginBonus();
    const auto first = state.mLoginBonusBeginnerResponse;
    if (!state.mLoginBonusResponse || !first) return 0;
    // A first bonus with Status 2 on day 3 gives the item of Day 4. On day 7 there is normally no
    // Day 8, so next is 0 and the second bonus gets its turn. A Status above 2 gives 0 as well.
    const int32_t next = first->Status <= LastRunning ? ItemAfter(first->TotalLoginDay, first->BeginnerRecords) : 0;
    if (!isSecond || next > 0 || !state.mLoginBonusIndivualResponse ||
        !LoginBonusSchedules::Find(BEGINNER_LOGINBONUS_AGAIN_ID))
        return isSecond ? 0 : next;
    const auto* second = state.mLoginBonusIndivualResponse->Individual.Find(
        [](const auto& bonus) { return bonus.EventID == BEGINNER_LOGINBONUS_AGAIN_ID; });
    // On the last day of the first bonus, AskForWhatFollows has loaded this one in advance. With
    // TotalLoginDay still 0, the item of Day 1 is returned.
    return second ? ItemAfter(second->TotalLoginDay, second->IndividualRecords) : 0;
}

// Shows the bonus again without counting jewels or touching a request. The beginners' answer must
// exist, which is certain if NextBeginnerItem has returned an item.
Task<> HomeLoginBonus::OnIslandUI_LoginBonusBeginner1_Enter(HomeGame&) {
    return LoginBonusBeginnerPopup::Show(*GetLoginBonus().mLoginBonusBeginnerResponse, false);
}
Task<> HomeLoginBonus::OnIslandUI_LoginBonusBeginner2_Enter(HomeGame&) {
    return LoginBonusIndividualPopup::Show(BEGINNER_LOGINBONUS_AGAIN_ID, false);
}

Task<> HomeLoginBonus::OnShowDialogIndividualLoginBonus_Enter(HomeGame&) {
    // A reference, so the removal below changes the list of the session. Each visit takes one id:
    // with two in the list, the first visit leaves the request raised and the second lowers it.
    List<int32_t>& ids = GetLoginBonus().mLoginBonusIndividualOpenList;
    const Text id = ids.IsEmpty() ? Text("") : ToText(ids.First());
    if (!ids.IsEmpty()) ids.RemoveAt(0);
    GetLoginBonus().mLoginBonusIndividualOpenRequest = !ids.IsEmpty(); // one after another
    // The answer may hold several individual bonuses, but just the one about to be shown is
    // counted. The others are counted on their own visits.
    for (const LoginBonusIndividualMaster& bonus : GetLoginBonus().mLoginBonusResponse->Individual)
        if (bonus.EventID == id) CountJewels(bonus.IndividualRecords, bonus.TotalLoginDay);
    return LoginBonusIndividualPopup::Show(id, true);
}

Task<> HomeLoginBonus::OnShowDialogPeriodLimitedLoginBonus_Enter(HomeGame&) {
    GetLoginBonus().mLoginBonusPeriodLimitedOpenRequest = false;
    // The loop pauses at each popup, and the session may receive a new answer meanwhile. The local
    // handle keeps the loop on the one it began with.
    const auto bonuses = GetLoginBonus().mLoginBonusResponse;
    for (const LoginBonusPeriodLimitedMaster& bonus : bonuses->PeriodLimited) {
        CountJewels(bonus.PeriodLimitedRecords, bonus.TotalLoginDay);
        co_await LoginBonusPeriodLimitedPopup::Show(bonus);
    }
}

Task<> HomeLoginBonus::OnShowDialogLoginBonus_Enter(HomeGame&) {
    GetLoginBonus().mLoginBonusDailyOpenRequest = false;
    const auto daily = GetLoginBonus().mLoginBonusResponse->Daily;
    // The list holds the items of several days, and only those of the current day have just been
    // given.
    for (const DailyLoginBonusItem& item : daily->DailyItemList)
        if (item.Day == daily->Day) LoginBonusGrant::CountJewels(item.ItemList);
    co_await LoginBonusDailyPopup::Show(false);
}

// --- Dialogs that the player opens from the menu

bool HomeLoginBonus::HasChoice() { return !LoginBonusListPopup::FindIndividual().IsEmpty(); }

Task<> HomeLoginBonus::OnOptionDailyLoginBonus_Enter(HomeGame& home) {
    co_await LoginBonusDailyPopup::Show(true);
    // Without an individual bonus the list would offer nothing but the daily one, so the round
    // ends here.
    if (HasChoice()) home.ChangeState(S::Option_SelectLoginBonus);
}

Task<> HomeLoginBonus::OnOptionSelectLoginBonus_Enter(HomeGame& home) {
    const Text chosen = co_await LoginBonusListPopup::Show();
    // Leaving the list without a choice changes no state, which is the way out of the round.
    if (chosen.IsEmpty()) co_return;
    // Stored before the change of state, because the next handler gets nothing but the home and
    // reads the id from there.
    home.Requests->Option_SelectLoginBonusID = chosen;
    home.ChangeState(chosen == LoginBonusListPopup::Daily ? S::Option_DailyLoginBonus : S::Option_IndividualLoginBonus);
}

Task<> HomeLoginBonus::OnOptionIndividualLoginBonus_Enter(HomeGame& home) {
    const Text id = home.Requests->Option_SelectLoginBonusID;
    // The bonus may have ended since it was chosen. The player then gets a message, and the list
    // isn't opened again.
    if (!LoginBonusSchedules::Find(id)) {
        const Text hasEnded = LocalizeManager::GetWording("LOGINBONUSROOKIE_DEADLINE3");
        co_await CommonPopup::Ask("CommonPopupMini", CommonPopup::ButtonType::Ok, {}, hasEnded,
                                  PopupManager::CloseType::Back);
        co_return;
    }
    co_await LoginBonusIndividualPopup::Show(id, false);
    if (HasChoice()) home.ChangeState(S::Option_SelectLoginBonus);
}
