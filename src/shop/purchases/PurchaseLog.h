#pragma once

#include "design/shop/SaleSettingDatas.h"

class SaleItem;
class ZUNBinaryReader;
class ZUNBinaryWriter;

// The game's own record of purchases in the store that are not finished: the one that the player is making, and those
// that the store has reported and that are not yet checked, given and confirmed. With it the next start finds what was
// interrupted. It is a file of its own beside the save.
class PurchaseLog {
public:
    struct PLog {
        // Of the purchase being made; a transaction has a PaymentStore::PurchaseState in its place.
        ENUM(State, int32_t, NONE, PURCHASED = 100, COMPLETED = 200, DEFERRED = 900, UNKNOWN = 999);

        int32_t itemID = 0;
        Text StoreProductID;
        Text orderID;
        double purchaseTime = 0; // Unix seconds
        Text signature;          // of the receipt; both are secrets, and stand in no log
        int32_t purchaseState = 0;
        Text receipt;
        Text purchase_id;   // of a transaction: the setting of its sale; of the purchase being made: the player's
                            // friend code; of what was given: see Logs
        double price = 0;   // in dollars
        Text currency_code; // the price as the player saw it
        int32_t iapNO = 0;

        bool IsPurchased() const { return purchaseState == 0; }
        bool IsGiven() const { return purchaseState == static_cast<int32_t>(State::COMPLETED); }
        Text ToString() const;
    };
    using Entry = Shared<PLog>;

    // By order: what the player has got, and what the store or the server has still to hear of. The purchase_id holds
    // what the server is told of the money.
    Dict<Text, Entry> Logs = Dict<Text, Entry>::Empty();
    Entry BeginLog = New<PLog>(); // without a product while nothing is being bought
    Shared<SaleSettingDatas::SaleSettingData> BeginLogSaleSetting;
    List<Entry> TransactionListAD = List<Entry>::Empty(); // the oldest first

    // --- The purchase being made

    Entry GetBeginLog() const; // null also while it is that of another game, which was on this device before
    Entry CreateBeginLog(const SaleItem& sale);
    void SetPurchaseInfoBeginLog(const SaleItem& sale, const PLog& transaction, PLog::State state);
    void ClearBeginLog();
    bool IsDeferred(const Text& productId) const; // the store waits for the money
    // Under which sale the player pays or has paid for this product, or none.
    Shared<SaleSettingDatas::SaleSettingData> GetSaleSetting(const Text& productId) const;

    // --- Transactions. What is looked for is the newest.

    // Or renews the one with its product and order. It remembers the sale under which the player is buying it.
    Entry AddTransaction(const PLog& transaction);
    Entry GetTransaction(const Text& productId) const;
    Entry GetTransaction(const Text& productId, const Text& orderId) const;
    Entry GetTransaction(bool isSubscription) const;
    Entry GetUpdateSubscriptionTransaction(const Text& orderId) const; // none when the newest is of another order
    void RemoveTransaction(const Entry& transaction);
    void MarkGiven(const Entry& transaction, const Text& chargeRecord);
    void Forget(const Entry& transaction); // also as the purchase being made

    // --- The file

    void Serialize(ZUNBinaryWriter& writer) const;
    static PurchaseLog Deserialize(ZUNBinaryReader& reader);

private:
    template <class Is>
    Entry FindNewest(Is is) const;
};
