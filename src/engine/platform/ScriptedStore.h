#pragma once

#include "engine/platform/Store.h"

namespace engine {

// A simulated store for tests and for the practice store. Like a real one, it keeps open purchases in a file, and
// pauses the game while its window is open.
class ScriptedStore : public Store {
public:
    ScriptedStore();

    enum class Outcome { Bought, Pending, Refused };
    Outcome Next = Outcome::Bought;
    Text Fault = "";          // the error that Start reports, or empty
    List<StoreProduct> Shelf; // the products on sale; if empty, every product is available at the same price

    void Start(const List<StoreItem>& items, Callback<Text> started) override;
    List<StoreProduct> Products() const override { return m_Products; }
    List<Purchase> OpenPurchases() const override { return m_Open; }
    void Buy(const Text& productId) override;
    void Finish(const Text& transactionId) override;
    void Restore(Callback<bool> restored) override;

    // Completes the pending payments.
    void Pay();

private:
    void RaiseOpen();
    void Keep();

    List<StoreProduct> m_Products;
    List<Purchase> m_Open;
};

} // namespace engine
