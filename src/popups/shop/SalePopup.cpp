/*
 * Runs the purchases of an offer dialog, from listing the sales to delivering the goods. Begin
 * shows the sales and starts Open, which fetches missing prices and then restores a payment left
 * unfinished. A new purchase goes through Sell: Pay takes the price, Receive hands over the goods,
 * and AfterSale or OnRefused follows. Both paths raise m_IsBusy, and meanwhile Sell, Close and
 * OpenHelp do nothing.
 */
#include "popups/shop/SalePopup.h"

#include "analytics/ShopLogs.h"
#include "assets/LinkBannerManager.h"
#include "assets/LocalizeManager.h"
#include "core/RaisedFlag.h"
#include "core/define/Common.h"
#include "engine/async/Reply.h"
#include "island/designs/IslandDesigns.h"
#include "popups/shop/JemStorePopup.h"
#include "popups/shop/MarketQuestion.h"
#include "popups/shop/MarketThanks.h"
#include "popups/shop/PurchaseErrorPopup.h"
#include "server/ConnectingPanel.h"
#include "shop/ShopManager.h"
#include "shop/purchases/PItem.h"
#include "shop/purchases/Purchases.h"
#include "shop/sales/SaleLists.h"
#include "ui/dialogs/PopupManager.h"
#include "ui/dialogs/WebViewDialog.h"

COMPONENT(SalePopup, BASE(PopupBase));

using Define::ActionLog::GET_SPOT;
using Define::ActionLog::USE_SPOT;
using CostType = SaleItem::Product::CostType;

namespace {

// Sends the purchase to the analytics if it was a step of an offer.
void TellOffer(const SaleItem& sale) {
    if (sale.mSaleSetting->specialofferid == -1) return;
    const auto product = sale.mShopData();
    // May be null. The log then gets the product's own cost and an empty currency code.
    const auto item = sale.mPItem();
    const auto jewels = product->GetJewels();
    ActionLog::Send_offer_charges({.offer_id = sale.mSaleSetting->specialofferid,
                                   .purchase_seg = product->cost != 0,
                                   .product_id = product->productid,
                                   .cost_doll = product->doller,
                                   .cost = item ? item->Cost : product->cost,
                                   .currency_code = item ? item->CurrencyCode : Text(""),
                                   .charge_free_ccy = jewels.Free,
                                   .charge_paid_ccy = jewels.Paid,
                                   .unlock_num = sale.mPlayerSaleInfo->buycount});
}

} // namespace

List<SalePopup::Sale> SalePopup::OnSale(Tab tab) {
    auto sales = List<Sale>::Empty();
    for (const auto& [offer, sale] : SaleLists::Sales(ShopManager::Instance()->Lists->GetSaleDict(tab)))
        if (sale->IsOnSale()) sales.Add(sale);
    const auto rank = [](const Sale& sale) {
        return std::pair(sale->mSaleSetting->priority, sale->mPlayerSaleInfo->starttime);
    };
    // The arguments are swapped to sort downwards: higher priority first, then the later start. As
    // pairs of priority and start, (2, 100), (1, 900), (2, 300) become (2, 300), (2, 100), (1,
    // 900).
    sales.Sort([&](const Sale& a, const Sale& b) { return rank(b) < rank(a); });
    return sales;
}

Task<> SalePopup::LoadPictures(List<Sale> sales) {
    auto missing = List<Text>::Empty();
    for (const Sale& sale : sales)
        for (const Text& address : {sale->mSaleSetting->bgUrl, sale->mSaleSetting->buildingImageUrl})
            if (address.View().starts_with("http")) missing.Add(address);
    // The first round tries all URLs, the second only those that failed. The error is shown
    // between the rounds, not after the last one.
    for (const bool isLast : {false, true}) {
        auto failed = List<Text>::Empty();
        {
            // Held in a block of its own, so that it is released before the error dialog below
            // appears.
            const ConnectingPanel::Held waits(false);
            for (const Text& address : missing)
                if (!co_await LinkBannerManager::Instance()->GetSprite(address)) failed.Add(address);
        }
        missing = failed;
        if (missing.IsEmpty() || isLast) co_return;
        co_await PopupManager::ShowRemoteABDLError(0);
    }
}

void SalePopup::Begin(Tab tab) {
    // Must be set before ShowSales, since overrides read the tab through Sells.
    m_Tab = tab;
    m_IsBusy = false;
    m_Sold = List<int32_t>::Empty();
    InitBtnLow();
    ShowSales();
    StartTask(this, Open());
}

void SalePopup::Close() {
    if (!m_IsBusy) PopupBase::Close();
}

