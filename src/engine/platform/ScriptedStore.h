#pragma once

#include "engine/platform/Store.h"

namespace engine {

// Sells everything for nothing. As a real store does, it keeps open purchases in a file, and its window sends the game
// to the background and back.
class ScriptedStore : public Store {
public:
    ScriptedStore();

    enum class Outcome { Bought, Pending, Refused };
    Outcome Next = Outcome::Bought;
    Text Fault = "";          // of the next start
    List<StoreProduct> Shelf; // what it sells; empty: every item at one price

    void Start(const List<StoreItem>& items, Callback<Text> started) override;
    List<StoreProduct> Products() const override { return m_Products; }
    List<Purchase> OpenPurchases() const override { return m_Open; }
    void Buy(const Text& productId) override;
    void Finish(const Text& transactionId) override;
    void Restore(Callback<bool> restored) override;

    // The payments that purchases wait for have come.
    void Pay();

private:
    void RaiseOpen();
    void Keep();

    List<StoreProduct> m_Products;
    List<Purchase> m_Open;
};

} // namespace engine
