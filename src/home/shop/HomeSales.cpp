/*
 * Selects the discount or offer that opens by itself, and runs the screens for sales, offers,
 * discounts and the jewel box. A selection leaves its product id in m_Popped, and the screen takes
 * it out on entry; a screen that finds -1 was opened in another way, and counts no refusal and
 * logs no dialog. BeginVisit must come first in a visit. IsDiscountDue clears both selections, so
 * it belongs before IsOfferDue.
 */
#include "home/shop/HomeSales.h"

#include "analytics/ShopLogs.h"
#include "assets/LocalizeManager.h"
#include "core/DateTimeUtil.h"
#include "core/define/IslandTutorialData.h"
#include "core/define/Item.h"
#include "guide/tutorials/FunctionReleaseManager.h"
#include "guide/tutorials/TutorialUIManager.h"
#include "home/HomeRequests.h"
#include "home/puzzle/HomeStages.h"
#include "home/shop/HomePurchases.h"
#include "home/shop/HomeSubscription.h"
#include "popups/items/GetItemPopup.h"
#include "popups/shop/JemBoxPopup.h"
#include "popups/shop/SaleDiscountPopup.h"
#include "popups/shop/SpecialOfferPopup.h"
#include "save/UserData.h"
#include "save/analytics/ActRecord.h"
#include "save/player/Player.h"
#include "save/shop/Shop.h"
#include "shop/ShopManager.h"
#include "shop/purchases/Purchases.h"
#include "shop/sales/SaleLists.h"
#include "shop/sales/SaleOffers.h"

namespace {

constexpr auto Purpose = Define::ActionLog::CHARGE_LIST_TYPE::Manual;
constexpr int32_t SalePlace = 1, OfferPlace = 2, DiscountPlace = 3; // for the analytics

Data::UserData& Save() { return *Data::UserData::Instance(); }

void NoteRelease(const SaleItem& sale) {
    // Only the first showing is logged as a release, so IsOfferDue must call this before it raises
    // the count.
    if (sale.mPlayerSaleInfo->popcount != 0) return;
    const SaleSettingDatas::SaleSettingData& setting = *sale.mSaleSetting;
    ActionLog::Send_offer_release(
        {.offer_id = setting.offerid, .start_time = setting.starttime, .end_time = setting.endtime});
}

// Counts that the player has refused an offer that opened by itself.
void NoteRefusal(const Shared<SaleItem>& sale) {
    if (!sale) return;
    sale->CountRefusal();
    Save().SaveShopData();
}

} // namespace

void HomeSales::BeginVisit() {
    m_HasShownDiscount = false;
    // An id whose screen was never entered would otherwise be charged to the next screen.
    m_Popped = -1;
}

// True if no purchase or payment is pending. Otherwise nothing is offered.
bool HomeSales::IsFree() const {
    return !m_Home.Subscription->IsChecking() && !m_Home.Purchases->HasRemaining() &&
           !ShopManager::Instance()->Buying->IsWaitingForMoney() &&
           DateTimeUtil::NowSeconds() >= Save().mPlayer->InterruptIntervalTime;
}

bool HomeSales::IsDiscountDue() {
    // Cleared before the checks, so that a false result leaves no selection from an earlier round.
    m_Discount = m_Offer = nullptr;
    // Only once per visit: a discount that can't be shown would otherwise stay due forever.
    if (m_HasShownDiscount || !IsFree() || !Save().mActRecord->IsEnableShowSaleDiscount()) return false;
    const Ref<ShopManager> shop = ShopManager::Instance();
    const Shared<SaleItem> discount = shop->Offers->GetSaleDiscountItem();
    // The product that is discounted must be in the lists itself. If it isn't, the visit's one
    // chance is not used up, and a later call tries again.
    if (!discount || !shop->Lists->GetSaleItemByShopId(discount->mShopData()->discountsource)) return false;
    NoteRelease(*discount);
    m_Discount = discount;
    m_HasShownDiscount = true;
    m_Popped = discount->mShopData()->id;
    return true;
}

