#pragma once

#include "engine/async/Task.h"
#include "server/ApiCall.h"
#include "shop/purchases/PurchaseLog.h"

namespace tavro_App_API {
struct GetSubscriptionResponse;
struct PostVerifyReceiptResponse;
struct PostVerifyTransactionResponse;
} // namespace tavro_App_API

// The requests about payments to the game server, which alone decides whether a purchase is genuine and new.
class PaymentCalls {
public:
    enum class Refusal {
        None,
        Network,             // no response, or none from the game server
        Denied,              // the server has rejected it
        Refunded,            // the player has got the money back
        PurchaseMaintenance, // payments are under maintenance
        Maintenance,         // the whole game is under maintenance
    };
    template <class T>
    struct Answer {
        Shared<T> Record; // null if the request was refused
        Refusal Why = Refusal::Network;
        explicit operator bool() const { return Why == Refusal::None; }
    };

    // Whether the player or the game itself makes the request. Only the player's requests show a connection sign and
    // errors, so that broken payments keep nobody from playing.
    enum class For { Player, Game };

    Task<Refusal> CheckUser(For whom); // returns None if this player may pay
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
