// Purchases in the jewel store.
#include "analytics/ShopLogs.h"
#include "assets/LocalizeManager.h"
#include "core/RaisedFlag.h"
#include "core/define/Ad.h"
#include "popups/shop/JemStorePopup.h"
#include "popups/shop/JemStoreShelves.h"
#include "popups/shop/MarketThanks.h"
#include "popups/shop/PurchaseErrorPopup.h"
#include "popups/shop/SubscriptionLegalPopup.h"
#include "popups/shop/SubscriptionNotices.h"
#include "popups/shop/VipItemBuyPopup.h"
#include "save/UserData.h"
#include "save/items/Item.h"
#include "save/shop/Ad.h"
#include "save/shop/ShopVip.h"
#include "session/ServiceState.h"
#include "shop/ShopManager.h"
#include "shop/purchases/PurchaseManager.h"
#include "shop/purchases/Purchases.h"
#include "shop/sales/SaleLists.h"
#include "ui/LatePicture.h"
#include "ui/dialogs/CommonPopup.h"
#include "ui/dialogs/UiHooks.h"
#include "ui/header/CockpitHeader.h"

using Define::ActionLog::GET_SPOT;
using Define::ActionLog::USE_SPOT;
using CostType = SaleItem::Product::CostType;

namespace {

constexpr int32_t PresentAdvert = 5; // for the analytics

Text Wording(const char* key) { return LocalizeManager::GetWording(key); }

} // namespace

// Loads the prices, and then completes earlier payments whose goods haven't arrived.
Task<> JemStorePopup::Open() {
    Purchases& buying = *ShopManager::Instance()->Buying;
    // InitPopup has already filled the shelves, so they are filled again only if prices have
    // arrived just now.
    if (!buying.IsCompleteGetTierInfo() && co_await buying.GetTierInfo()) FillAll();
    // From here on each Fill brings the notices up to date too. The loop below does it for the
    // shelves that are already filled.
    m_HasAsked = true;
    for (const Side& side : Sides) {
        if (side.Shelves) side.Shelves->ShowEmpty();
        // The player may switch to the other side next, so its picture is loaded now.
        for (const Ref<SceneObject>& part : side.Parts)
            if (const Ref<LatePicture> picture = part->GetComponent<LatePicture>()) picture->Load();
    }
    if (buying.IsPurchaseMaintenance() || buying.IsRemainTransaction(Tab::Purchase).IsEmpty()) co_return;
    if (!co_await buying.CheckUser(false)) co_return;
    // The player can start a purchase or close the window during the waits above. Restoring
    // therefore waits for its turn, and is skipped if the window is gone.
    co_await Until([this] { return !m_IsBusy; });
    if (IsShowing()) co_await Restore();
}

Task<> JemStorePopup::Restore() {
    // Declared outside the block, because m_IsBusy falls at the end of the block and Close does
    // nothing before that.
    Sale sale;
    {
        const RaisedFlag busy(m_IsBusy);
        Purchases& buying = *ShopManager::Instance()->Buying;
        const MarketThanks::HeldBack heldBack;
        // The remaining payments are read again, since time has passed since Open looked at them.
        // A null result leaves the store open.
        sale = co_await buying.Restore(buying.IsRemainTransaction(Tab::Purchase));
        if (sale) co_await MarketThanks::HandOver(sale);
    }
    if (!sale) co_return;
    m_HasBought = true;
    Close();
}

Task<> JemStorePopup::Buy(Sale sale) {
    // No wait stands between this test and raising the flag, so a second tap can't slip in between
    // them.
    if (m_IsBusy) co_return;
    // Tells whether the store closes afterwards: true after a purchase for money or an advert, and
    // for tickets only if the subscription was bought on the way. The inner block ends first,
    // because Close is ignored while m_IsBusy is up.
    bool isOver = false;
    {
        const RaisedFlag busy(m_IsBusy);
        const auto product = sale->mShopData();
        // The present is recognized by its id before the cost type is looked at, as an advert pays
        // for it.
        if (product->id == StoreGoods::PresentProduct) {
            isOver = co_await WatchAdvert(sale);
        } else {
            co_await ShopManager::CheckRemoteABLoaded(product);
            // Whatever doesn't cost tickets is taken to cost money. The callback in Fill has
            // already sent goods for jewels to BuyWithJewels.
            isOver = product->costtype == static_cast<int32_t>(CostType::VipTickets) ? co_await BuyWithTickets(sale)
                                                                                     : co_await BuyWithMoney(sale);
        }
    }
    if (isOver) Close();
}

