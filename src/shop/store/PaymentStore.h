#pragma once

#include "core/Prelude.h"
#include "engine/async/Task.h"

// The store in which players pay with money. A purchase stays open until the game confirms it, and the store reports
// open purchases again after each start, so that none is lost if the game ends in between:
//     PaymentStore::Current()->Initialize({{"tavro.jewel.10", false}}, this);
class PaymentStore {
public:
    // The state of a purchase, as its receipt says.
    ENUM(PurchaseState, int32_t, None = -1, Purchased, Canceled, Refunded, Deferred = 4);

    struct Wanted {
        Text Id;
        bool IsSubscription = false;
    };
    // A product that the store sells.
    struct Product {
        Text Id;
        bool CanBuy = false;
        double Price = 0; // in CurrencyCode
        Text CurrencyCode;
        Text PriceText;     // with the currency
        Text Receipt;       // of the open purchase; empty without one
        Text TransactionId; // the order id of the open purchase
    };
    // Receives the store's responses. They arrive in a later frame than the request, except that Restore may respond at
    // once.
    struct Listener {
        virtual ~Listener() = default;
        virtual void OnInitialized() = 0;
        virtual void OnInitializeFailed(const Text& reason, const Text& message) = 0;
        // Called for purchases that are paid, restored or still to be paid; the receipt says which.
        virtual void ProcessPurchase(const Shared<Product>& product) = 0;
        virtual void OnPurchaseFailed(const Text& productId, const Text& reason) = 0;
        virtual void OnRestored(bool isComplete) = 0;
    };

    // Returns the store that the settings name. Null if nothing can be bought.
    static PaymentStore* Current();

    virtual ~PaymentStore() = default;
    virtual void Initialize(const List<Wanted>& products, Listener* listener) = 0;
    virtual Shared<Product> Find(const Text& productId) const = 0; // null if the store doesn't sell it
    // Shows the store's purchase sheet, while the game is paused.
    virtual void Buy(const Text& productId) = 0;
    virtual void Confirm(const Text& transactionId) = 0;
    virtual void Restore() = 0; // reports all purchases that are still valid
    // Shows the store's page for a subscription, where the player can cancel it.
    virtual Task<> ShowSubscription(Text productId, Text transactionId) = 0;
};
