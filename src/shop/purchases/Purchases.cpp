/*
 * Carries a purchase from the player's tap to the delivered goods and picks up those that were
 * interrupted. The public methods start coroutines on the ShopManager, and these wait for their
 * Turn before they work with the store and the log. Buy first delivers what is already paid, then
 * checks limit and account, saves the sale in the log, pays in the store and hands the transaction
 * to m_Delivery. Restoring takes the same way from an open purchase: GetRestoreSaleItem finds its
 * sale, Note logs it and Bring delivers it. The log in PurchaseManager is the shared memory of all
 * this and is saved at each step, so that a restart can continue from it.
 */
#include "shop/purchases/Purchases.h"

#include "analytics/SessionLogs.h"
#include "analytics/ShopLogs.h"
#include "assets/LocalizeManager.h"
#include "core/RaisedFlag.h"
#include "core/device/ZUNBridge.h"
#include "design/DesignTables.h"
#include "engine/files/Log.h"
#include "engine/text/Format.h"
#include "popups/player/AgeVerificationPopup.h"
#include "popups/shop/MarketThanks.h"
#include "popups/shop/PurchaseErrorPopup.h"
#include "save/UserData.h"
#include "save/analytics/ActiionLogSaves.h"
#include "save/player/Player.h"
#include "server/ConnectingPanel.h"
#include "server/records/GoodsRecords.h"
#include "shop/ShopManager.h"
#include "shop/purchases/PItem.h"
#include "shop/purchases/PurchaseManager.h"
#include "shop/sales/SaleOffers.h"
#include "shop/store/StoreReceipt.h"
#include "ui/dialogs/CommonPopup.h"
#include "ui/dialogs/MaintenancePopup.h"

#include <algorithm>
#include <optional>

namespace {

using Buttons = PurchaseErrorPopup::ButtonType;
using Refusal = PaymentCalls::Refusal;

// Key of the shop item whose paid purchase FindOpen may hide.
constexpr int32_t JewelBox = 110000405;
constexpr int32_t NobodyKnows = 4; // the server's status for an order that isn't this player's

constexpr PurchaseErrorPopup::Case NoNetwork{-1, "NETWORK_ERROR_TITLE", "NETWORK_ERROR_RETRY"},
    StillWaiting{1001, "PURCHASE_ERROR_TITLE6", "PURCHASE_ERROR_MSG10"},
    NoPayments{1002, "PURCHASE_ERROR_TITLE4", "PURCHASE_ERROR_MSG5"},
    AboveLimit{1003, "PURCHASE_ERROR_TITLE", "PURCHASE_ERROR_MSG2"},
    NotThisPlayer{1004, "PURCHASE_ERROR_TITLE4", "PURCHASE_ERROR_MSG17"},
    PaidLater{3001, "PURCHASE_ERROR_TITLE6", "PURCHASE_ERROR_MSG11"}, NoSubscription{-1, "", "PURCHASE_ERROR_MSG19"},
    NoPurchase{-1, "", "PURCHASE_ERROR_MSG23"}, Vanished{-1, "", "PURCHASE_ERROR_MSG18"},
    Unreadable{3004, "PURCHASE_ERROR_TITLE9", "PURCHASE_ERROR_MSG14"};

Task<> Tell(PurchaseErrorPopup::Case error) { co_await PurchaseErrorPopup::Show(Buttons::CLOSE, error); }

PurchaseManager& Store() { return *PurchaseManager::Instance(); }

// Returns whether the product has its own dialog. The home leads players there who have paid for it.
bool HasOwnDialog(const SaleItem& sale) {
    using enum SaleItem::Product::Tab;
    // Buy leaves paid purchases from these tabs open instead of delivering them along the way.
    static constexpr SaleItem::Product::Tab Tabs[] = {JemBox, SeasonPassESTicket, SeasonPassNSTicket,
                                                      CoopMonsterBattleESRewardBox, CoopMonsterBattleNSRewardBox};
    return std::ranges::count(Tabs, sale.ShopMode()) > 0;
}

// Returns whether the player still gets what they saw when they tapped "Buy". The sale may have ended, they may have
// got the goods elsewhere, and an offer in steps may have moved on to another price.
bool IsStillThere(SaleItem& sale, const Shared<PItem>& shown) {
    // A valid VIP rules out only buying a subscription; other sales ignore it.
    const bool isMember = sale.IsSubscription() && Data::UserData::Instance()->mShop->IsVipValid();
    return sale.IsOnSale() && sale.mPItem() == shown && !isMember && ShopManager::HasContent(*sale.mShopData());
}

// Passes all products that cost money to PurchaseManager. Returns false if it has them already. The server's tables may
// have added some.
bool ListProducts() {
    // Collects the complete list even if only one product is new, because SetItem replaces all
    // items. Without a new product SetItem isn't called, so the items keep their prices. A product
    // that has merely left the table doesn't cause a new list.
    auto products = List<Text>::Empty(), children = List<Text>::Empty();
    bool isNew = false;
    for (const auto& [id, product] : GetTables().mShopItemDatas->datas) {
        if (product->costtype != static_cast<int32_t>(SaleItem::Product::CostType::Money) ||
            product->productid.IsEmpty())
            continue;
        products.Add(product->productid);
        children.Add(product->child_productid);
        isNew |= !Store().GetItem(product->productid);
    }
    if (isNew) Store().SetItem(products, children);
    return isNew;
}

} // namespace

