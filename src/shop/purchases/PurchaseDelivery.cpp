/*
 * Takes one paid purchase from the store's report to its end. Deliver first builds the charge
 * record, then lets Judge ask the server. Judge leaves the response in m_Receipt, where IsOwed and
 * Subscribe read it, so neither may run before it. Give hands out the goods and moves the
 * transaction from the open list to PurchaseLog's Logs, while Drop closes one for which nothing is
 * given. Settle works from Logs alone, so it can also finish purchases that an earlier run has
 * delivered.
 */
#include "shop/purchases/PurchaseDelivery.h"

#include "analytics/ActionLogManager.h"
#include "analytics/ShopLogs.h"
#include "core/DateTimeUtil.h"
#include "engine/files/Log.h"
#include "popups/shop/PurchaseErrorPopup.h"
#include "save/UserData.h"
#include "save/analytics/ActRecord.h"
#include "save/analytics/ActiionLogSaves.h"
#include "save/events/EventSaves.h"
#include "save/events/EventSeasonPassNSSave.h"
#include "save/items/Item.h"
#include "save/shop/ShopVip.h"
#include "server/ConnectingPanel.h"
#include "server/records/GoodsRecords.h"
#include "shop/ShopManager.h"
#include "shop/purchases/PItem.h"
#include "shop/purchases/PurchaseManager.h"
#include "shop/sales/SpendSegments.h"
#include "social/UserDataManager.h"

#include <algorithm>

namespace {

using Tab = SaleItem::Product::Tab;
using Define::ActionLog::GET_SPOT;
using Buttons = PurchaseErrorPopup::ButtonType;

// The first is given through Subscribe instead of BuySaleItem. The second only changes which
// amount ChargeRecord reports.
constexpr int32_t VipProduct = 5000, JewelBoxProduct = 110000405;
constexpr int32_t MostRetries = 5; // before the player may continue without a response
constexpr int32_t GivenNow = 1;    // the status of a receipt that is new to the server
constexpr int32_t HasEnded = 3;    // the status of a subscription that is over

// The first two are shown while the purchase is still open, the last two after it has been
// dropped.
constexpr PurchaseErrorPopup::Case NoNetwork{-1, "NETWORK_ERROR_TITLE", "NETWORK_ERROR_RETRY"},
    NotAccepted{4001, "PURCHASE_ERROR_TITLE9", "PURCHASE_ERROR_MSG14"},
    GivenBefore{4002, "PURCHASE_ERROR_TITLE10", "PURCHASE_ERROR_MSG15"},
    Refund{5004, "PURCHASE_ERROR_TITLE", "PURCHASE_ERROR_MSG22"};

GET_SPOT SourceOf(const SaleItem& sale) {
    switch (sale.ShopMode()) {
        case Tab::Sale: return GET_SPOT::BuySale;
        case Tab::SpecialOffer: return GET_SPOT::BuyOffer;
        case Tab::JemBox: return GET_SPOT::BuyJemBox;
        case Tab::CoopMonsterBattleESRewardBox:
        case Tab::CoopMonsterBattleNSRewardBox: return GET_SPOT::BuyCoopMonsterBattleRewardBox;
        default: return GET_SPOT::BuyShop;
    }
}

// Returns the record of this payment for the server, including what the player has before the goods are given.
Text ChargeRecord(const SaleItem& sale, const PurchaseLog::PLog& transaction, PurchaseDelivery::Charge charge) {
    const Data::UserData& data = *Data::UserData::Instance();
    const Data::User::ActiionLogSaves& logs = *data.mActionLogSaves;
    const auto product = sale.mShopData();
    // This can be null. The record then has cost 0 and no currency, as in Judge's request.
    const auto item = sale.mPItem();
    // For this product the number of boxes that the player holds takes the place of the product's
    // own jewels.
    const auto jewels = product->id == JewelBoxProduct
                            ? SaleItem::Product::Jewels{data.mItem->GetItemNum(Define::Item::Id::JewelBox), 0}
                            : product->GetJewels();
    // A tab without a row gets route 1. Tab::SpecialOffer, for example, is reported as 3.
    constexpr std::pair<Tab, int32_t> Routes[] = {
        {Tab::Sale, 2}, {Tab::SpecialOffer, 3}, {Tab::JemBox, 4}, {Tab::CoopMonsterBattleESRewardBox, 5}};
    const auto* route = std::ranges::find(Routes, sale.ShopMode(), [](const auto& row) { return row.first; });
    return ActionLog::ToJson(
        View(ActionLog::ActionLog_currency_charges{.product_id = transaction.StoreProductID,
                                                   .cost_doll = product->doller,
                                                   .cost = item ? item->Cost : 0,
                                                   .currency_code = item ? item->CurrencyCode : "",
                                                   .charge_free_ccy = jewels.Free,
                                                   .charge_paid_ccy = jewels.Paid,
                                                   .list_type = ActionLogManager::Instance()->chargeListType,
                                                   .stage_type = logs.mLastStageType,
                                                   .charge_type = charge,
                                                   .charge_route = route == std::end(Routes) ? 1 : route->second,
                                                   .ev_id = logs.mLastEventID,
                                                   .stage_id = logs.GetLastStageID(),
                                                   .prev_paid_ccy = data.mItem->PaidJewel(),
                                                   .prev_free_ccy = data.mItem->FreeJewel(),
                                                   .charge_rank = SpendSegments::GetMySegment(),
                                                   .arppu_rank = SpendSegments::GetMySegmentARPPU(),
                                                   .charge_value = data.mActRecord->GetPurchaseAmount(30, false),
                                                   .order_id = transaction.orderID}));
}

// Marks the season's ticket as bought. It isn't an item, but a field of the season's save.
void GiveTicket(const SaleSettingDatas::SaleSettingData& sale) {
    using Type = SaleSettingDatas::EventType;
    // Deliveries of all sales except the VIP product come through here, so a sale without a season
    // pass among its conditions must pass without effect.
    for (const auto& condition : sale.conditions) {
        if (condition->type != static_cast<int32_t>(SaleSettingDatas::ConditionType::EventOpen)) continue;
        // param[0] is the type of the event, and param[1], used below, its id. A list with fewer
        // than two entries counts as type 0.
        const auto event = static_cast<Type>(condition->param.Count() > 1 ? condition->param[0] : 0);
        if (event != Type::SeasonPassES && event != Type::SeasonPassNS) continue;
        const Shared<Data::UserData> data = Data::UserData::Instance();
        Shared<Data::User::EventSeasonPassESSave> latest; // earlier seasons may have the same design
        for (const auto& [id, save] : data->mEventSaves->mSaves) {
            const auto pass = save.As<Data::User::EventSeasonPassESSave>();
            // An NS save can also be read as an ES save, so only this second cast tells the two
            // passes apart.
            const bool isSecond = static_cast<bool>(save.As<Data::User::EventSeasonPassNSSave>());
            if (!pass || pass->EventId != condition->param[1] || isSecond != (event == Type::SeasonPassNS)) continue;
            // This save was created too early, while the clock was ahead.
            if (DateTimeUtil::NowSeconds() < pass->ValidAt) continue;
            // Keeps the season that began last. With ValidAt 100, 200 and 300 at the time 250, the
            // save with 300 has been skipped above, and 200 replaces 100.
            if (!latest || latest->ValidAt < pass->ValidAt) latest = pass;
        }
        if (!latest) continue;
        latest->IsPurchasedTicket = true;
        latest->IsPurchasedTicketDefferred = false;
        data->SaveEventData();
    }
}

} // namespace

