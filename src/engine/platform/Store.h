#pragma once

#include "engine/platform/Service.h"
#include "engine/values/Text.h"

namespace engine {

struct StoreItem {
    Text Id;
    bool IsSubscription = false;
};

// An item as the store sells it here.
struct StoreProduct {
    Text Id;
    double Price = 0;
    Text Currency;  // "JPY"
    Text PriceText; // as players read it
};

enum class PurchaseState { Bought = 0, Cancelled = 1, Refunded = 2, Pending = 4 };

struct Purchase {
    Text ProductId;
    Text TransactionId;
    Text OrderId;
    PurchaseState State = PurchaseState::Bought;
    int64_t Time = 0; // Unix milliseconds
    Text Receipt;     // what the signature signs
    Text Signature;
};

// The shop behind the game's shop. A purchase stays open, also over restarts, until the game has granted it and
// finishes it. Here no product is known.
class Store : public Service<Store> {
public:
    // Asks for prices; answers with what went wrong, or an empty text. Purchases that are still open are raised again.
    virtual void Start(const List<StoreItem>& /*items*/, Callback<Text> started) { AnswerLater(started, ""); }
    virtual List<StoreProduct> Products() const { return List<StoreProduct>::Empty(); }
    virtual List<Purchase> OpenPurchases() const { return List<Purchase>::Empty(); }

    // Ends in OnPurchase or OnFailed. One that waits for its payment is raised again when that has come.
    virtual void Buy(const Text& productId) { RaiseLater(&Store::OnFailed, productId, "ProductUnavailable"); }
    Callback<Purchase> OnPurchase;
    Callback<Text, Text> OnFailed; // product id, reason

    virtual void Finish(const Text& /*transactionId*/) {}
    // Asks the store for what it knows of this player; open purchases are raised before the answer.
    virtual void Restore(Callback<bool> restored) { AnswerLater(restored, true); }
};

} // namespace engine