// Adds a purchase that the store has reported to the purchase log.
PurchaseLog::Entry Purchases::Note(const PaymentStore::Product& product) {
    // Throws if the receipt can't be read, before the log is touched. PayInStore catches this; the
    // other callers pass purchases from GetRestoreProductList, which leaves out unreadable
    // receipts.
    const StoreReceipt receipt(product);
    const auto entry = Store().LogData.AddTransaction({.StoreProductID = product.Id,
                                                       .orderID = receipt.OrderId,
                                                       .purchaseTime = static_cast<double>(receipt.Time),
                                                       .signature = receipt.Signature,
                                                       .purchaseState = static_cast<int32_t>(receipt.State),
                                                       .receipt = receipt.Purchase});
    Store().SavePurchaseData();
    return entry;
}

Task<bool> Purchases::GetTierInfo() { return StartTask(ShopManager::Instance(), AskForPrices()); }
Task<bool> Purchases::CheckUser(bool showsError) { return StartTask(ShopManager::Instance(), Check(showsError)); }
Task<bool> Purchases::PurchaseShopItem(Sale sale, std::function<bool()> isStillDue) {
    return StartTask(ShopManager::Instance(), Buy(sale, isStillDue));
}
Task<Purchases::Sale> Purchases::Restore(Text productId) { return StartTask(ShopManager::Instance(), Find(productId)); }

Task<Purchases::Fate> Purchases::CheckTransaction(Text productId) {
    return StartTask(ShopManager::Instance(), Judge(productId));
}
StartedTask<void> Purchases::CheckDeferredTransaction() {
    return StartTask(ShopManager::Instance(), ForgetDeferred());
}
Task<bool> Purchases::UpdateSubscription() { return StartTask(ShopManager::Instance(), Renew()); }
Task<bool> Purchases::RestoreSubscription() { return StartTask(ShopManager::Instance(), FindSubscription()); }

// Does nothing while an earlier start is still running, so it may be called repeatedly.
void Purchases::Open() {
    if (!m_Opening.IsRunning()) m_Opening = StartTask(ShopManager::Instance(), Begin());
}

Task<> Purchases::Begin() {
    // There is no limit on the number of looks. If the connection returns after 5 seconds, the
    // looks at 0, 2 and 4 fail and the one at 6 goes on.
    constexpr double SecondsBetweenLooks = 2;
    while (!ZUNBridge::IsInternetReachable()) co_await Seconds(SecondsBetweenLooks);
    // Earlier deliveries are settled here only once the prices are known.
    if (co_await AskForPrices()) co_await Settle();
}

Task<> Purchases::Settle() {
    const Turn turn(*this);
    co_await turn.Comes();
    co_await m_Delivery.Settle();
}

