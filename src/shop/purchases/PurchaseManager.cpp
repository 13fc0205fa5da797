/*
 * Connects the game's product list with the current PaymentStore and keeps the purchase log on
 * disk. SetItem fills the list, RequestProductData hands it to the store, and OnInitialized copies
 * the prices back and sets the state to Ready. Until then, purchases and restores are turned down
 * at once through the callbacks. The store's responses arrive in the listener methods, which
 * update the state first and then pass them on to the callbacks. LogData is serialized and
 * encrypted for the file, and it also decides which of the store's purchases still count as open.
 */
#include "shop/purchases/PurchaseManager.h"

#include "analytics/SessionLogs.h"
#include "core/DateTimeUtil.h"
#include "core/files/CryptUtils.h"
#include "core/files/ZUNBinaryWriter.h"
#include "core/files/ZUNMemoryBinaryReader.h"
#include "engine/files/Files.h"
#include "engine/files/Log.h"
#include "engine/files/MemoryStream.h"
#include "engine/text/Format.h"
#include "save/SaveFiles.h"
#include "save/UserData.h"
#include "save/analytics/ActiionLogSaves.h"
#include "shop/store/StoreReceipt.h"

COMPONENT(PurchaseManager);

static const Text JournalFile = Files::Join(Data::SaveFiles::Folder, "purchase.dat");

// Goes by the id alone, so a new product whose id contains "sub" anywhere is requested and treated
// as a subscription.
bool PurchaseManager::IsSubscription(const Text& productId) {
    return productId.Contains("sub") || productId.Contains("viplicense");
}

void PurchaseManager::LateAwake() { AutoDestroy = false; }

// Both lists are read by the same index, so childNames needs at least as many entries as
// productNames. The items are replaced, and the new ones get their prices only with the next
// OnInitialized.
void PurchaseManager::SetItem(const List<Text>& productNames, const List<Text>& childNames) {
    m_Items.Clear();
    for (int i = 0; i < productNames.Count(); ++i) {
        const Shared<PItem> item = m_Items.Add(New<PItem>());
        item->StoreProductID = productNames[i];
        item->childProductID = childNames[i];
    }
}

// Returns the first match in list order, or null. The returned Shared keeps the item alive even if
// SetItem clears the list meanwhile.
template <class Is>
static Shared<PItem> FindItem(const List<Shared<PItem>>& items, Is is) {
    const auto* found = items.Find([&](const Shared<PItem>& item) { return is(*item); });
    return found ? *found : nullptr;
}

Shared<PItem> PurchaseManager::GetItem(const Text& storeProductId) const {
    return FindItem(m_Items, [&](const PItem& item) { return item.StoreProductID == storeProductId; });
}

Shared<PItem> PurchaseManager::GetItemByChild(const Text& childProductId) const {
    return FindItem(m_Items, [&](const PItem& item) { return item.childProductID == childProductId; });
}

Shared<PItem> PurchaseManager::GetSubscriptionItem() const {
    return FindItem(m_Items, [](const PItem& item) { return IsSubscription(item.StoreProductID); });
}

// One item with store data is enough; others may still lack a price.
bool PurchaseManager::IsStoreInfoGot() const {
    return FindItem(m_Items, [](const PItem& item) { return item.storeInfo; }) != nullptr;
}

// CurrencyCode stays in an item from an earlier request, so it counts only together with
// storeInfo, which each request resets.
bool PurchaseManager::IsJapaneseYenPayment() const {
    return FindItem(m_Items, [](const PItem& item) { return item.storeInfo && item.CurrencyCode == "JPY"; }) != nullptr;
}

// Looser than IsReady: in the state None this is true, but PurchaseProduct still answers
// "StoreNotReady".
bool PurchaseManager::CanMakePayments() const {
    return PaymentStore::Current() && m_Start != Start::Running && m_Start != Start::Failed;
}

PaymentStore::PurchaseState PurchaseManager::CheckReceiptPurchaseState(const Text& productId) const {
    const PaymentStore* store = PaymentStore::Current();
    const Shared<PaymentStore::Product> product = store && m_Start == Start::Ready ? store->Find(productId) : nullptr;
    // m_Confirmed covers the time until the store closes a purchase, but only in this run. The log
    // is loaded from disk, so its entries keep a finished transaction from counting as open after
    // a restart too.
    if (!product || product->Receipt.IsEmpty() || m_Confirmed.Contains(product->TransactionId) ||
        LogData.Logs.Find(product->TransactionId))
        return PaymentStore::PurchaseState::None;
    try {
        return StoreReceipt(*product).State;
    } catch (const std::exception& error) { // the purchase stays open in the store
        Log::Warning(Format("The receipt of {0} can't be read: {1}", productId, error.what()));
        return PaymentStore::PurchaseState::None;
    }
}

// An empty productId selects every item. Only products in m_Items are looked at, so a purchase of
// a product missing from SetItem isn't found.
List<Shared<PaymentStore::Product>> PurchaseManager::GetRestoreProductList(const Text& productId) const {
    auto open = List<Shared<PaymentStore::Product>>::Empty();
    for (const Shared<PItem>& item : m_Items)
        if ((productId.IsEmpty() || item->StoreProductID == productId) &&
            CheckReceiptPurchaseState(item->StoreProductID) == PaymentStore::PurchaseState::Purchased)
            open.Add(PaymentStore::Current()->Find(item->StoreProductID));
    return open;
}

// --- The store

