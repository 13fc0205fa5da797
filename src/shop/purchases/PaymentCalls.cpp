/*
 * Sends the payment requests to the server and turns its callbacks into answers that a task can
 * await. Each request goes through Ask, which returns either a genuine record or a Refusal that
 * says why there is none. Some of the methods also pass the refusal to Note, which tracks whether
 * purchases are under maintenance. While they are, one background task keeps asking until the
 * server gives another answer.
 */
#include "shop/purchases/PaymentCalls.h"

#include "analytics/SessionLogs.h"
#include "engine/async/Wait.h"
#include "save/UserData.h"
#include "save/player/Player.h"
#include "server/ApiRequest.h"
#include "server/records/GoodsRecords.h"
#include "server/records/SessionRecords.h"
#include "shop/ShopManager.h"
#include "shop/purchases/PurchaseManager.h"

using namespace tavro_App_API;

namespace {

using Refusal = PaymentCalls::Refusal;

constexpr float SecondsOfMaintenance = 600; // the interval at which the game asks whether the maintenance is over

Refusal WhyOf(const Shared<ErrorResponse>& error) {
    // A missing error counts as code 0 and so ends as Network, like each unknown code.
    switch (error ? error->Code : 0) {
        case 10: return Refusal::Maintenance;
        case 11: return Refusal::PurchaseMaintenance;
        // Only believed from the server, since it ends the purchase.
        case 37: return error->ServerTime != 0 ? Refusal::Refunded : Refusal::Network;
        case 20000:
        case 20001: return Refusal::Denied;
        default: return Refusal::Network;
    }
}

Text PlayerId() { return Data::UserData::Instance()->mPlayer->Uuid; }

} // namespace

// Both callbacks answer the same reply, so the caller sees a single result. The type_identity_t
// keeps the inputs out of the deduction: T and Inputs follow from the call alone, which lets
// callers pass braced lists such as {.UUID = PlayerId()}.
template <class T, class... Inputs>
Task<PaymentCalls::Answer<T>> PaymentCalls::Ask(For whom, ApiCall<T, Inputs...> call,
                                                std::type_identity_t<Inputs>... inputs) {
    // Requests by the game itself run in the background, so they show no errors and no sign of a
    // connection.
    const bool isQuiet = whom == For::Game;
    if (isQuiet) call.Shows = ApiCallKind::Never;
    const Reply<Answer<T>> reply;
    // Genuine responses contain the server's time. An empty record from elsewhere must not decide about money.
    const auto take = [tell = Callback<Answer<T>>(reply)](const Shared<T>& record) {
        const bool isOfServer = record && record->ServerTime != 0;
        tell({isOfServer ? record : nullptr, isOfServer ? Refusal::None : Refusal::Network});
    };
    const auto fail = [tell = Callback<Answer<T>>(reply)](const Shared<ErrorResponse>& error) {
        tell({nullptr, WhyOf(error)});
    };
    co_await call.UntilFree(); // the game may be making the same request in the background
    // If the call returns false, the task ends here as Network. The wait below has no timeout and
    // relies on one of the two callbacks.
    if (!call(inputs..., {Process, take}, {Process, fail}, {.Mute = isQuiet, .ShowConnect = !isQuiet}))
        co_return Answer<T>{nullptr, Refusal::Network};
    co_return co_await reply.Get();
}

Task<Refusal> PaymentCalls::CheckUser(For whom) {
    const auto answer = co_await Ask(whom, ApiRequest::GetPaymentUserExist, PlayerId());
    Note(answer.Why);
    co_return answer.Why;
}

Task<PaymentCalls::Answer<PostVerifyReceiptResponse>> PaymentCalls::VerifyReceipt(For whom,
                                                                                  PurchaseLog::Entry transaction,
                                                                                  Text currency, double cost,
                                                                                  bool isRestore) {
    co_return co_await Ask(whom, ApiRequest::PostPaymentVerifyReceipt,
                           {.Cost = static_cast<float>(cost),
                            .CurrencyCode = currency,
                            .IsRestore = isRestore,
                            .IsSubscription = PurchaseManager::IsSubscription(transaction->StoreProductID),
                            .PurchaseUniqueID = transaction->orderID,
                            .Receipt = transaction->receipt,
                            .Signature = transaction->signature,
                            .UUID = PlayerId()});
}

Task<PaymentCalls::Answer<PostVerifyTransactionResponse>> PaymentCalls::VerifyTransaction(
    PurchaseLog::Entry transaction) {
    // Always asks quietly. Unlike VerifyReceipt, it sends no price or currency.
    const auto answer = co_await Ask(For::Game, ApiRequest::PostPaymentVerifyTransaction,
                                     {.IsSubscription = PurchaseManager::IsSubscription(transaction->StoreProductID),
                                      .PurchaseUniqueID = transaction->orderID,
                                      .Receipt = transaction->receipt,
                                      .Signature = transaction->signature,
                                      .UUID = PlayerId()});
    Note(answer.Why);
    co_return answer;
}

Task<bool> PaymentCalls::Acknowledge(Text orderId, Text chargeRecord) {
    const auto answer =
        co_await Ask(For::Game, ApiRequest::PostPaymentReceiptAck,
                     {.CurrencyChargeFlagBody = chargeRecord, .PurchaseUniqueID = orderId, .UUID = PlayerId()});
    ::ActionLog::Send_error_research(
        {.title = "ShopManager.PaymentReciptAck", .body = "After Network_PostPaymentReceiptAck()"});
    // False covers each refusal, including a lost connection, so it doesn't prove that the server
    // hasn't received the acknowledgement.
    co_return answer.Why == Refusal::None;
}

Task<PaymentCalls::Answer<GetSubscriptionResponse>> PaymentCalls::AskSubscription(Text productId, Text receiptId) {
    const auto answer = co_await Ask(For::Game, ApiRequest::GetPaymentSubscription, PlayerId(), productId, receiptId);
    Note(answer.Why);
    co_return answer;
}

void PaymentCalls::Note(Refusal refusal) {
    // Each noted answer sets this anew. Only PurchaseMaintenance sets it to true; any other result
    // clears it, even a general Maintenance or a network fault.
    m_IsMaintenance = refusal == Refusal::PurchaseMaintenance;
    // A task that is still running sees the new value by itself, so a second one is never started
    // beside it.
    if (m_IsMaintenance && !m_Waiting.IsRunning())
        m_Waiting = StartTask(ShopManager::Instance(), WaitForEndOfMaintenance());
}

Task<> PaymentCalls::WaitForEndOfMaintenance() {
    // CheckUser calls Note, which updates the flag that this loop tests. If the maintenance ends
    // after 25 minutes, the game asks after about 10, 20 and 30 minutes, and the third answer ends
    // the loop.
    while (m_IsMaintenance) {
        co_await Seconds(SecondsOfMaintenance);
        // Another request may have cleared the flag during the wait, and then there is no need to
        // ask.
        if (m_IsMaintenance) co_await CheckUser(For::Game);
    }
}