// Shows the connection sign while the player waits for a request that the game makes in the background. If that request
// finds a maintenance, the player is told at once, and the sign must not cover the message.
Task<bool> Purchases::ComeFirst(const Turn& turn) {
    // Optional, so that the sign can be taken away before this coroutine ends.
    std::optional<ConnectingPanel::Held> sign(std::in_place, false);
    co_await Until([&] { return turn.IsNow() || m_TellsOfMaintenance; });
    // IsWelcome raises the flag in the task that has the turn. This request is then given up: it
    // waits for its turn, but returns false, and its caller must stop without a further message.
    if (m_TellsOfMaintenance) {
        sign.reset();
        co_await turn.Comes();
        co_return false;
    }
    // Unfinished deliveries come before the caller's own work, which may concern the same
    // purchase.
    co_await m_Delivery.Settle();
    co_return true;
}

Task<bool> Purchases::AskForPrices() {
    const Turn turn(*this);
    co_await turn.Comes();
    constexpr int32_t IsAway = 99;
    // Set before the early returns, so the shop shows the right state even if no request is made.
    Store()._productListErrorCode = m_HasPrices ? 0 : IsAway;
    if (!PaymentStore::Current() || !ZUNBridge::IsInternetReachable() || !GetTables().mShopItemDatas)
        co_return m_HasPrices;
    // ListProducts must stay on the left: it also fills the store's list, which the first request
    // needs while there are no prices yet.
    if (!ListProducts() && m_HasPrices) co_return true;
    const Reply<bool> answer;
    // Subscribed before the request, because RequestProductData may answer within the call.
    const Subscription hears = Store().OnProductListReceived.AppendOnce(Process, Callback<bool>(answer));
    Store().RequestProductData();
    // If new products were listed, their items have replaced the priced ones. A failed request
    // therefore clears m_HasPrices even if it was true before.
    m_HasPrices = co_await answer.GetWithin(LongestAnswer);
    Store()._productListErrorCode = m_HasPrices ? 0 : IsAway;
    if (!m_HasPrices) co_return false;
    // Only now does the store know its products, which ForgetUnpaid needs to tell an unpaid
    // purchase from an unknown one.
    ForgetUnpaid();
    ShopManager::Instance()->Lists->CreateOnSaleDict();
    co_return true;
}

// Forgets a purchase that was interrupted before anything was paid.
void Purchases::ForgetUnpaid() {
    const auto begun = Store().LogData.GetBeginLog();
    // A deferred purchase can still be paid later, so ForgetDeferred decides about it.
    if (!begun || Store().LogData.IsDeferred(begun->StoreProductID)) return;
    // Only a known product with an empty receipt shows that nothing was paid. If the store doesn't
    // know the product, the entry stays.
    if (const auto product = PaymentStore::Current()->Find(begun->StoreProductID);
        !product || !product->Receipt.IsEmpty())
        return;
    Store().LogData.ClearBeginLog();
    Store().SavePurchaseData();
}

Task<bool> Purchases::Check(bool showsError) {
    const Turn turn(*this);
    co_await turn.Comes();
    co_return co_await IsWelcome(showsError);
}

// Takes no Turn itself, because Buy calls it while holding one. Only a network error that the
// player chooses to retry leads to another round; all other results leave the loop.
Task<bool> Purchases::IsWelcome(bool showsError) {
    while (true) {
        const auto whom = showsError ? PaymentCalls::For::Player : PaymentCalls::For::Game;
        const Refusal refusal = co_await m_Calls.CheckUser(whom);
        if (refusal == Refusal::None) co_return true;
        if (refusal == Refusal::PurchaseMaintenance) {
            // Kept until the dialog is closed, so that waiting requests in ComeFirst remove their
            // connection sign.
            const RaisedFlag telling(m_TellsOfMaintenance);
            co_await CommonPopup::Ask(
                "CommonPopupMini", CommonPopup::ButtonType::Ok, LocalizeManager::GetWording("MAINTENANCE_TITLE"),
                LocalizeManager::GetWording("MAINTENANCE_DISABLE_PURCHASE"), PopupManager::CloseType::Hide);
            co_return false;
        }
        if (refusal == Refusal::Maintenance) {
            const RaisedFlag telling(m_TellsOfMaintenance);
            co_await MaintenancePopup::LeadToTitle();
            co_return false;
        }
        // Placed after both maintenance cases, which are shown even to callers that want no
        // errors.
        if (!showsError) co_return false;
        if (refusal != Refusal::Network) {
            co_await Tell(NotThisPlayer);
            co_return false;
        }
        if (!co_await PurchaseErrorPopup::Show(Buttons::RETRY_CANCEL, NoNetwork)) co_return false;
    }
}