// Asks until the response settles the matter or the player stops. A quiet charge gets a single
// request and no popup.
Task<PurchaseDelivery::Verdict> PurchaseDelivery::Judge(Shared<SaleItem> sale, PurchaseLog::Entry transaction,
                                                        Charge charge) {
    const auto item = sale->mPItem();
    const bool isSubscription = PurchaseManager::IsSubscription(transaction->StoreProductID);
    const auto whom = IsQuiet(charge) ? PaymentCalls::For::Game : PaymentCalls::For::Player;
    for (int32_t retries = MostRetries;;) {
        const auto answer = co_await m_Calls.VerifyReceipt(whom, transaction, item ? item->CurrencyCode : "",
                                                           item ? item->Cost : 0, charge == Charge::Restored);
        m_Receipt = answer.Record;
        // A refund is final, so it ends even a quiet check before anything else is looked at.
        if (answer.Why == PaymentCalls::Refusal::Refunded) co_return Verdict::Refunded;
        // The record is null after a refusal, so the answer itself must be tested first. Status 0
        // counts as not accepted even if the receipt is valid.
        const bool isAccepted = answer && m_Receipt->IsValid && m_Receipt->Status != 0;
        const auto period = isAccepted ? m_Receipt->Subscription : nullptr;
        // A subscription can't be started without its period. If the server accepts the receipt
        // but reports ExpiryAt 0 for a subscription that isn't over, the request is repeated.
        const bool isComplete = !isSubscription || (period && (period->Status == HasEnded || period->ExpiryAt != 0));
        // A subscription may be known to the server and still be owed to this player, so its
        // status doesn't decide here. Status 2, for example, gives Known for a single product but
        // Genuine for a subscription, and IsOwed then checks renewed and restored ones.
        if (isAccepted && isComplete)
            co_return isSubscription || m_Receipt->Status == GivenNow ? Verdict::Genuine : Verdict::Known;
        if (IsQuiet(charge)) co_return Verdict::Unknown;
        // Only a receipt that the server calls invalid ends the purchase. Otherwise it stays open, so the player may
        // cancel at once if the server has denied the request.
        const bool isUndecided = answer.Why == PaymentCalls::Refusal::Denied;
        // With MostRetries at 5, the first five popups offer only another try, and the sixth and
        // later ones also a cancel. A denied request offers the cancel at once and uses up no
        // retry, because the left side of && already fails.
        const Buttons buttons = !isUndecided && retries-- > 0 ? Buttons::RETRY : Buttons::RETRY_CANCEL;
        // When the player stops, the verdict is False only if the server has answered without
        // accepting the receipt. After a network failure, a denial or a subscription without its
        // period it is Unknown, so the transaction isn't dropped.
        if (!co_await PurchaseErrorPopup::Show(buttons, answer || isUndecided ? NotAccepted : NoNetwork))
            co_return answer && !isAccepted && buttons == Buttons::RETRY_CANCEL ? Verdict::False : Verdict::Unknown;
    }
}

