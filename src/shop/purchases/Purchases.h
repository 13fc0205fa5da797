#pragma once

#include "engine/async/Callback.h"
#include "shop/purchases/PurchaseLog.h"
#include "shop/sales/SaleItem.h"

// Buys with money: one operation at a time, from the player's wish to the goods. Each of these refuses while another
// goes on: it answers false then, and calls nobody. Otherwise it calls back once, whatever happens.
//     purchases.PurchaseShopItem(sale, {this, [this](bool isBought, const Shared<SaleItem>& sale) { ... }});
class Purchases {
public:
    using Sale = Shared<SaleItem>;

    bool IsBusy() const;
    bool GetTierInfo(const Callback<bool>& finished);                // whether the store has told its prices
    bool CheckUser(const Callback<bool>& finished, bool showsError); // whether this player may pay
    bool PurchaseShopItem(const Sale& sale, const Callback<bool, Sale>& finished);
    // What was paid for and has not arrived: one at a time, or none.
    bool Restore(const Callback<Sale>& finished);
    bool UpdateSubscription(const Callback<bool>& finished); // whether it is valid, as in the next
    bool RestoreSubscription(const Callback<bool>& finished);
    bool CheckTransaction(const Shared<PurchaseLog::PLog>& entry,
                          const Callback<bool, int32_t, bool>& finished); // answered, its status, acknowledged

    bool IsPurchaseMaintenance() const;
    bool IsPurchaseDeferred(const Text& productId) const; // the store waits for the money
    // The product of something that was paid for and has not arrived, or empty.
    Text IsRemainTransaction(ShopItemDatas::ShopItemData::Tab tab) const;
    Text IsRemainTransaction(const Text& productId = {}) const;
    Sale GetRestoreSaleItem(const Text& productId); // what Restore will give for it
};