// Checks the monthly limit for young players, where the law requires one.
Task<bool> Purchases::IsWithinLimit(Sale sale) {
    // Held for the whole coroutine, since the reference to the shop below is used across the
    // dialogs.
    const Shared<Data::UserData> data = Data::UserData::Instance();
    Data::User::Shop& shop = *data->mShop;
    // CheckPurchaseLimit returns a negative number if the price fits. The check is repeated after
    // the age dialog, because a new age segment can change the result. Payments in other
    // currencies skip it.
    while (Store().IsJapaneseYenPayment() && shop.CheckPurchaseLimit(sale->GetCost()) >= 0) {
        // The age is already settled, so asking again wouldn't help and the limit stands.
        if (!shop.NeedSelectAge()) {
            co_await Tell(AboveLimit);
            co_return false;
        }
        const int32_t before = shop.GetMaltaAgeSegment();
        // Raised before the dialog, so that the log below counts this one: after two earlier
        // dialogs, count_total is 3.
        ++data->mActionLogSaves->mAgeDialogPopCount;
        const bool hasTold = co_await AgeVerificationPopup::Show();
        const int32_t after = shop.GetMaltaAgeSegment();
        ActionLog::Send_age_dialog({.month_purchase = shop.GetMonthPurchase(),
                                    .product_id = sale->mShopData()->productid,
                                    .age_segment = before,
                                    .result = after,
                                    .age_change = before != after,
                                    .count_total = data->mActionLogSaves->mAgeDialogPopCount});
        // The log above is sent in this case too; only the purchase ends.
        if (!hasTold) co_return false;
    }
    co_return true;
}

// Turns the store's callbacks into one result. Transaction is set for Done and Deferred only, so
// callers must check How before using it.
Task<Purchases::Paid> Purchases::PayInStore(Text productId) {
    const Reply<Paid> answer;
    const auto take = [productId, tell = Callback<Paid>(answer)](const Shared<PaymentStore::Product>& product) {
        // The callback may also report other products, which must not end this wait.
        if (product->Id != productId) return;
        try {
            const auto transaction = Note(*product);
            // Why is filled in for both results, but Buy reads it only if the purchase isn't Done.
            tell({transaction->IsPurchased() ? Paid::Done : Paid::Deferred, "DEFERRED", transaction});
        } catch (const std::exception&) { // the receipt can't be read
            Log::Warning(Format("The purchase of {0}: {1}", productId, DescribeError(std::current_exception())));
            // Without this answer, the wait below would never end, since the store has reported
            // the purchase already.
            tell({Paid::Unreadable, "RECIEPT_GET_FAILED"});
        }
    };
    const auto fail = [tell = Callback<Paid>(answer)](const Text& reason) { tell({Paid::Failed, reason}); };
    // Both handlers must be in place before PurchaseProduct, which reports "StoreNotReady" from
    // within the call.
    const Subscription sold = Store().OnPurchaseSuccessful.Append(Process, take);
    const Subscription failed = Store().OnPurchaseFailure.Append(Process, fail);
    Store().PurchaseProduct(productId);
    // Has no time limit, unlike the request for prices: the player may leave the purchase sheet
    // open.
    const Paid paid = co_await answer.Get();
    // Otherwise these handlers would also take the results of the next purchase.
    sold.Dispose();
    failed.Dispose();
    co_return paid;
}