bool HomeSales::IsOfferDue(Tab tab) {
    if (m_HasShownDiscount || !IsFree()) return false;
    // Other tabs only test what this call has selected. If it selects a special offer, the call
    // for Tab::Sale returns false and the next one, for Tab::SpecialOffer, returns true.
    if (tab == Tab::Sale) m_Offer = ShopManager::Instance()->Offers->GetOfferPopupItem();
    if (!m_Offer || m_Offer->ShopMode() != tab) return false;
    NoteRelease(*m_Offer);
    // Counted and saved before the screen opens, so the showing counts even if the game ends
    // during it.
    ++m_Offer->mPlayerSaleInfo->popcount;
    Save().mShop->mPoppedTime = DateTimeUtil::NowSeconds();
    Save().SaveShopData();
    m_Popped = m_Offer->mShopData()->id;
    return true;
}

Task<> HomeSales::ShowOffers(Tab tab, int32_t place) {
    const int32_t popped = std::exchange(m_Popped, -1);
    const List<int32_t> bought = co_await SpecialOfferPopup::Show(tab, Purpose);
    // Any purchase prevents a refusal, but the log asks for the popped product itself. If 41
    // popped and only 7 was bought, no refusal is counted, yet 41 is logged as not bought.
    if (popped > 0 && bought.IsEmpty()) NoteRefusal(m_Offer);
    ShopManager::Instance()->Lists->CreateOnSaleDict(tab);
    if (popped > 0) ActionLog::SendSaleDialog(popped, bought.Contains(popped), place);
}

Task<> HomeSales::OnSale_Enter() { co_await ShowOffers(Tab::Sale, SalePlace); }

Task<> HomeSales::OnOffer_Enter() {
    using Lesson = Define::IslandTutorialData::Id;
    // The lessons are requested before the popup opens. The flags are only read here, so a lesson
    // is requested at each entry until its flag is set elsewhere.
    for (const Lesson lesson : {Lesson::SpecialOffer, Lesson::SpecialOffer2})
        if (!Save().mPlayer->IslandTutorialFlag.IsOn(static_cast<int32_t>(lesson)))
            TutorialUIManager::Instance()->RequestTutorial(lesson);
    co_await ShowOffers(Tab::SpecialOffer, OfferPlace);
}

Task<> HomeSales::OnSaleDiscount_Enter() {
    // Taken before the early return below, so that the id can't stay behind for another screen.
    const int32_t popped = std::exchange(m_Popped, -1);
    // A paid discount is delivered even if its time is over.
    Purchases& buying = *ShopManager::Instance()->Buying;
    if (const Text paid = buying.IsRemainTransaction(Tab::SaleDiscount); !paid.IsEmpty())
        m_Discount = buying.GetRestoreSaleItem(paid);
    // Reached with null if the screen was opened with neither a selected nor a paid discount.
    if (!m_Discount) co_return;
    const bool isBought = co_await SaleDiscountPopup::Show(m_Discount);
    if (popped > 0 && !isBought) NoteRefusal(m_Discount);
    if (popped > 0) ActionLog::SendSaleDialog(popped, isBought, DiscountPlace);
}

Task<> HomeSales::OnJemBox_Enter() {
    // Taking the request clears it, so only one visit explains the box at once.
    const bool isLesson = std::exchange(m_Home.Requests->ExplainsJewelBox, false);
    const JemBoxPopup::Visit visit =
        co_await JemBoxPopup::Show(Purpose, isLesson ? JemBoxPopup::Help::AtOnce : JemBoxPopup::Help::WithStage);
    if (visit.Jewels > 0)
        co_await GetItemPopup::ShowAndCount(
            {{.ItemId = static_cast<int32_t>(Define::Item::Id::PaidJewel), .Num = visit.Jewels}},
            LocalizeManager::GetWording("PURCHASE_THANKS2"), PopupManager::CloseType::Close);
    // Independent of the jewels above: a visit can bring both, and then the thanks come first.
    if (visit.Plays) m_Home.SetCallbackToIdle({&m_Home, [this] { m_Home.Stages->OpenPlayPopup(); }});
}
