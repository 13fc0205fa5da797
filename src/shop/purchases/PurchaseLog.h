#pragma once

#include "design/shop/SaleSettingDatas.h"

class SaleItem;
class ZUNBinaryReader;
class ZUNBinaryWriter;

// The game's record of unfinished purchases: the one that the player is making, and transactions that the store has
// reported but that are not yet checked, delivered and confirmed. With it the next start resumes interrupted purchases.
// It has its own file beside the save.
class PurchaseLog {
public:
    struct PLog {
        // The state of the purchase being made. Transactions have a PaymentStore::PurchaseState instead.
        ENUM(State, int32_t, NONE, PURCHASED = 100, COMPLETED = 200, DEFERRED = 900, UNKNOWN = 999);

        int32_t itemID = 0;
        Text StoreProductID;
        Text orderID;
        double purchaseTime = 0; // Unix seconds
        Text signature;          // of the receipt. Both are secrets, and must never be logged
        int32_t purchaseState = 0;
        Text receipt;
        // In TransactionListAD the sale's setting as JSON, in BeginLog the player's friend code, and in Logs the charge
        // record.
        Text purchase_id;
        double price = 0;   // in dollars
        Text currency_code; // the formatted price
        int32_t iapNO = 0;

        bool IsPurchased() const { return purchaseState == 0; }
        bool IsGiven() const { return purchaseState == static_cast<int32_t>(State::COMPLETED); }
        Text ToString() const;
    };
    using Entry = Shared<PLog>;

    // Delivered purchases that must still be confirmed to the store or to the server, by order id. Their purchase_id
    // holds the charge record for the server.
    Dict<Text, Entry> Logs = Dict<Text, Entry>::Empty();
    Entry BeginLog = New<PLog>(); // the purchase being made; it has no product while nothing is being bought
    Shared<SaleSettingDatas::SaleSettingData> BeginLogSaleSetting;
    List<Entry> TransactionListAD = List<Entry>::Empty(); // oldest first

    // --- The purchase being made

    Entry GetBeginLog() const; // null without one, and if it belongs to another player's game on this device
    Entry CreateBeginLog(const SaleItem& sale);
    void SetPurchaseInfoBeginLog(const SaleItem& sale, const PLog& transaction, PLog::State state);
    void ClearBeginLog();
    bool IsDeferred(const Text& productId) const; // true while the store waits for the money
    // Returns the sale under which the player pays or has paid for this product, or null.
    Shared<SaleSettingDatas::SaleSettingData> GetSaleSetting(const Text& productId) const;

    // --- Transactions. The functions that search return the newest match, or null.

    // Adds a transaction, or updates the one with the same product and order. It keeps the sale under which the player
    // is buying it.
    Entry AddTransaction(const PLog& transaction);
    Entry GetTransaction(const Text& productId) const;
    Entry GetTransaction(const Text& productId, const Text& orderId) const;
    Entry GetTransaction(bool isSubscription) const;
    Entry GetUpdateSubscriptionTransaction(const Text& orderId) const; // null if the newest one has another order
    void RemoveTransaction(const Entry& transaction);
    void MarkGiven(const Entry& transaction, const Text& chargeRecord);
    void Forget(const Entry& transaction); // removes it, also as the purchase being made

    // --- The file

    void Serialize(ZUNBinaryWriter& writer) const;
    static PurchaseLog Deserialize(ZUNBinaryReader& reader);

private:
    template <class Is>
    Entry FindNewest(Is is) const;
};