// Returns true only if the player now has the goods of this sale. The order matters: earlier
// purchases, then the checks, then the saved log entry, and only then the payment.
Task<bool> Purchases::Buy(Sale sale, std::function<bool()> isStillDue) {
    const Turn turn(*this);
    if (!co_await ComeFirst(turn)) co_return false;
    PurchaseLog& log = Store().LogData;
    const auto item = sale->mPItem();
    // Delivers earlier purchases first, so that the player doesn't pay twice.
    const auto last = log.GetBeginLog();
    // With A begun earlier and B wanted, A is looked at first and then B. If both are the same
    // product, the first pass already ends the purchase when it is paid.
    const List<Text> mayBePaid = {last ? last->StoreProductID : Text(), item ? item->StoreProductID : Text()};
    for (const Text& product : mayBePaid) {
        if (product.IsEmpty()) continue;
        const auto paid = Store().GetRestoreProductList(product);
        if (paid.IsEmpty()) continue;
        const bool isWanted = item && item->StoreProductID == product;
        // The wanted product is never skipped here, even if it has a dialog of its own, because it
        // must not be paid again.
        if (const Sale found = isWanted ? nullptr : GetRestoreSaleItem(product); found && HasOwnDialog(*found))
            continue;
        const Sale earlier = co_await Bring(paid[0]);
        // The paid purchase was made under this very offer, so it counts as the result of the
        // current tap and no payment follows.
        if (earlier && isWanted && earlier->mSaleSetting->offerid == sale->mSaleSetting->offerid) co_return true;
        if (earlier) {
            co_await MarketThanks::HandOver(earlier);
            earlier->mPlayerSaleInfo->ResetCurrentBuyCount(); // lets an offer in steps continue with the next step
        }
        // Also ends here if Bring gave nothing: the product is paid and still open, so another
        // payment would be the second one.
        if (isWanted) co_return false;
    }
    // The log has room for one begun purchase, and a new one would push out the one that still
    // waits for its money.
    if (IsWaitingForMoney()) {
        co_await Tell(StillWaiting);
        co_return false;
    }
    if (!Store().CanMakePayments()) {
        co_await Tell(NoPayments);
        co_return false;
    }
    // An item without storeInfo has no price from the store. The limit is checked before the
    // server is asked, and both show their own messages.
    if (!item || !item->storeInfo || !co_await IsWithinLimit(sale) || !co_await IsWelcome(true)) co_return false;
    // Checked after all the dialogs and requests, as the last step before paying, because they can
    // take any amount of time.
    if (!IsStillThere(*sale, item) || (isStillDue && !isStillDue())) {
        co_await PurchaseErrorPopup::TellOver();
        co_return false;
    }

    // Saves the sales of earlier open purchases, because the new purchase replaces them in the log.
    if (const Text& before = log.BeginLog->StoreProductID; !before.IsEmpty())
        for (const auto& open : Store().GetRestoreProductList(before)) Note(*open);
    log.CreateBeginLog(*sale);
    // Doesn't start a payment that the game could not remember.
    const Paid paid = Store().SavePurchaseData() ? co_await PayInStore(item->StoreProductID) : Paid{.Why = "SAVE"};
    if (paid.How == Paid::Done) {
        // Saved before the delivery starts, so that an interruption leaves both the sale and its
        // transaction on disk.
        log.SetPurchaseInfoBeginLog(*sale, *paid.Transaction, PurchaseLog::PLog::State::PURCHASED);
        Store().SavePurchaseData();
        const auto charge =
            sale->IsSubscription() ? PurchaseDelivery::Charge::Subscribed : PurchaseDelivery::Charge::Once;
        // False here doesn't mean unpaid. While the store keeps the purchase open, Find or the
        // next Buy can deliver it.
        co_return co_await m_Delivery.Deliver(sale, paid.Transaction, charge) == PurchaseDelivery::Outcome::Given;
    }
    // Reached by every result but Done, including a log that couldn't be saved, which gives
    // "SAVE".
    ActionLog::Send_error_research({.title = "PuchaseError.FAILKIND", .body = paid.Why});
    if (paid.How == Paid::Deferred) {
        // The entry is kept, so IsWaitingForMoney can block new purchases until the money arrives
        // or ForgetDeferred removes it.
        log.SetPurchaseInfoBeginLog(*sale, *paid.Transaction, PurchaseLog::PLog::State::DEFERRED);
        Store().SavePurchaseData();
        co_await Tell(PaidLater);
        co_return false;
    }
    if (paid.How == Paid::Unreadable) { // the purchase stays open in the store, and its sale in the log
        co_await Tell(Unreadable);
        co_return false;
    }
    // Only this path drops the entry, since the purchase wasn't made. Otherwise Find would later
    // report it as vanished.
    log.ClearBeginLog();
    Store().SavePurchaseData();
    co_await Tell(sale->IsSubscription() ? NoSubscription : NoPurchase);
    co_return false;
}