Task<bool> JemStorePopup::BuyWithMoney(Sale sale) {
    // A subscription goes on to the payment only if its legal dialog returns true. Other goods
    // skip the dialog.
    if (sale->IsSubscription() && !co_await SubscriptionLegalPopup::Show(sale)) co_return false;
    // Stays alive until the method returns, so it spans both the payment and HandOver. It has to
    // be declared ahead of them.
    const MarketThanks::HeldBack heldBack;
    const Ref<ShopManager> shop = ShopManager::Instance();
    if (!co_await shop->Buying->PurchaseShopItem(sale)) {
        // After a failed payment the shelves are renewed if the sale has ended, or if the player
        // turns out to be a subscriber. Otherwise the goods are still right and stay as they are.
        const bool isMember = sale->IsSubscription() && Data::UserData::Instance()->mShop->IsVipValid();
        if (!isMember && sale->IsOnSale()) co_return false;
        shop->Lists->CreateOnSaleDict(sale->ShopMode());
        FillAll(); // without sales that have ended
        co_return false;
    }
    // Set before the wait, so that the purchase already counts while the goods are being handed
    // over.
    m_HasBought = true;
    co_await MarketThanks::HandOver(sale);
    co_return true;
}

// Returns the subscription if the player can buy it now to get tickets, or else null.
JemStorePopup::Sale JemStorePopup::FindPass() {
    // Without a way to pay, or offline, there is no offer: Welcome then stays silent, and
    // BuyWithTickets explains the shortage instead.
    const bool canPay = PurchaseManager::Instance()->CanMakePayments() && !GetService().OfflineMode;
    return canPay && !Data::UserData::Instance()->mShop->IsVipValid() ? ShopManager::Instance()->Lists->GetVipSaleItem()
                                                                      : nullptr;
}

Task<bool> JemStorePopup::OfferPass(Sale pass) {
    // The payment starts only if the notice returns true. Callers have already raised m_IsBusy, so
    // this goes straight to BuyWithMoney; Buy would return at once.
    co_return co_await SubscriptionNotices::TellTicketsShort() && co_await BuyWithMoney(pass);
}

// Offers the subscription once to players who have never had it.
Task<> JemStorePopup::Welcome() {
    const Shared<Data::UserData> data = Data::UserData::Instance();
    const auto vip = data->mShop->VIP();
    const Sale pass = FindPass();
    // The order of the tests matters: the offer is marked as made only after the first two have
    // passed, so players who can't pay now can still get it on a later visit.
    if (!pass || vip->Purchasecount() > 0 || std::exchange(vip->showencouragepop, true)) co_return;
    // Saved before the offer appears, so that it isn't repeated if the game ends meanwhile.
    data->SaveShopData();
    bool isOver = false;
    {
        const RaisedFlag busy(m_IsBusy);
        isOver = co_await OfferPass(pass);
    }
    if (isOver) Close();
}

// Buys something for tickets. Returns false even then, so that the store stays open: the player may have tickets left.
Task<bool> JemStorePopup::BuyWithTickets(Sale sale) {
    const auto product = sale->mShopData();
    if (!ShopManager::CanPay(*product)) {
        // The one path here that can return true: buying the subscription closes the store, as
        // other purchases for money do.
        if (const Sale pass = FindPass()) co_return co_await OfferPass(pass);
        // Without an offer, subscribers read one text. Others, who can't pay at the moment or have
        // no subscription on sale, read the second.
        const bool isSubscriber = Data::UserData::Instance()->mShop->IsVipValid();
        co_await CommonPopup::Ask(
            "CommonPopupMini", CommonPopup::ButtonType::Ok, Wording("PURCHASE_NOT_ENOUGH_VIPTICKET_TITLE"),
            Wording(isSubscriber ? "PURCHASE_NOT_ENOUGH_VIPTICKET_BODY" : "PURCHASE_NOT_ENOUGH_VIPTICKET_BODY2"),
            PopupManager::CloseType::Back);
        co_return false;
    }
    if (!co_await VipItemBuyPopup::Show(sale)) co_return false;
    co_await Take(sale, USE_SPOT::BuyVip, GET_SPOT::BuyVip);
    co_return false;
}

