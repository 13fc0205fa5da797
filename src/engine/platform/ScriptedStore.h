#pragma once

#include "engine/platform/Store.h"

namespace engine {

// Sells everything for nothing, and keeps open purchases in a file as a real store does.
class ScriptedStore : public Store {
public:
    ScriptedStore();

    enum class Outcome { Bought, Pending, Refused };
    Outcome Next = Outcome::Bought;
    Text Fault = "";          // of the next start
    List<StoreProduct> Shelf; // what it sells; empty: every item at one price

    // The store's own window covers the game (true) and goes again (false): the game is in the background meanwhile.
    Callback<bool> OnWindow;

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