// --- Interrupted purchases

bool Purchases::IsPurchaseDeferred(const Text& productId) const { return Store().LogData.IsDeferred(productId); }

// Log and store must agree. As soon as the receipt says Purchased, this is false and the purchase
// can be delivered. It is also false while the store isn't ready, because the receipt state is
// None then.
bool Purchases::IsWaitingForMoney() const {
    const auto begun = Store().LogData.GetBeginLog();
    return begun && IsPurchaseDeferred(begun->StoreProductID) &&
           Store().CheckReceiptPurchaseState(begun->StoreProductID) == PaymentStore::PurchaseState::Deferred;
}

// Contains the player's code, so a mark in m_OfOthers applies to this player only. If another one
// plays on the device, the same transaction gets a different key.
static Text KeyOf(const PaymentStore::Product& order) {
    return Format("{0} {1}", Data::UserData::Instance()->mPlayer->FriendCode, order.TransactionId);
}

// Adds this player's view to GetRestoreProductList. Buy and Judge, and Find once it has a product
// id, read the unfiltered list instead, so what is hidden here can still be reached by its id.
List<Shared<PaymentStore::Product>> Purchases::FindOpen(const Text& productId) const {
    auto open = Store().GetRestoreProductList(productId);
    open.RemoveIf([this](const auto& product) { return m_OfOthers.Contains(KeyOf(*product)); });
    // Ignores a paid jewel box while this player's own box isn't full enough. Another player's game on this device may
    // have paid for it.
    const auto box = ShopManager::Find(JewelBox);
    // If the tables don't contain the box, nothing is hidden.
    if (box && !ShopManager::HasContent(*box))
        open.RemoveIf([&](const auto& product) { return product->Id == box->productid; });
    return open;
}

// Returns the product that the player was buying, or else the first one that isn't a subscription.
Text Purchases::FirstOf(const List<Text>& products) const {
    // With a subscription, A and B open, a begun B is returned, and without a begun purchase A. If
    // only the subscription is open, it is returned only if it was begun; otherwise the result is
    // empty.
    const auto begun = Store().LogData.GetBeginLog();
    if (begun && products.Contains(begun->StoreProductID)) return begun->StoreProductID;
    for (const Text& product : products)
        if (!PurchaseManager::IsSubscription(product)) return product;
    return "";
}

bool Purchases::IsSubscriptionOpen() const {
    if (Data::UserData::Instance()->mShop->IsVipValid()) return false;
    // The product that IsRemainTransaction names is left out, so a subscription the player had
    // begun isn't announced in both places.
    const Text next = IsRemainTransaction();
    return Store().GetRestoreProductList().Find(
        [&](const auto& product) { return product->Id != next && PurchaseManager::IsSubscription(product->Id); });
}

// Returns a product id, not a yes or no. It is also empty if only subscriptions are open that the
// player hadn't begun.
Text Purchases::IsRemainTransaction(const Text& productId) const {
    auto open = List<Text>::Empty();
    for (const auto& product : FindOpen(productId)) open.Add(product->Id);
    return FirstOf(open);
}

