#pragma once

#include "core/Prelude.h"
#include "engine/async/Task.h"

// Where players pay with money. A purchase stays open in the store until the game confirms it, so that nothing is lost
// when the game ends in between; the store reports open ones again after each start.
//     PaymentStore::Current()->Initialize({{"tavro.jewel.10", false}}, this);
class PaymentStore {
public:
    // The states of a purchase that its receipt tells.
    ENUM(PurchaseState, int32_t, None = -1, Purchased, Canceled, Refunded, Deferred = 4);

    struct Wanted {
        Text Id;
        bool IsSubscription = false;
    };
    // One that the store knows.
    struct Product {
        Text Id;
        bool CanBuy = false;
        double Price = 0; // in this currency
        Text CurrencyCode;
        Text PriceText;     // as players see it
        Text Receipt;       // of the purchase that is open, or empty
        Text TransactionId; // of the same: the order that the receipt names
    };
    // Hears the answers, always in a later frame than the question.
    struct Listener {
        virtual ~Listener() = default;
        virtual void OnInitialized() = 0;
        virtual void OnInitializeFailed(const Text& reason, const Text& message) = 0;
        // Paid, found again, or still to be paid: its receipt tells.
        virtual void ProcessPurchase(const Shared<Product>& product) = 0;
        virtual void OnPurchaseFailed(const Text& productId, const Text& reason) = 0;
        virtual void OnRestored(bool isComplete) = 0;
    };

    // The one that the settings name. None where nothing can be bought.
    static PaymentStore* Current();

    virtual ~PaymentStore() = default;
    virtual void Initialize(const List<Wanted>& products, Listener* listener) = 0;
    virtual Shared<Product> Find(const Text& productId) const = 0; // none when the store lacks it
    // Shows the player the store's own sheet. The game is paused behind it.
    virtual void Buy(const Text& productId) = 0;
    virtual void Confirm(const Text& transactionId) = 0;
    virtual void Restore() = 0; // reports what the player has bought and still owns
    // Shows the store's own page of a subscription, where the player can end it.
    virtual Task<> ShowSubscription(Text productId, Text transactionId) = 0;
};
