/*
 * Simulates purchases from the order to the finish. Start chooses the products, and Buy accepts
 * only those, so it must come after Start. A purchase stays in the open list until Finish removes
 * it; each change of the list is written to a file, from which the constructor restores it after a
 * restart. Results are posted by RaiseLater and reach the game through the store's callbacks.
 */
#include "engine/platform/ScriptedStore.h"

#include "engine/crypto/Digest.h"
#include "engine/crypto/TextForms.h"
#include "engine/files/Files.h"
#include "engine/files/Folders.h"
#include "engine/frame/FrameLoop.h"
#include "engine/values/Random.h"

#include <chrono>
#include <sstream>

namespace engine {
namespace {

Text PathOfOpen() { return Files::Join(Folders::Device(), "store"); }

// Writes the receipt and signs it. The texts contain nothing that must be escaped.
void Sign(Purchase& purchase) {
    // Order id, receipt and signature derive from the other fields, so the file needn't contain
    // them. The receipt includes the state: sign again after each change of it.
    purchase.OrderId = "ORDER." + purchase.TransactionId;
    purchase.Receipt = "{\"orderId\":\"" + purchase.OrderId + "\",\"productId\":\"" + purchase.ProductId +
                       "\",\"purchaseTime\":" + std::to_string(purchase.Time).c_str() +
                       ",\"purchaseState\":" + std::to_string(static_cast<int>(purchase.State)).c_str() + "}";
    purchase.Signature = Base64Of(Digest::Sha256(purchase.Receipt));
}

} // namespace

ScriptedStore::ScriptedStore() : m_Open(List<Purchase>::Empty()) {
    if (!Files::Exists(PathOfOpen())) return;
    std::istringstream lines(Files::ReadText(PathOfOpen()).Str());
    std::string product, transaction;
    int state;
    // Reads what Keep wrote, four fields per purchase. They are split at whitespace, so ids must
    // not contain any; reading ends at the first incomplete entry.
    for (Purchase purchase; lines >> product >> transaction >> state >> purchase.Time;) {
        purchase.ProductId = product;
        purchase.TransactionId = transaction;
        purchase.State = static_cast<PurchaseState>(state);
        Sign(purchase);
        m_Open.Add(purchase);
    }
}

void ScriptedStore::Start(const List<StoreItem>& items, Callback<Text> started) {
    m_Products = List<StoreProduct>::Empty();
    for (const StoreItem& item : items) {
        const StoreProduct* sold = Shelf.Find([&](const StoreProduct& product) { return product.Id == item.Id; });
        // An item on the shelf keeps its own price. With an empty shelf each item costs 120 yen;
        // otherwise an unknown item is left out. The price text is split because the digits would
        // else be read as part of the hex escape.
        if (sold) m_Products.Add(*sold);
        else if (Shelf.IsEmpty())
            m_Products.Add({item.Id, 120, "JPY",
                            "\xC2\xA5"
                            "120"});
    }
    if (!Fault.IsEmpty()) m_Products.Clear();
    AnswerLater(started, Fault);
    // Posted after the answer to Start; after a fault, open purchases aren't reported.
    if (Fault.IsEmpty()) RaiseOpen();
}

void ScriptedStore::Buy(const Text& productId) {
    FrameLoop::RequestPause(true);
    FrameLoop::RequestPause(false);
    // Checked before the outcome, so an unknown product is unavailable even if Next is Refused.
    if (!m_Products.Find([&](const StoreProduct& product) { return product.Id == productId; }))
        return RaiseLater(&Store::OnFailed, productId, "ProductUnavailable");
    if (Next == Outcome::Refused) return RaiseLater(&Store::OnFailed, productId, "UserCancelled");

    Purchase purchase = {.ProductId = productId, .TransactionId = NewIdentifier()};
    purchase.State = Next == Outcome::Pending ? PurchaseState::Pending : PurchaseState::Bought;
    purchase.Time = std::chrono::system_clock::now().time_since_epoch() / std::chrono::milliseconds(1);
    Sign(purchase);
    m_Open.Add(purchase);
    // Written before the game hears of the purchase, so that it survives a restart in between.
    Keep();
    RaiseLater(&Store::OnPurchase, purchase);
}

void ScriptedStore::Pay() {
    for (Purchase& purchase : m_Open) {
        if (purchase.State != PurchaseState::Pending) continue;
        purchase.State = PurchaseState::Bought;
        Sign(purchase);
        RaiseLater(&Store::OnPurchase, purchase);
    }
    Keep();
}

void ScriptedStore::Finish(const Text& transactionId) {
    // An unknown id removes nothing.
    m_Open.RemoveIf([&](const Purchase& purchase) { return purchase.TransactionId == transactionId; });
    Keep();
}

void ScriptedStore::Restore(Callback<bool> restored) {
    RaiseOpen();
    AnswerLater(restored, true);
}

void ScriptedStore::RaiseOpen() {
    for (const Purchase& purchase : m_Open) RaiseLater(&Store::OnPurchase, purchase);
}

void ScriptedStore::Keep() {
    std::ostringstream lines;
    for (const Purchase& purchase : m_Open)
        lines << purchase.ProductId.Str() << ' ' << purchase.TransactionId.Str() << ' '
              << static_cast<int>(purchase.State) << ' ' << purchase.Time << '\n';
    Files::Write(PathOfOpen(), lines.str());
}

} // namespace engine