// Completes a purchase for tickets or jewels. Updates the shelves if the sale was limited, or has ended while the
// player was looking at it.
Task<> JemStorePopup::Take(Sale sale, USE_SPOT use, GET_SPOT get) {
    const Ref<ShopManager> shop = ShopManager::Instance();
    const ShopManager::Purchase purchase{.Use = use, .UseId = sale->mShopData()->id, .Get = get};
    // The sale is tested again, since dialogs were open in between. If it has ended, BuySaleItem
    // isn't called and nothing is spent.
    const bool isTaken = sale->IsOnSale() && shop->BuySaleItem(*sale, purchase);
    // Keeps earlier purchases: after one success and one failure the flag is still true.
    m_HasBought |= isTaken;
    Header->SetNumContentsButton_VipTicket(Data::UserData::Instance()->mItem->AllVipTicket());
    if (isTaken) co_await MarketThanks::HandOver(sale);
    else co_await PurchaseErrorPopup::TellOver();
    // A refused sale goes on to the refill even if it has no limit.
    if (isTaken && !sale->HaveLimit()) co_return;
    // Callers hold m_IsBusy, so the player can't have changed sides, and m_Side is still the side
    // of the sale.
    shop->Lists->CreateOnSaleDict(Sides[m_Side].Sells);
    Fill(m_Side);
}

Task<bool> JemStorePopup::WatchAdvert(Sale sale) {
    // The answer comes through the reply, and this task is suspended in Get until then.
    const Reply<bool> watched;
    UiHooks::OfferAdvert(Define::Ad::UseType::Present, watched);
    if (!co_await watched.Get()) {
        FillAll(); // there may be no more adverts today
        co_return false;
    }
    const MarketThanks::HeldBack heldBack;
    // The advert has paid, hence IsPaidFor. Take leaves it unset, as its goods still cost tickets
    // or jewels.
    const ShopManager::Purchase purchase{.IsPaidFor = true, .Get = GET_SPOT::AdMovie, .GetId = PresentAdvert};
    // The sale can be refused even after the advert. Then m_HasBought stays as it was and the
    // store remains open.
    if (!ShopManager::Instance()->BuySaleItem(*sale, purchase)) {
        co_await CommonPopup::Ask("CommonPopupMini", CommonPopup::ButtonType::Ok, {}, Wording("COMMON_ERROR"));
        co_return false;
    }
    ActionLog::SendAdvertWatch(PresentAdvert, true, Data::UserData::Instance()->mAd->GetViewCountDay_Present(),
                               sale->mShopData()->GetJewels().Free);
    m_HasBought = true;
    co_await MarketThanks::HandOver(sale);
    co_return true;
}

// Buys something for jewels. Players with too few are led to the first page, which sells jewels.
Task<> JemStorePopup::BuyWithJewels(Sale sale) {
    if (m_IsBusy) co_return;
    // Keeps the player's answer until the block has ended, because Turn ignores calls while
    // m_IsBusy is up.
    bool lacksJewels = false;
    {
        const RaisedFlag busy(m_IsBusy);
        const auto product = sale->mShopData();
        co_await ShopManager::CheckRemoteABLoaded(product);
        if (!ShopManager::CanPay(*product)) {
            lacksJewels = co_await CommonPopup::Ask("CommonPopupMini", CommonPopup::ButtonType::ShopAndClose,
                                                    Wording("PURCHASE_NOT_ENOUGH_COIN_TITLE"),
                                                    Wording("PURCHASE_NOT_ENOUGH_COIN_BODY"));
        } else {
            // Take returns no result: the store stays open whether the purchase succeeded or not.
            co_await Take(sale, USE_SPOT::BuyShop, GET_SPOT::BuyShop);
        }
    }
    if (lacksJewels) Turn(0);
}