// Only StaysOpen leaves the transaction in TransactionListAD, where a later attempt finds it.
// Given and Ended have both removed it.
Task<PurchaseDelivery::Outcome> PurchaseDelivery::Deliver(Shared<SaleItem> sale, PurchaseLog::Entry transaction,
                                                          Charge charge) {
    // This must come before Give, or the previous balance would include the bought jewels. It also
    // comes before the wait for the server, during which the last stage could change.
    const Text record = ChargeRecord(*sale, *transaction, charge);
    // This lambda is a coroutine that reads its capture from the lambda object, so its task must
    // be awaited while tell exists.
    const auto tell = [isQuiet = IsQuiet(charge)](PurchaseErrorPopup::Case what) -> Task<> {
        if (!isQuiet) co_await PurchaseErrorPopup::Show(Buttons::CLOSE, what);
    };
    switch (co_await Judge(sale, transaction, charge)) {
        case Verdict::Genuine:
            if (!IsOwed(*transaction, charge)) {
                Drop(transaction);
                co_return Outcome::Ended;
            }
            // Give has returned before MarkGiven, so the transaction is still open and can be
            // tried again.
            if (!Give(*sale, transaction, charge, record)) {
                co_await tell(NotAccepted);
                co_return Outcome::StaysOpen;
            }
            Upload();
            if (IsQuiet(charge)) {
                co_await Settle();
            } else {
                // The hold lasts until the end of this block, and so through the whole of Settle.
                // A renewal does without it, because the player hasn't asked for anything.
                const ConnectingPanel::Held untilItIsTold(false);
                co_await Settle();
            }
            co_return Outcome::Given;
        case Verdict::Known:
            // Closing comes before the popup, so that the purchase is settled even if the game
            // ends while the popup is open. The same holds for a refund.
            Drop(transaction);
            co_await tell(GivenBefore);
            co_return Outcome::Ended;
        case Verdict::Refunded:
            Drop(transaction);
            co_await tell(Refund);
            co_return Outcome::Ended;
        // Judge has already shown the player a popup for this case, so nothing more is told.
        case Verdict::False: Drop(transaction); co_return Outcome::Ended;
        case Verdict::Unknown: break;
    }
    co_return Outcome::StaysOpen;
}

// Returns false if the player already has this period of a subscription, or if it is over. The store reports the same
// subscription again when it is renewed or restored.
bool PurchaseDelivery::IsOwed(const PurchaseLog::PLog& transaction, Charge charge) const {
    // For a first purchase the verdict Genuine is enough.
    if (charge != Charge::Renewed && charge != Charge::Restored) return true;
    const auto& period = m_Receipt->Subscription;
    if (!period) return true;
    // Both conditions are needed: a subscription that has ended but is paid until tomorrow is
    // still given.
    const bool isOver = period->Status == HasEnded && period->ExpiryAt < DateTimeUtil::NowSeconds();
    return !isOver && !Data::UserData::Instance()->mShop->VIP()->IsRecorded(transaction.orderID);
}

