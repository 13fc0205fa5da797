#pragma once

#include "engine/async/Task.h"
#include "shop/purchases/PaymentCalls.h"
#include "shop/sales/SaleItem.h"

// Delivers paid purchases. First the server checks the receipt. Then the goods, the order and the purchase log are
// saved together. Only after that the purchase is confirmed to the store and to the server. If the game ends in
// between, the next start continues from there.
class PurchaseDelivery {
public:
    enum class Outcome {
        Given,
        Ended,     // nothing was given, because the server says that nothing is owed
        StaysOpen, // undecided; it is tried again later
    };
    // The kind of purchase, for the analytics
    enum class Charge { Once, Subscribed, Renewed, Restored };

    explicit PurchaseDelivery(PaymentCalls& calls) : m_Calls(calls) {}

    Task<Outcome> Deliver(Shared<SaleItem> sale, PurchaseLog::Entry transaction, Charge charge);
    void Drop(const PurchaseLog::Entry& transaction); // closes a purchase for which nothing is owed
    // Confirms all delivered purchases to the store and to the server.
    Task<> Settle();

private:
    enum class Verdict { Genuine, Known, Refunded, False, Unknown };
    Task<Verdict> Judge(Shared<SaleItem> sale, PurchaseLog::Entry transaction, Charge charge);
    static bool IsQuiet(Charge charge) { return charge == Charge::Renewed; } // the home checks renewals by itself
    bool IsOwed(const PurchaseLog::PLog& transaction, Charge charge) const;
    bool Subscribe(const PurchaseLog::PLog& transaction, Charge charge) const;
    static void Upload();
    bool Give(SaleItem& sale, const PurchaseLog::Entry& transaction, Charge charge, const Text& record);

    PaymentCalls& m_Calls;
    Shared<tavro_App_API::PostVerifyReceiptResponse> m_Receipt;
};
