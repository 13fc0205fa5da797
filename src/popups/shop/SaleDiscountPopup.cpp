/*
 * Runs the dialog for a single discounted sale, from loading its pictures to the decision to
 * leave. InitPopup must store the sale before Begin, because ShowSales and the later steps read
 * m_Sale. All ways out meet in Leave: a confirmed or repeated Close, a finished purchase, and a
 * refusal that can't be overcome.
 */
#include "popups/shop/SaleDiscountPopup.h"

#include "assets/LocalizeManager.h"
#include "core/DateTimeUtil.h"
#include "engine/text/Format.h"
#include "engine/ui/Label.h"
#include "popups/shop/JemStoreItemSale.h"
#include "save/UserData.h"
#include "save/analytics/ActRecord.h"
#include "shop/ShopManager.h"
#include "shop/purchases/PItem.h"
#include "shop/purchases/Purchases.h"
#include "shop/sales/SaleLists.h"
#include "ui/dialogs/CommonPopup.h"

COMPONENT(SaleDiscountPopup, BASE(SalePopup), FIELD(Cell), FIELD(TitleText), FIELD(TextSaleMessage),
          FIELD(TextDiscountRate), FIELD(TextPriceBeforeDiscount), FIELD(Now), FIELD(Comparison),
          OPERATION(OnClick_SaleInfo));

namespace {

// Prefers the cost of the store's item if its store information is there, and falls back to the
// cost in the shop data.
double PriceOf(const SaleItem& sale) {
    const auto item = sale.mPItem();
    return item && item->storeInfo ? item->Cost : sale.mShopData()->cost;
}

} // namespace

// Cutting off the remaining percentage rounds the discount up: 2.99 instead of 9.99 leaves 29.93,
// cut to 29, so the result is 71. Slip keeps a quotient that should be 70 but comes out just below
// it from giving 31 instead of 30. Without a positive price before, the result is 0.
int32_t SaleDiscountPopup::RateOf(double price, double before) {
    constexpr double Slip = 1e-9; // 2.99 can't be stored exactly
    return before > 0 ? 100 - static_cast<int32_t>(price * 100 / before + Slip) : 0;
}

Task<bool> SaleDiscountPopup::Show(Sale sale) {
    co_await LoadPictures({sale});
    const auto fill = [&](const Ref<SaleDiscountPopup>& popup) { popup->InitPopup(sale); };
    const auto closed =
        co_await PopupManager::Instance()->ShowAndWait<SaleDiscountPopup>(PopupManager::CloseType::Hide, fill);
    // Sold is read after closing; it is empty if the player left without buying.
    co_return closed && !closed->Sold().IsEmpty();
}

void SaleDiscountPopup::InitPopup(const Sale& sale) {
    m_Sale = sale;
    m_HasAsked = false;
    Begin(Tab::SaleDiscount);
}

void SaleDiscountPopup::ShowSales() {
    const auto product = m_Sale->mShopData();
    TitleText->SetText(m_Sale->LocalizedName());
    TextSaleMessage->SetText(LocalizeManager::GetWording(Format("SHOPITEM_HEADR_{0}", product->id)));
    Cell->Show(m_Sale, {this, [this](const Sale& wanted) { Buy(wanted); }});
    Now->SetText(m_Sale->GetFormattedPrice());
    // The usual sale may be missing; then the comparison is hidden and its labels aren't written.
    const Sale usual = ShopManager::Instance()->Lists->GetSaleItemByShopId(product->discountsource);
    for (const Ref<SceneObject>& part : Comparison) part->SetActive(static_cast<bool>(usual));
    if (usual) {
        TextPriceBeforeDiscount->SetText(usual->GetFormattedPrice());
        TextDiscountRate->SetText(Format("-{0}%", RateOf(PriceOf(*m_Sale), PriceOf(*usual))));
    }
    Data::User::Shop::SaleInfo& record = *m_Sale->mPlayerSaleInfo;
    // Only the first showing is recorded, so poptime keeps its time and the data isn't saved
    // again.
    if (record.popcount != 0) return;
    record.popcount = 1;
    record.poptime = DateTimeUtil::NowSeconds();
    Data::UserData::Instance()->SaveShopData();
}

// Asks whether the player is sure. At the second try, the dialog closes without a question.
void SaleDiscountPopup::Close() {
    // Ignored during a purchase, and while the question is still open, so that it can't appear
    // twice.
    if (IsBusy() || m_Question.IsRunning()) return;
    // The flag is set as soon as the question is asked. After a no, the dialog stays open, and the
    // next Close leaves at once.
    if (std::exchange(m_HasAsked, true)) Leave(true);
    else m_Question = StartTask(this, AskToLeave());
}

Task<> SaleDiscountPopup::AskToLeave() {
    const auto buttons = [](CommonPopup& question) {
        question.SetCustomButtonText(LocalizeManager::GetWording("SHOPITEM_CHECK_2"),
                                     LocalizeManager::GetWording("SHOPITEM_CHECK_3"));
    };
    const Text body = LocalizeManager::GetWording(Format("SHOPITEM_CHECK_{0}", m_Sale->mShopData()->id));
    if (co_await CommonPopup::Ask("CommonPopupMini", CommonPopup::ButtonType::YesAndNo, "", body,
                                  PopupManager::CloseType::Back, buttons))
        Leave(true);
}

// Calls the base's Close directly, since the one of this class would ask first. The offer counts
// as viewed except when OnRefused closes the dialog.
void SaleDiscountPopup::Leave(bool counts) {
    if (counts) Data::UserData::Instance()->mActRecord->AddViewdSaleDiscountCount(m_Sale->mSaleSetting->offerid);
    PopupBase::Close();
}

Task<> SaleDiscountPopup::AfterSale(Sale) {
    Leave(true);
    co_return;
}

// Closes the dialog if nothing can be bought any more: while the payment store is waiting for the money, or after the
// end of the sale.
void SaleDiscountPopup::OnRefused(const Sale& sale) {
    // After any other refusal the dialog stays open, and the player can try again.
    if (ShopManager::Instance()->Buying->IsPurchaseDeferred(sale->mShopData()->productid) || !sale->IsOnSale())
        Leave(false);
}