// Starts or renews the subscription. Returns false if the player has this renewal already. The order id of a renewal is
// that of the first order, followed by two dots and a number.
bool PurchaseDelivery::Subscribe(const PurchaseLog::PLog& transaction, Charge charge) const {
    const auto vip = Data::UserData::Instance()->mShop->VIP();
    ShopManager::Instance()->VipCheckInMap = true;
    // This isn't null, because Judge calls a subscription Genuine only with its period.
    const auto& period = *m_Receipt->Subscription;
    const Text& order = transaction.orderID;
    // The order "A..2" gives "A". In an order without dots nothing is found, and the whole id is
    // taken.
    const Text first = order.View().substr(0, order.View().find(".."));
    const Text& running = vip->IsValid() ? vip->purchase->receiptid : Text();
    // The period stays as it is here, and only the order is noted. Give then counts no spending,
    // but still marks the transaction as given. Without a running subscription a renewal goes on
    // to Buy like a first order.
    if (charge == Charge::Renewed && !running.IsEmpty() && order.Contains(running)) {
        vip->AddReceiptId(order, first);
        return false;
    }
    vip->Buy(transaction.StoreProductID, first, order, period.PurchaseAt, period.ExpiryAt, period.Count,
             period.IsTrial);
    return true;
}

// Returns false only if BuySaleItem refuses the sale. The Together must exist before the first
// change and last until the return, so that no part is saved without the others.
bool PurchaseDelivery::Give(SaleItem& sale, const PurchaseLog::Entry& transaction, Charge charge, const Text& record) {
    const Shared<Data::UserData> data = Data::UserData::Instance();
    const Ref<PurchaseManager> store = PurchaseManager::Instance();
    const auto product = sale.mShopData();
    const Data::UserData::Together together; // saves the goods, the order and the purchase log together
    if (product->id == VipProduct) {
        if (Subscribe(*transaction, charge))
            data->mActRecord->AddPurchaseLog(product->id, product->doller, product->cost);
    } else {
        // It captures by reference, so it may run only during the call of BuySaleItem below.
        const auto also = [&, cost = sale.GetCost()] {
            data->mShop->AddPurchase(cost);
            GiveTicket(*sale.mSaleSetting);
        };
        if (!ShopManager::Instance()->BuySaleItem(sale, {.IsPaidFor = true, .Get = SourceOf(sale), .Also = also}))
            return false;
    }
    // Only a first purchase passes its charge record on, and Settle acknowledges only entries that
    // have one. Renewals and restored purchases are just confirmed to the store.
    const bool isTold = charge == Charge::Once || charge == Charge::Subscribed;
    store->LogData.MarkGiven(transaction, isTold ? record : "");
    // MarkGiven must come first, so that the journal written with the save already lists the order
    // as given.
    data->WriteAlong([store] { return store->Journal(); });
    return true;
}

// Nothing enters Logs here, so Settle won't see this order and it must be confirmed at once. The
// caller needs an Entry of its own, not a reference into the list, because the order id is read
// after Forget has removed the element.
void PurchaseDelivery::Drop(const PurchaseLog::Entry& transaction) {
    const Ref<PurchaseManager> store = PurchaseManager::Instance();
    store->LogData.Forget(transaction);
    store->SavePurchaseData();
    store->ConfirmPurchase(transaction->orderID);
}

// Uploads the save, so that the server's copy contains the purchase. If the game ends now, the next start uploads it.
void PurchaseDelivery::Upload() { UserDataManager::Instance()->UploadNow(); }

Task<> PurchaseDelivery::Settle() {
    const Shared<Data::UserData> data = Data::UserData::Instance();
    const Ref<PurchaseManager> store = PurchaseManager::Instance();
    if (data->IsAlongDue() && !data->SaveAll()) co_return; // data that is only in memory could still be lost
    // Walks through a copy, because the loop removes entries from Logs, and other code may change
    // it during the wait for the server.
    for (const auto& [order, entry] : Dict<Text, PurchaseLog::Entry>(store->LogData.Logs)) {
        if (!entry->IsGiven()) continue;
        store->ConfirmPurchase(order);
        const Text record = entry->purchase_id;
        // If the server can't be told, the entry stays for the next Settle, and the loop goes on
        // with the other orders. The store may therefore get the confirmation of one order more
        // than once.
        if (!record.IsEmpty() && !co_await m_Calls.Acknowledge(order, record)) continue;
        store->LogData.Logs.Remove(order);
        // Saving after each order means that an interruption repeats only the orders that weren't
        // finished.
        store->SavePurchaseData();
    }
}