void SalePopup::OpenHelp() {
    if (!m_IsBusy) WebViewDialog::Show(Define::Common::SaleHelpURL(), LocalizeManager::GetWording("COMMON_HELP"));
}

Task<> SalePopup::Open() {
    const Ref<ShopManager> shop = ShopManager::Instance();
    Purchases& buying = *shop->Buying;
    if (!buying.IsCompleteGetTierInfo() && co_await buying.GetTierInfo()) {
        // Must come before ShowSales, which may list the sales through OnSale and so read this
        // dictionary.
        shop->Lists->CreateOnSaleDict(m_Tab);
        ShowSales();
    }
    const Text paid = buying.IsRemainTransaction(m_Tab);
    // Evaluated from left to right, so the user is checked only if a payment remains and there is
    // no maintenance.
    if (paid.IsEmpty() || buying.IsPurchaseMaintenance() || !co_await buying.CheckUser(false)) co_return;
    // The player may have started a purchase during the waits above. The restore waits for its
    // end, and is dropped if the dialog was closed by then.
    co_await Until([this] { return !m_IsBusy; });
    if (!IsShowing()) co_return;
    // Declared outside the block, since AfterSale needs it after m_IsBusy has fallen.
    Sale sale;
    {
        const RaisedFlag busy(m_IsBusy);
        const MarketThanks::HeldBack heldBack;
        sale = co_await buying.Restore(paid);
        if (sale) co_await Receive(sale);
    }
    if (sale) co_await AfterSale(sale);
}

Task<> SalePopup::Sell(Sale sale) {
    if (m_IsBusy) co_return;
    bool isSold = false;
    {
        // Raised before the first wait, so that a second tap can't start another purchase while
        // this one is loading or paying.
        const RaisedFlag busy(m_IsBusy);
        co_await ShopManager::CheckRemoteABLoaded(sale->mShopData());
        const MarketThanks::HeldBack heldBack;
        isSold = co_await Pay(sale);
        if (isSold) co_await Receive(sale);
    }
    if (isSold) co_await AfterSale(sale);
    else OnRefused(sale);
}

// Returns true only if the goods may be handed over. Products for money go through Purchases, all
// others through BuySaleItem; free ones skip the check of the player's means.
Task<bool> SalePopup::Pay(Sale sale) {
    const auto product = sale->mShopData();
    const bool isFree = product->cost == 0;
    if (!isFree && product->costtype == static_cast<int32_t>(CostType::Money))
        co_return co_await ShopManager::Instance()->Buying->PurchaseShopItem(sale);
    // The result is false even if the player visits the store and gets jewels there, so they have
    // to tap the buy button again.
    if (!isFree && !ShopManager::CanPay(*product)) {
        if (co_await MarketQuestion::Ask("JewelShortagePopup"))
            co_await JemStorePopup::Show(Define::ActionLog::CHARGE_LIST_TYPE::Other);
        co_return false;
    }
    const ShopManager::Purchase purchase{.IsPaidFor = isFree,
                                         .Use = USE_SPOT::BuyOffer,
                                         .UseId = product->id,
                                         .Get = GET_SPOT::BuyOffer,
                                         .GetId = product->id};
    // The sale may have ended while the dialog was open, so this is checked right before buying.
    // An ended sale and a failed purchase both lead to the same message.
    if (sale->IsOnSale() && ShopManager::Instance()->BuySaleItem(*sale, purchase)) co_return true;
    co_await PurchaseErrorPopup::TellOver();
    co_return false;
}

Task<> SalePopup::HandOver(Sale sale) { co_await MarketThanks::HandOver(sale); }

Task<> SalePopup::Receive(Sale sale) {
    // Added before the wait in HandOver, so Sold includes this product while the goods are still
    // being shown.
    m_Sold.Add(sale->mShopData()->id);
    for (const auto& item : sale->mShopData()->items)
        if (item->type == ShopItemDatas::Item::ItemType::Normal) IslandDesigns::Build(item->itemid);
    co_await HandOver(sale);
    // Must come before the reset, since it logs the buycount of the same record.
    TellOffer(*sale);
    sale->mPlayerSaleInfo->ResetCurrentBuyCount(); // for the next step
}

// If the sale has ended meanwhile, shows the remaining ones.
void SalePopup::OnRefused(const Sale& sale) {
    if (!sale->IsOnSale()) ShowSales();
}

Task<> SalePopup::AfterSale(Sale) {
    // Works only because Sell and Open let m_IsBusy fall before they call AfterSale; a busy dialog
    // ignores Close.
    Close();
    co_return;
}
