#include "Payments.h"

#include "engine/crypto/Digest.h"
#include "engine/crypto/TextForms.h"
#include "server/Api.h"
#include "server/ApiRequest.h"
#include "server/records/GoodsRecords.h"
#include "shop/purchases/PurchaseManager.h"
#include "shop/store/PaymentStore.h"

using AppServer::API;
using namespace tavro_App_API;

namespace Payments {

namespace {

using State = PaymentStore::PurchaseState;

constexpr int64_t PeriodSeconds = 30 * 86400;
constexpr int32_t RefundedCode = 37, UndecidedCode = 20000, NotYoursCode = 20001;
enum Verdict { NotAccepted, GivenNow, GivenBefore }; // the status of a receipt
enum Subscription { Running = 1, Ended = 3 };

constexpr const char* Orders = "order";

struct Order {
    Text ProductId;
    Text Player; // the first player who has shown the receipt; other players get nothing for it
    int64_t At = 0;
    int64_t EndedAt = 0; // end of a subscription, 0 while it runs
    State Paid = State::Purchased;
    bool IsDone = false;     // the game has confirmed that the player has received the product
    int32_t MonthsSoFar = 0; // months that the player has paid for in earlier subscriptions
    DESCRIBED(Order);

    int32_t Months(int64_t now) const {
        return static_cast<int32_t>(((EndedAt != 0 ? std::min(EndedAt, now) : now) - At) / PeriodSeconds) + 1;
    }
};
DESCRIBE(Order, FIELD(ProductId), FIELD(Player), FIELD(At), FIELD(EndedAt), FIELD(Paid), FIELD(IsDone),
         FIELD(MonthsSoFar));

// The content of a receipt.
struct Purchase {
    Text orderId, productId;
    int32_t purchaseState = 0;
    int64_t purchaseTime = 0; // milliseconds
    bool autoRenewing = false;
    DESCRIBED(Purchase);
};
DESCRIBE(Purchase, FIELD(orderId), FIELD(productId), FIELD(purchaseState), FIELD(purchaseTime), FIELD(autoRenewing));

Text Sign(Store& data, const Text& purchase) {
    Text key = data.GetText("", "key", "receipts");
    if (key.IsAbsent()) data.PutText("", "key", "receipts", key = RandomCode(10));
    return HexOf(Digest::HmacSha256(key.View(), purchase.View()));
}

// Ends the player's earlier subscriptions and adds their months to the new one, so that the rewards of each month are
// given once.
void Continue(Call& call, Order& order) {
    for (auto [id, earlier] : call.Data.All<Order>("", Orders)) {
        if (earlier.Player != call.Player || !PurchaseManager::IsSubscription(earlier.ProductId)) continue;
        if (earlier.EndedAt == 0) earlier.EndedAt = call.Now;
        call.Data.Put("", Orders, id, earlier);
        order.MonthsSoFar += earlier.Months(call.Now);
    }
}

bool IsKnown(const Call& call, const Text& orderId) {
    return !call.Data.Get<Order>("", Orders, orderId).ProductId.IsEmpty();
}

// Returns the order if the receipt is genuine, or else nothing. The order belongs to the first player who shows its
// receipt.
Nullable<Order> Find(Call& call, const Text& orderId, const Text& receipt, const Text& signature) {
    if (signature != Sign(call.Data, receipt) || Json::Read<Purchase>(receipt.View()).orderId != orderId) return {};
    auto order = call.Data.Get<Order>("", Orders, orderId);
    if (order.Player.IsEmpty()) {
        if (PurchaseManager::IsSubscription(order.ProductId)) Continue(call, order);
        order.Player = call.Player;
        call.Data.Put("", Orders, orderId, order);
    }
    return order;
}

void Describe(const Order& order, int64_t now, GetSubscriptionResponse& answer) {
    const int32_t months = order.Months(now);
    answer.Count = order.MonthsSoFar + months;
    answer.PurchaseAt = static_cast<int32_t>(order.At);
    answer.ExpiryAt = static_cast<int32_t>(order.At + months * PeriodSeconds);
    answer.Status = order.EndedAt != 0 && answer.ExpiryAt <= now ? Ended : Running;
}

void VerifyReceipt(Call& call, PostVerifyReceiptResponse& answer) {
    const auto request = call.Read<PostVerifyReceiptRequest>();
    // An unknown order isn't called false: the server may have lost one that was paid for.
    if (!IsKnown(call, request.PurchaseUniqueID)) throw Refusal{400, UndecidedCode};
    const auto found = Find(call, request.PurchaseUniqueID, request.Receipt, request.Signature);
    if (!found.HasValue()) return;
    const Order& order = found.Value();
    // Receipts of other players and pending payments are refused, but aren't false: these codes make the game keep the
    // purchase open.
    if (order.Player != call.Player) throw Refusal{400, NotYoursCode};
    if (order.Paid == State::Deferred) throw Refusal{400, UndecidedCode};
    if (order.Paid == State::Refunded) throw Refusal{400, RefundedCode};
    if (order.Paid != State::Purchased) return;
    answer.IsValid = true;
    answer.Status = GivenNow;
    if (PurchaseManager::IsSubscription(order.ProductId)) {
        answer.Subscription = New<GetSubscriptionResponse>();
        Describe(order, call.Now, *answer.Subscription);
    } else if (order.IsDone) {
        answer.Status = GivenBefore;
    }
}

// Answers with the status 0 for paid, 1 for cancelled or refunded, and 4 for unknown.
void VerifyTransaction(Call& call, PostVerifyTransactionResponse& answer) {
    const auto request = call.Read<PostVerifyTransactionRequest>();
    const auto found = Find(call, request.PurchaseUniqueID, request.Receipt, request.Signature);
    answer.Status = 4;
    if (!found.HasValue() || found.Value().Player != call.Player) return;
    const State paid = found.Value().Paid;
    answer.Status = paid == State::Refunded ? 1 : static_cast<int32_t>(paid);
    answer.IsAck = found.Value().IsDone;
}

} // namespace

Receipt Sell(Store& data, const Wish& wish, int64_t now) {
    Order order;
    Text id = wish.OrderId;
    if (id.IsEmpty()) {
        id = "TVR." + RandomCode(4);
        order = {.ProductId = wish.ProductId, .At = now, .Paid = wish.IsLater ? State::Deferred : State::Purchased};
    } else {
        order = data.Get<Order>("", Orders, id);
        // The server has lost this order, but the store still has it.
        if (order.ProductId.IsEmpty()) order = {.ProductId = wish.ProductId, .At = now};
        if (order.Paid == State::Deferred && !wish.IsLater) {
            order.Paid = State::Purchased;
            order.At = now; // a subscription's months count from the payment
        }
    }
    if (wish.Ends && order.EndedAt == 0) order.EndedAt = now;
    data.Put("", Orders, id, order);
    // A receipt only tells whether the payment is pending. The game asks the server about refunds.
    const State told = order.Paid == State::Deferred ? State::Deferred : State::Purchased;
    const bool goesOn = PurchaseManager::IsSubscription(order.ProductId) && order.EndedAt == 0;
    const Text purchase =
        Json::Write(Purchase{id, order.ProductId, static_cast<int32_t>(told), order.At * 1000, goesOn});
    return {purchase, Sign(data, purchase)};
}

static void Change(Store& data, const Text& orderId, const std::function<void(Order& order)>& change) {
    auto order = data.Get<Order>("", Orders, orderId);
    if (order.ProductId.IsEmpty()) return; // no such order
    change(order);
    data.Put("", Orders, orderId, order);
}

void Refund(Store& data, const Text& orderId, int64_t now) {
    Change(data, orderId, [=](Order& order) {
        order.Paid = State::Refunded;
        if (order.EndedAt == 0) order.EndedAt = now;
    });
}

void EndSubscription(Store& data, const Text& orderId, int64_t now) {
    Change(data, orderId, [=](Order& order) { order.EndedAt = now; });
}

} // namespace Payments

void AddPayments(Operations& operations) {
    using namespace Payments;
    operations.Put(API::PostPaymentVerifyReceipt, Does<PostVerifyReceiptResponse>(VerifyReceipt));
    operations.Put(API::PostPaymentVerifyTransaction, Does<PostVerifyTransactionResponse>(VerifyTransaction));
    operations.Put(API::GetPaymentSubscription,
                   Does<GetSubscriptionResponse>([](Call& call, GetSubscriptionResponse& answer) {
                       const auto order = call.Data.Get<Order>("", Orders, call.Inputs[2]);
                       answer.Status = Ended;
                       if (order.Player == call.Player && PurchaseManager::IsSubscription(order.ProductId))
                           Describe(order, call.Now, answer);
                   }));
    operations.Put(API::PostPaymentReceiptAck, Does<ResponseBase>([](Call& call, ResponseBase&) {
                       Change(call.Data, call.Read<PostReceiptAckRequest>().PurchaseUniqueID, [&](Order& order) {
                           if (order.Player == call.Player) order.IsDone = true;
                       });
                   }));
}
