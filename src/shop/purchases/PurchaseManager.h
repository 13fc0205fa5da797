#pragma once

#include "core/SceneSingleton.h"
#include "engine/async/Callback.h"
#include "save/SaveFiles.h"
#include "shop/purchases/PItem.h"
#include "shop/purchases/PurchaseLog.h"
#include "shop/store/PaymentStore.h"

// The game's only contact with the store: its products and prices, and the purchases that are open there. It also keeps
// the record of what is not finished.
//     if (const Shared<PItem> item = PurchaseManager::Instance()->GetItem("tavro.jewel.10")) ...
class PurchaseManager : public SceneSingleton<PurchaseManager>, public PaymentStore::Listener {
public:
    PurchaseLog LogData;
    int64_t initializedTime = 0;       // when the store became ready
    int32_t _productListErrorCode = 0; // 99 when the store can't be reached; its shelves show it

    static bool IsSubscription(const Text& productId);

    // --- Products

    void SetItem(const List<Text>& productNames, const List<Text>& childNames);
    Shared<PItem> GetItem(const Text& storeProductId) const; // none for what the shop doesn't sell
    Shared<PItem> GetItemByChild(const Text& childProductId) const;
    Shared<PItem> GetSubscriptionItem() const;
    bool IsStoreInfoGot() const;
    bool IsJapaneseYenPayment() const;
    bool CanMakePayments() const; // also before the store has been asked

    void RequestProductData(); // asks the store for its prices
    bool IsReady() const { return m_Start == Start::Ready; }

    // --- What is open in the store

    // The state that the receipt of this product tells, or None. What this run has confirmed doesn't count.
    PaymentStore::PurchaseState CheckReceiptPurchaseState(const Text& productId) const;
    List<Shared<PaymentStore::Product>> GetRestoreProductList(const Text& productId = {}) const; // paid, not confirmed

    void PurchaseProduct(const Text& productId);     // shows the store's sheet
    void ConfirmPurchase(const Text& transactionId); // the player has the goods: the store may close it
    void RestorePurchases();                         // the store tells anew what was ever bought and still holds

    // What the store answers. A purchase that the game didn't begin in this run stays open, and is found by the list
    // above.
    Callback<bool> OnProductListReceived;
    Callback<const Shared<PaymentStore::Product>&> OnPurchaseSuccessful;
    Callback<const Text&> OnPurchaseFailure; // the reason, for the analytics
    Callback<bool> OnRestoreComplete;
    bool isConnectingStore() const { return static_cast<bool>(OnRestoreComplete); } // somebody waits for the latter

    // --- The record. What changes it saves it, before the store or the server hears of the next step.

    Data::SaveFiles::File Journal() const; // to be written together with the save
    bool SavePurchaseData() const;
    void LoadPurchaseData(); // one that can't be read is kept aside

    // PaymentStore::Listener
    void OnInitialized() override;
    void OnInitializeFailed(const Text& reason, const Text& message) override;
    void ProcessPurchase(const Shared<PaymentStore::Product>& product) override;
    void OnPurchaseFailed(const Text& productId, const Text& reason) override;
    void OnRestored(bool isComplete) override;

    void LateAwake() override;

private:
    List<Shared<PItem>> m_Items = List<Shared<PItem>>::Empty();
    List<Text> m_Confirmed = List<Text>::Empty(); // transactions
    Text m_Purchasing;                            // the product on the store's sheet
    enum class Start { None, Running, Ready, Failed } m_Start = Start::None;

    DESCRIBED(PurchaseManager);
};
