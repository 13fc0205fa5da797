#pragma once

#include "engine/async/Task.h"
#include "shop/purchases/PaymentCalls.h"
#include "shop/sales/SaleItem.h"

// Brings the player what was paid for. The server checks the receipt; the goods, the order and the record of purchases
// are then saved in one go; and only after that the store may close the purchase, and the server counts it as used.
// Wherever the game ends in between, the next start goes on from there.
class PurchaseDelivery {
public:
    enum class Outcome {
        Given,
        Ended,     // without goods: the server has said that nothing is owed
        StaysOpen, // nobody could tell; it is offered again
    };
    // For the analytics.
    enum class Charge { Once, Subscribed, Renewed, Restored };

    explicit PurchaseDelivery(PaymentCalls& calls) : m_Calls(calls) {}

    Task<Outcome> Deliver(Shared<SaleItem> sale, PurchaseLog::Entry transaction, Charge charge);
    void Drop(const PurchaseLog::Entry& transaction); // nothing is owed for it
    // Closes purchases in the store, and tells the server of them, whose goods the player has.
    Task<> Settle();

private:
    enum class Verdict { Genuine, Known, Refunded, False, Unknown };
    Task<Verdict> Judge(Shared<SaleItem> sale, PurchaseLog::Entry transaction, Charge charge);
    static bool IsQuiet(Charge charge) { return charge == Charge::Renewed; } // the home looks for these by itself
    bool IsOwed(const PurchaseLog::PLog& transaction, Charge charge) const;
    bool Subscribe(const PurchaseLog::PLog& transaction, Charge charge) const;
    static void Upload();
    bool Give(SaleItem& sale, const PurchaseLog::Entry& transaction, Charge charge, const Text& record);

    PaymentCalls& m_Calls;
    Shared<tavro_App_API::PostVerifyReceiptResponse> m_Receipt;
};
