#include "engine/async/Reply.h"
#include "save/UserData.h"
#include "save/analytics/ActRecord.h"
#include "save/shop/ShopVip.h"
#include "server/ConnectingPanel.h"
#include "server/records/GoodsRecords.h"
#include "shop/ShopManager.h"
#include "shop/purchases/PurchaseManager.h"
#include "shop/purchases/Purchases.h"

namespace {

using Charge = PurchaseDelivery::Charge;
using Outcome = PurchaseDelivery::Outcome;

constexpr int32_t VipProduct = 5000, HasEnded = 3;

PurchaseManager& Store() { return *PurchaseManager::Instance(); }

} // namespace

// Delivers the subscriptions that are open in the store. Returns whether the player has got anything.
Task<bool> Purchases::TakeSubscriptions(PurchaseDelivery::Charge charge) {
    const auto product = ShopManager::Find(VipProduct);
    bool hasGot = false;
    for (const auto& paid :
         product ? Store().GetRestoreProductList(product->productid) : List<Shared<PaymentStore::Product>>::Empty()) {
        const Sale sale = GetRestoreSaleItem(paid->Id);
        if (sale) hasGot |= co_await m_Delivery.Deliver(sale, Note(*paid), charge) == Outcome::Given;
    }
    co_return hasGot;
}

Task<bool> Purchases::Renew() {
    const Turn turn(*this);
    co_await turn.Comes();
    co_await m_Delivery.Settle();
    const Shared<Data::UserData> data = Data::UserData::Instance();
    const auto vip = data->mShop->VIP();
    bool isRunning = false;
    if (vip->IsValid()) {
        if (vip->purchase->ostype != Data::User::Shop::CuurentOSType) co_return false;
        const auto answer = co_await m_Calls.AskSubscription(vip->purchase->productid, vip->purchase->receiptid);
        if (!answer) {
            vip->HoldUpdate(); // the player keeps it while the server can't be reached
            co_return true;
        }
        const auto& period = *answer.Record;
        isRunning = period.Status != HasEnded;
        const bool isLonger = vip->purchase->expiretime < period.ExpiryAt;
        if (vip->purchase->expiretime > period.ExpiryAt + Data::User::Shop::VipInfo::LongestPeriod) {
            vip->Update(period.ExpiryAt, period.Count); // the end was too late, because the clock was ahead
            data->SaveShopData();
        } else if (vip->purchase->count < period.Count && (isLonger || !isRunning)) {
            const auto product = ShopManager::Find(VipProduct);
            const Data::UserData::Together together;
            vip->Update(period.ExpiryAt, period.Count);
            ShopManager::Instance()->VipCheckInMap = true;
            data->mActRecord->AddPurchaseLog(product->id, product->doller, product->cost);
        } else if (isRunning && !isLonger) {
            vip->HoldUpdate(); // the store is still waiting for the money
        }
    }
    const bool hasGot = co_await TakeSubscriptions(Charge::Renewed);
    co_return isRunning || (hasGot && !vip->IsExpired());
}

// Delivers open purchases, or else asks the store for older ones.
Task<bool> Purchases::FindSubscription() {
    const Turn turn(*this);
    co_await turn.Comes();
    co_await m_Delivery.Settle();
    if (co_await TakeSubscriptions(Charge::Restored)) co_return true;
    const auto listOpen = [] {
        auto orders = List<Text>::Empty();
        for (const auto& open : Store().GetRestoreProductList()) orders.Add(open->TransactionId);
        return orders;
    };
    const List<Text> before = listOpen();
    const Reply<bool> answer;
    const Subscription hears = Store().OnRestoreComplete.AppendOnce(Process, Callback<bool>(answer));
    if (const Ref<ConnectingPanel> panel = ConnectingPanel::Find())
        panel->Show(ConnectingPanel::ConnectType::Store, false);
    Store().RestorePurchases();
    const bool isComplete = co_await answer.GetWithin(LongestAnswer);
    hears.Dispose(); // touches are blocked as long as there is a listener
    const bool hasGot = isComplete && co_await TakeSubscriptions(Charge::Restored);
    // Closes subscriptions of other players, which would block a new one. The store still remembers them.
    for (const auto& open : Store().GetRestoreProductList())
        if (PurchaseManager::IsSubscription(open->Id) && !before.Contains(open->TransactionId))
            m_Delivery.Drop(Note(*open));
    co_return hasGot;
}
