/*
 * Checks whether the monthly subscription goes on, tells the player the result, and restores a
 * subscription on request. The check screen starts Renew in the background and goes on without its
 * answer. When Renew finds a change, it saves showcheckresult, raises m_IsCheckDue and sends an
 * idle home back to Enter, so that a later check screen can show the result. IsCheckDue guards the
 * way into that screen.
 */
#include "home/shop/HomeSubscription.h"

#include "assets/LocalizeManager.h"
#include "core/DateTimeUtil.h"
#include "core/RaisedFlag.h"
#include "engine/async/Wait.h"
#include "home/HomeEntry.h"
#include "home/HomePause.h"
#include "popups/items/LoginBonusVipPopup.h"
#include "popups/shop/SubscriptionLegalPopup.h"
#include "popups/shop/SubscriptionNotices.h"
#include "save/UserData.h"
#include "save/shop/ShopVip.h"
#include "shop/ShopManager.h"
#include "shop/SubscriptionTickets.h"
#include "shop/purchases/Purchases.h"
#include "social/UserDataManager.h"
#include "ui/dialogs/CommonPopup.h"

namespace {

constexpr const char* Dialog = "CommonPopupMini";
constexpr double LeastSecondsToLook = 1; // so that the dialog doesn't flash

Data::User::Shop& Shop() { return *Data::UserData::Instance()->mShop; }

Task<> Tell(const char* title, const char* body) {
    co_await CommonPopup::Ask(Dialog, CommonPopup::ButtonType::Ok, LocalizeManager::GetWording(title),
                              LocalizeManager::GetWording(body), PopupManager::CloseType::Close);
}

} // namespace

bool HomeSubscription::IsCheckDue() const {
    const ShopManager& shop = *ShopManager::Instance();
    // With no recorded purchase and none open at the store, there is nothing to check.
    if (Shop().VIP()->purchase->purchasetime == 0 && !shop.Buying->IsSubscriptionOpen()) return false;
    // A running check blocks a second one. Maintenance only delays the check, since the requests
    // stay set.
    return !m_IsChecking && (m_IsCheckDue || shop.VipCheckInMap) && !shop.Buying->IsPurchaseMaintenance();
}

void HomeSubscription::OnClick_VipCard() {
    if (!m_Home.IsBusy()) StartTask(&m_Home, ShowTerms());
}

Task<> HomeSubscription::ShowTerms() {
    const HomePause pause(m_Home);
    co_await SubscriptionLegalPopup::Show({}, PopupManager::CloseType::Close);
}

// Asks the store whether the subscription was renewed. The player doesn't wait; the result is shown when the home
// rests.
Task<> HomeSubscription::Renew() {
    const auto vip = Shop().VIP();
    // Count and validity are noted before the wait, to be compared afterwards. A count that goes
    // from 3 to 4 is news; if it stays 3 and the validity is the same, Renew adds no result.
    const int32_t months = vip->purchase->count;
    const bool wasValid = vip->IsValid();
    bool goesOn = true;
    {
        // Raised only within this block, because IsCheckDue refuses while it is set and the change
        // to Enter below would lead to no check.
        const RaisedFlag checking(m_IsChecking);
        goesOn = co_await ShopManager::Instance()->Buying->UpdateSubscription();
    }
    if (wasValid && !goesOn) Shop().ExpireVip();
    if (vip->purchase->count > months || vip->IsValid() != wasValid) vip->showcheckresult = true;
    // A result that was saved earlier but not shown yet also gets past this line.
    if (!vip->showcheckresult) co_return;
    UserDataManager::Instance()->Save();
    // If the home is busy now, this keeps the check due for later.
    m_IsCheckDue = true;
    if (!m_Home.IsBusy()) m_Home.ChangeState(STATE::Enter);
}

Task<> HomeSubscription::OnVipCheckMode_Enter() {
    const auto vip = Shop().VIP();
    // Only the server's time can end a month.
    const bool isDue = vip->IsValid() && (vip->IsExpired() || vip->IsTooLong()) && DateTimeUtil::IsServerTimeKnown();
    if (isDue || ShopManager::Instance()->Buying->IsSubscriptionOpen()) StartTask(&m_Home, Renew());
    // Both requests are used up here, or the check would be due again after each visit.
    m_IsCheckDue = ShopManager::Instance()->VipCheckInMap = false;
    if (!vip->showcheckresult && !Shop().CheckVipRewardTicket()) {
        --m_Home.Entry->mOnEnterCnt; // the player has seen nothing
        co_return;
    }
    if (SubscriptionTickets::GiveDue() > 0) co_await LoginBonusVipPopup::Show(vip->reward->Ticket);
    // A subscription that is valid and not on hold gets no dialog here; its tickets were shown
    // above.
    if (!vip->IsValid()) {
        co_await Tell("PURCHASE_MONTHLY", "PURCHASE_VIP_FINISHED_BODY");
        SubscriptionNotices::NoteExpired();
    } else if (vip->IsUpdateHold()) {
        co_await Tell("PURCHASE_MONTHLY", "PURCHASE_SP_RECOVERY_BODY05");
    }
    // Cleared only after the dialogs, so that a saved result is shown again if the game ends
    // before the player has seen it.
    Shop().VIP()->showcheckresult = false; // tickets that fail replace the sections of the save
    UserDataManager::Instance()->Save();
}

Task<> HomeSubscription::OnVipRestoreMode_Enter() {
    if (Shop().IsVipValid()) co_return;
    // Shared with the callback, which may run after this function has gone on. It stays empty
    // until the popup exists, hence the test before closing.
    const Shared<Ref<CommonPopup>> looking = New<Ref<CommonPopup>>();
    const auto show = [looking](const Ref<CommonPopup>& popup) {
        popup->InitPopup(CommonPopup::ButtonType::NoButton, {}, LocalizeManager::GetWording("PURCHASE_SPECIAL_CHECK"),
                         PopupSounds::None);
        *looking = popup;
    };
    PopupManager::Instance()->Show<CommonPopup>(Dialog, PopupManager::CloseType::Close, {&m_Home, show});
    // Started before the request so that both run side by side. An answer after 0.3 seconds waits
    // until 1 second has passed; one after 4 seconds waits no longer.
    const auto leastTime = StartTask(&m_Home, []() -> Task<> { co_await Seconds(LeastSecondsToLook); }());
    co_await ShopManager::Instance()->Buying->RestoreSubscription();
    co_await Until([=] { return !leastTime.IsRunning(); });
    if (*looking) (*looking)->Close();
    // The result is told only once no popup is left, including the one just closed.
    co_await Until([] { return PopupManager::Instance()->GetActivePopupCount() == 0; });
    const bool isFound = Shop().IsVipValid();
    if (isFound) {
        Shop().VIP()->showcheckresult = m_IsCheckDue = true; // so that its tickets are given
        UserDataManager::Instance()->Save();
    }
    co_await Tell("OPTIONSETTINGS_VIPRECOVERY",
                  isFound ? "PURCHASE_SP_RECOVERY_BODY03" : "PURCHASE_SP_RECOVERY_BODY04");
}
