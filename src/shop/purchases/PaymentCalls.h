#pragma once

#include "engine/async/Task.h"
#include "server/ApiCall.h"
#include "shop/purchases/PurchaseLog.h"

namespace tavro_App_API {
struct GetSubscriptionResponse;
struct PostVerifyReceiptResponse;
struct PostVerifyTransactionResponse;
} // namespace tavro_App_API

// What the game asks the server about payments. The server alone decides whether a purchase is genuine and new.
class PaymentCalls {
public:
    enum class Refusal {
        None,
        Network,             // no answer, or one that isn't the server's
        Denied,              // the server could not accept it
        Refunded,            // the player has the money back
        PurchaseMaintenance, // nothing can be bought for a while
        Maintenance,         // of the whole game
    };
    template <class T>
    struct Answer {
        Shared<T> Record; // none when it was refused
        Refusal Why = Refusal::Network;
        explicit operator bool() const { return Why == Refusal::None; }
    };

    // What the player has asked for shows that it waits. All else is quiet: nobody may be kept from playing because the
    // payments are away.
    enum class For { Player, Game };

    Task<Refusal> CheckUser(For whom); // whether this player may pay
    Task<Answer<tavro_App_API::PostVerifyReceiptResponse>> VerifyReceipt(For whom, PurchaseLog::Entry transaction,
                                                                         Text currency, double cost, bool isRestore);
    Task<Answer<tavro_App_API::PostVerifyTransactionResponse>> VerifyTransaction(PurchaseLog::Entry transaction);
    Task<bool> Acknowledge(Text orderId, Text chargeRecord);
    Task<Answer<tavro_App_API::GetSubscriptionResponse>> AskSubscription(Text productId, Text receiptId);

    bool IsPurchaseMaintenance() const { return m_IsMaintenance; }

private:
    template <class T, class... Inputs>
    Task<Answer<T>> Ask(For whom, tavro_App_API::ApiCall<T, Inputs...> call, std::type_identity_t<Inputs>... inputs);
    void Note(Refusal refusal);
    Task<> WaitForEndOfMaintenance();

    bool m_IsMaintenance = false;
    Task<> m_Waiting;
};