Text Purchases::IsRemainTransaction(ShopItemDatas::ShopItemData::Tab tab) const {
    auto open = List<Text>::Empty();
    for (const auto& product : FindOpen())
        for (const auto& [id, sold] : GetTables().mShopItemDatas->datas)
            if (sold->productid == product->Id && sold->tab == static_cast<int32_t>(tab)) {
                open.Add(product->Id);
                // Several shop items may sell the same product in this tab; one of them is enough
                // to list it.
                break;
            }
    return FirstOf(open);
}

// Counts a begun purchase even before it is paid, so an event can be kept for a player who is
// still paying.
bool Purchases::IsPayingForEvent(SaleSettingDatas::EventType event, int32_t eventId) const {
    auto products = List<Text>::Empty();
    if (const auto begun = Store().LogData.GetBeginLog()) products.Add(begun->StoreProductID);
    for (const auto& paid : FindOpen()) products.Add(paid->Id);
    return products.Find([&](const Text& product) {
        // Taken from the log, because the current offer may differ from the one under which the
        // player paid.
        const auto setting = Store().LogData.GetSaleSetting(product);
        return setting && setting->conditions.Find([&](const auto& condition) {
            return condition->type == static_cast<int32_t>(SaleSettingDatas::ConditionType::EventOpen) &&
                   condition->param.Count() > 1 && condition->param[0] == static_cast<int32_t>(event) &&
                   condition->param[1] == eventId;
        });
    });
}

// Returns the sale under which the product was bought. Otherwise returns a sale that offers it now, or one of the
// product alone. A sale in steps may have moved on to another product.
Purchases::Sale Purchases::GetRestoreSaleItem(const Text& productId) {
    const ShopManager& shop = *ShopManager::Instance();
    // Each candidate must still sell this product, otherwise the player would get the goods of
    // another one. Null counts as no match.
    const auto sells = [&](const Sale& sale) {
        const auto product = sale ? sale->mShopData() : nullptr;
        return product && product->productid == productId;
    };
    if (const auto setting = Store().LogData.GetSaleSetting(productId))
        if (const Sale sale = SaleLists::CreateSaleItem(setting); sells(sale)) return sale;
    if (const Sale sale = shop.Lists->GetSaleItemByProductId(productId); sells(sale)) return sale;
    int32_t found = 0;
    for (const auto& [id, product] : GetTables().mShopItemDatas->datas) {
        if (product->productid != productId) continue;
        // The first special offer wins. Without one, the last matching id stays in found: if shop
        // items 10, 11 and 12 sell the product and are met in this order, found ends as 12.
        if (const Sale offer = shop.Offers->GetSpecialOfferItemByShopId(id, true)) return offer;
        found = id;
    }
    // 0 means that the tables don't contain the product. Bring then leaves the purchase open.
    if (found == 0) return nullptr;
    // No offer in the tables stands behind this sale. It gets the shop item, -1 for offer and
    // limit, and a SaleInfo of its own.
    const auto setting = New<SaleSettingDatas::SaleSettingData>();
    setting->shopid = found;
    setting->specialofferid = setting->limit = -1;
    return SaleLists::CreateSaleItem(setting, New<Data::User::Shop::SaleInfo>());
}

// Returns the sale only if the goods were given, so a caller may show them whenever the result
// isn't null.
Task<Purchases::Sale> Purchases::Bring(Shared<PaymentStore::Product> paid) {
    const Sale sale = GetRestoreSaleItem(paid->Id);
    // The purchase stays open: a later version of the game may know the product, or the box may be full again.
    if (!sale || !ShopManager::HasContent(*sale->mShopData())) co_return nullptr;
    const auto charge = sale->IsSubscription() ? PurchaseDelivery::Charge::Subscribed : PurchaseDelivery::Charge::Once;
    // Note runs before the delivery starts, so the transaction is in the log by then.
    const auto outcome = co_await m_Delivery.Deliver(sale, Note(*paid), charge);
    co_return outcome == PurchaseDelivery::Outcome::Given ? sale : nullptr;
}

