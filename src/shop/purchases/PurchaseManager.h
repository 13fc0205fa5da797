#pragma once

#include "core/SceneSingleton.h"
#include "engine/async/Callback.h"
#include "save/SaveFiles.h"
#include "shop/purchases/PItem.h"
#include "shop/purchases/PurchaseLog.h"
#include "shop/store/PaymentStore.h"

// The game's connection to the store: products, prices and open purchases. It also owns the log of unfinished
// purchases:
//     if (const Shared<PItem> item = PurchaseManager::Instance()->GetItem("tavro.jewel.10")) ...
class PurchaseManager : public SceneSingleton<PurchaseManager>, public PaymentStore::Listener {
public:
    PurchaseLog LogData;
    int64_t initializedTime = 0;       // Unix seconds at which the store became ready
    int32_t _productListErrorCode = 0; // 99 if the store can't be reached, which the shop displays

    static bool IsSubscription(const Text& productId);

    // --- Products

    void SetItem(const List<Text>& productNames, const List<Text>& childNames);
    Shared<PItem> GetItem(const Text& storeProductId) const; // null if the game doesn't sell it
    Shared<PItem> GetItemByChild(const Text& childProductId) const;
    Shared<PItem> GetSubscriptionItem() const;
    bool IsStoreInfoGot() const;
    bool IsJapaneseYenPayment() const;
    bool CanMakePayments() const; // also true before the store was asked

    void RequestProductData(); // requests the prices from the store
    bool IsReady() const { return m_Start == Start::Ready; }

    // --- Open purchases

    // Returns the state in the receipt of this product's open purchase. None without one, and if the game has already
    // confirmed it.
    PaymentStore::PurchaseState CheckReceiptPurchaseState(const Text& productId) const;
    // Returns purchases that are paid, but not confirmed.
    List<Shared<PaymentStore::Product>> GetRestoreProductList(const Text& productId = {}) const;

    void PurchaseProduct(const Text& productId); // shows the store's purchase sheet
    // Tells the store that the player has the goods, so that it can close the purchase.
    void ConfirmPurchase(const Text& transactionId);
    void RestorePurchases(); // asks the store to report all purchases that are still valid

    // Called with the store's responses. Purchases that were not started in this run are not reported here; they stay
    // open, and GetRestoreProductList finds them.
    Callback<bool> OnProductListReceived;
    Callback<const Shared<PaymentStore::Product>&> OnPurchaseSuccessful;
    Callback<const Text&> OnPurchaseFailure; // with the reason, for the analytics
    Callback<bool> OnRestoreComplete;
    // True while a caller waits for OnRestoreComplete.
    bool isConnectingStore() const { return static_cast<bool>(OnRestoreComplete); }

    // --- The purchase log. Every change is saved before the store or the server is told.

    Data::SaveFiles::File Journal() const; // the log's file, to be written together with the save
    bool SavePurchaseData() const;
    void LoadPurchaseData(); // keeps a copy of an unreadable file

    // PaymentStore::Listener
    void OnInitialized() override;
    void OnInitializeFailed(const Text& reason, const Text& message) override;
    void ProcessPurchase(const Shared<PaymentStore::Product>& product) override;
    void OnPurchaseFailed(const Text& productId, const Text& reason) override;
    void OnRestored(bool isComplete) override;

    void LateAwake() override;

private:
    List<Shared<PItem>> m_Items = List<Shared<PItem>>::Empty();
    List<Text> m_Confirmed = List<Text>::Empty(); // transaction ids
    Text m_Purchasing;                            // the product on the store's purchase sheet
    enum class Start { None, Running, Ready, Failed } m_Start = Start::None;

    DESCRIBED(PurchaseManager);
};
