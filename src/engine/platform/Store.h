#pragma once

#include "engine/platform/Service.h"
#include "engine/values/Text.h"

namespace engine {

struct StoreItem {
    Text Id;
    bool IsSubscription = false;
};

// A product as offered by the store.
struct StoreProduct {
    Text Id;
    double Price = 0;
    Text Currency;  // "JPY"
    Text PriceText; // formatted for players
};

enum class PurchaseState { Bought = 0, Cancelled = 1, Refunded = 2, Pending = 4 };

struct Purchase {
    Text ProductId;
    Text TransactionId;
    Text OrderId;
    PurchaseState State = PurchaseState::Bought;
    int64_t Time = 0; // Unix milliseconds
    Text Receipt;     // the text that is signed
    Text Signature;
};

// The app store. A purchase stays open, even after restarts, until the game has granted the goods and finishes it. This
// base class has no products.
class Store : public Service<Store> {
public:
    // Fetches the prices. The callback gets an error message, or an empty text. Open purchases are reported again.
    virtual void Start(const List<StoreItem>& /*items*/, Callback<Text> started) { AnswerLater(started, ""); }
    virtual List<StoreProduct> Products() const { return List<StoreProduct>::Empty(); }
    virtual List<Purchase> OpenPurchases() const { return List<Purchase>::Empty(); }

    // Calls OnPurchase or OnFailed. A purchase with a pending payment is reported again when the payment has arrived.
    virtual void Buy(const Text& productId) { RaiseLater(&Store::OnFailed, productId, "ProductUnavailable"); }
    Callback<Purchase> OnPurchase;
    Callback<Text, Text> OnFailed; // arguments: product id, reason

    virtual void Finish(const Text& /*transactionId*/) {}
    // Fetches the player's purchases from the store. Open ones are reported before the callback.
    virtual void Restore(Callback<bool> restored) { AnswerLater(restored, true); }
};

} // namespace engine