Task<Purchases::Sale> Purchases::Find(Text productId) {
    const Turn turn(*this);
    if (!co_await ComeFirst(turn)) co_return nullptr;
    // Without a product id, the choice is left to FirstOf, which passes over subscriptions the
    // player hadn't begun.
    if (productId.IsEmpty()) productId = IsRemainTransaction();
    if (!productId.IsEmpty())
        if (const auto open = Store().GetRestoreProductList(productId); !open.IsEmpty())
            co_return co_await Bring(open[0]);
    PurchaseLog& log = Store().LogData;
    const auto begun = log.GetBeginLog();
    // Only a ready store can show that the begun purchase is gone. A deferred one or one that is
    // paid and open stays in the log.
    if (!Store().IsReady() || !begun || log.IsDeferred(begun->StoreProductID) ||
        !Store().GetRestoreProductList(begun->StoreProductID).IsEmpty())
        co_return nullptr;
    log.ClearBeginLog();
    Store().SavePurchaseData();
    co_await Tell(Vanished);
    co_return nullptr;
}

Task<Purchases::Fate> Purchases::Judge(Text productId) {
    const Turn turn(*this);
    // Waits without a connection sign and, unlike ComeFirst, isn't given up during a maintenance.
    co_await turn.Comes();
    co_await m_Delivery.Settle();
    // Read after Settle, which may have closed the purchase. If nothing is open any more, there is
    // nothing to ask the server.
    const auto open = Store().GetRestoreProductList(productId);
    if (open.IsEmpty()) co_return Fate::Settled;
    const auto answer = co_await m_Calls.VerifyTransaction(Note(*open[0]));
    // No answer proves nothing, so the caller must not treat the purchase as settled or owed.
    if (!answer) co_return Fate::Unknown;
    using State = PaymentStore::PurchaseState;
    const auto state = static_cast<State>(answer.Record->Status);
    // FindOpen hides this purchase from now on.
    if (answer.Record->Status == NobodyKnows) m_OfOthers.Add(KeyOf(*open[0])); // until the game restarts
    // IsAck decides between two paid cases: Purchased with it is Settled, Purchased without it is
    // Owed. Other states except Canceled are Unknown.
    if (state == State::Canceled || (state == State::Purchased && answer.Record->IsAck)) co_return Fate::Settled;
    co_return state == State::Purchased ? Fate::Owed : Fate::Unknown;
}

Task<> Purchases::ForgetDeferred() {
    const Turn turn(*this);
    co_await turn.Comes();
    const auto begun = Store().LogData.GetBeginLog();
    // Without a ready store, the product's receipt can't be judged.
    if (!begun || !Store().LogData.IsDeferred(begun->StoreProductID) || !Store().IsReady()) co_return;
    // Without an order id the server can't be asked, so the store decides as in ForgetUnpaid: only
    // a known product with an empty receipt clears the entry.
    if (begun->orderID.IsEmpty()) {
        const auto product = PaymentStore::Current()->Find(begun->StoreProductID);
        if (!product || !product->Receipt.IsEmpty()) co_return;
    } else {
        const auto answer = co_await m_Calls.VerifyTransaction(begun);
        constexpr int32_t Paid = 0;
        // The entry stays if the server gives no answer, doesn't know the order for this player,
        // or finds it paid but not acknowledged. Status 0 without IsAck is kept, 0 with IsAck is
        // cleared, 1 is cleared and 4 is kept.
        if (!answer || answer.Record->Status == NobodyKnows || (answer.Record->Status == Paid && !answer.Record->IsAck))
            co_return;
    }
    // After this, the old purchase no longer makes Buy answer with StillWaiting.
    Store().LogData.ClearBeginLog();
    Store().SavePurchaseData();
}

// Skips GetRestoreSaleItem and Bring, so no sale is looked up and no box has to have content. The
// loop runs over a list of its own, which doesn't change when purchases are closed meanwhile. An
// empty productId covers all open purchases.
void Purchases::ForceConsumeTransaction(const Text& productId) {
    for (const auto& product : Store().GetRestoreProductList(productId)) m_Delivery.Drop(Note(*product));
}
