/*
 * Presents the subscription's price, tickets, renewal line and legal text, and reports whether the
 * player chose to buy. Show waits until the dialog has closed and then reads m_Buys, which
 * OnClick_Buy sets to true. InitPopup fills in what is known at once and starts ShowTerms, which
 * brings the legal text later. Without a sale the buy button is hidden, and a member may get the
 * store settings instead.
 */
#include "popups/shop/SubscriptionLegalPopup.h"

#include "assets/LocalizeManager.h"
#include "core/StringUtils.h"
#include "core/define/Common.h"
#include "design/DesignTables.h"
#include "design/events/SettingManifest.h"
#include "engine/text/Format.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"
#include "popups/shop/SubscriptionState.h"
#include "save/UserData.h"
#include "save/shop/ShopVip.h"
#include "shop/store/PaymentStore.h"
#include "ui/dialogs/NetworkErrorPopup.h"
#include "ui/dialogs/PageText.h"
#include "ui/dialogs/WebPage.h"

COMPONENT(SubscriptionLegalPopup, BASE(PopupBase), FIELD(BuyBtnBlock), FIELD(SettingsBlock), FIELD(FreeImage),
          FIELD(PriceText), FIELD(Tickets), FIELD(Renews), FIELD(Terms), FIELD(Paper), OPERATION(OnClick_Buy),
          OPERATION(OnClick_Settings));

namespace {

// Formats the page with a larger headline, and some space between the paragraphs.
Text LayOut(const Text& page) {
    // For "Terms\nA\nB" the headline is "Terms" and the rest is "\nA\nB", so each paragraph keeps
    // its leading break for the replacement. A page without a break becomes all headline.
    const std::string_view text = page.View(), headline = text.substr(0, text.find('\n'));
    const Text paragraphs = text.substr(headline.size());
    return Format("<size=130%>{0}</size>{1}", headline, paragraphs.Replace("\n", "\n<size=50%> </size>\n"));
}

} // namespace

Task<bool> SubscriptionLegalPopup::Show(Shared<SaleItem> sale, PopupManager::CloseType closeType) {
    const auto fill = [=](const Ref<SubscriptionLegalPopup>& popup) { popup->InitPopup(sale); };
    const auto closed = co_await PopupManager::Instance()->ShowAndWait<SubscriptionLegalPopup>(closeType, fill);
    // A null result counts as a no.
    co_return closed && closed->m_Buys;
}

void SubscriptionLegalPopup::InitPopup(const Shared<SaleItem>& sale) {
    constexpr int32_t FirstMonth = 0, LaterMonths = 3;
    const auto tickets = [](int32_t month) {
        return Format("{0:#,0}", Data::User::Shop::GetVipRewardTicketNum(month));
    };
    const auto manifest = GetTables().mSettingManifest;
    // Cleared on each filling, so that an earlier yes cannot carry over.
    m_Buys = false;
    const bool isMember = Data::UserData::Instance()->mShop->IsVipValid();
    BuyBtnBlock->SetActive(static_cast<bool>(sale));
    // ShowSettings uses the store and the purchase without checking them, so the button needs both
    // a member and a current store.
    SettingsBlock->SetActive(!sale && isMember && PaymentStore::Current());
    FreeImage->SetActive(sale && manifest && manifest->showVipFreeTrial != 0);
    if (sale)
        PriceText->SetText(StringUtils::SafeFormat(LocalizeManager::GetWording("PURCHASE_MONTHLY_PRICE_FORMAT"),
                                                   sale->GetFormattedPrice()));
    Tickets->SetText(StringUtils::SafeFormat(LocalizeManager::GetWording("PURCHASE_PASS_TICKETS_LINE"),
                                             tickets(FirstMonth), tickets(LaterMonths)));
    Renews->SetText(isMember ? SubscriptionState::Period() : LocalizeManager::GetWording("PURCHASE_PASS_RENEWS_LINE"));
    Terms->SetText("");
    Paper->SetVerticalPosition(1);
    StartTask(this, ShowTerms());
}

// Loads the terms. If that fails, the dialog closes.
Task<> SubscriptionLegalPopup::ShowTerms() {
    const Text terms = co_await FetchPageText(WebPage::WithTime(Define::Common::VipLicenseURL()));
    // The player may have closed the dialog during the download, and then its labels must be left
    // alone.
    if (HasClosed()) co_return;
    if (terms.IsEmpty()) NetworkErrorPopup::ShowFor(this);
    else Terms->SetText(LayOut(terms));
}

void SubscriptionLegalPopup::OnClick_Buy() {
    // Must be set before closing, since Show reads it afterwards.
    m_Buys = true;
    Close();
}

Task<> SubscriptionLegalPopup::ShowSettings() {
    // As a local of the coroutine, it lasts until the store call has finished.
    const Hold whileTheyAreOpen(this);
    const auto purchase = Data::UserData::Instance()->mShop->VIP()->purchase;
    co_await PaymentStore::Current()->ShowSubscription(purchase->productid, purchase->receiptid);
}