void PurchaseManager::RequestProductData() {
    PaymentStore* store = PaymentStore::Current();
    // This answers from within the call, so callers must subscribe to OnProductListReceived before
    // they request.
    if (!store) return OnProductListReceived(false);
    // Set before Initialize: if the store answers within that call, the new state must not be
    // overwritten.
    m_Start = Start::Running;
    auto products = List<PaymentStore::Wanted>::Empty();
    for (const Shared<PItem>& item : m_Items) {
        // A product that the store no longer offers must not keep counting as priced.
        item->storeInfo = false;
        products.Add({item->StoreProductID, IsSubscription(item->StoreProductID)});
    }
    store->Initialize(products, this);
}

void PurchaseManager::OnInitialized() {
    m_Start = Start::Ready;
    initializedTime = DateTimeUtil::NowSeconds();
    for (const Shared<PItem>& item : m_Items) {
        const Shared<PaymentStore::Product> product = PaymentStore::Current()->Find(item->StoreProductID);
        // Such an item keeps storeInfo false, and Purchases::Buy then refuses it.
        if (!product || !product->CanBuy) continue;
        item->Cost = product->Price;
        item->CurrencyCode = product->CurrencyCode;
        item->formattedPrice = product->PriceText;
        item->storeInfo = true;
        Data::User::ActiionLogSaves& logs = *Data::UserData::Instance()->mActionLogSaves;
        logs.m_Store_CurrencyCode_Google = logs.m_Store_CurrencyCode_iOS = product->CurrencyCode;
    }
    // Comes last, because the listeners read the prices and the state.
    OnProductListReceived(true);
}

void PurchaseManager::OnInitializeFailed(const Text& reason, const Text& message) {
    m_Start = Start::Failed;
    Log::Info(Format("The store can't be reached: {0} {1}", reason, message));
    OnProductListReceived(false);
}

void PurchaseManager::PurchaseProduct(const Text& productId) {
    if (!IsReady()) return OnPurchaseFailure("StoreNotReady");
    // Set before Buy, since ProcessPurchase drops a product that doesn't match it.
    m_Purchasing = productId;
    PaymentStore::Current()->Buy(productId);
}

void PurchaseManager::ProcessPurchase(const Shared<PaymentStore::Product>& product) {
    if (product->Id != m_Purchasing) return;
    // Cleared before the callback, so a second report of the same purchase is dropped and a
    // listener may start another purchase.
    m_Purchasing = "";
    OnPurchaseSuccessful(product);
}

// A failure of another product is reported too, but the purchase in progress stays marked.
void PurchaseManager::OnPurchaseFailed(const Text& productId, const Text& reason) {
    if (productId == m_Purchasing) m_Purchasing = "";
    OnPurchaseFailure(reason);
}

void PurchaseManager::OnRestored(bool isComplete) { OnRestoreComplete(isComplete); }

// May be called repeatedly for one transaction: the store is told each time, the analytics only
// the first time.
void PurchaseManager::ConfirmPurchase(const Text& transactionId) {
    if (!m_Confirmed.Contains(transactionId))
        ActionLog::Send_error_research({.title = "PurchaseManager.ConsumeProduct", .body = "Did Consume Product"});
    m_Confirmed.Add(transactionId);
    if (PaymentStore* store = PaymentStore::Current()) store->Confirm(transactionId);
}

void PurchaseManager::RestorePurchases() {
    if (!IsReady()) return OnRestoreComplete(false);
    // Purchases that the store still reports count as open again, unless the log contains them.
    m_Confirmed.Clear();
    PaymentStore::Current()->Restore();
}

// --- The purchase log

Data::SaveFiles::File PurchaseManager::Journal() const {
    auto stream = std::make_unique<MemoryStream>();
    // The reference stays valid after the move, because only the pointer changes hands. The writer
    // then owns the stream, so the content must be used before the writer goes out of scope.
    const Bytes& content = stream->Content();
    ZUNBinaryWriter writer(std::move(stream));
    LogData.Serialize(writer);
    return {JournalFile, CryptUtils::EncryptRJ128(content)};
}

// Reports a failed write as false instead of throwing. Purchases::Buy relies on this result before
// it starts a payment.
bool PurchaseManager::SavePurchaseData() const {
    // The log may name goods that are not saved yet, so both must be written together.
    if (Data::UserData& save = *Data::UserData::Instance(); save.IsAlongDue()) return save.SaveAll();
    try {
        Data::SaveFiles::Write({Journal()});
        return true;
    } catch (const std::exception&) {
        Log::Error("The purchases can't be saved: " + DescribeError(std::current_exception()));
        return false;
    }
}

void PurchaseManager::LoadPurchaseData() {
    // Whatever fails below, the game goes on with an empty log rather than with old entries.
    LogData = {};
    Bytes stored;
    try {
        stored = Data::SaveFiles::Read(JournalFile);
    } catch (const std::exception&) {
        return; // nothing has been bought yet
    }
    try {
        ZUNMemoryBinaryReader reader(CryptUtils::DecryptRJ128(stored), JournalFile);
        // Assigned only after everything was read, so a damaged file can't leave half a log.
        LogData = PurchaseLog::Deserialize(reader);
    } catch (const std::exception&) {
        Log::Error("The purchases can't be read: " + DescribeError(std::current_exception()));
        // The next save overwrites JournalFile, so the undecrypted bytes go to a file of their
        // own. The time in the name, as in "purchase-1000.dat", keeps earlier copies.
        const Text kept = Format("{0}/purchase-{1}.dat", Data::SaveFiles::KeptFolder, DateTimeUtil::NowSeconds());
        Data::SaveFiles::Write({{kept, stored}});
    }
}
