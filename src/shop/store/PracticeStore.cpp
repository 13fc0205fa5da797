/*
 * Acts as a payment store without money: it offers products from the design tables, has the game
 * server sign each order and keeps the orders in a JSON file. Initialize must come first, since it
 * sets the listener and starts filling the products in which Find and Buy search. A purchase runs
 * from Buy through Sell, Ask, Pay and Keep to the listener's ProcessPurchase, and Confirm closes
 * it. Confirmed subscriptions stay in the file, so that Restore can report them again.
 */
#include "shop/store/PracticeStore.h"

#include "core/define/Item.h"
#include "design/DesignTables.h"
#include "design/shop/ShopItemDatas.h"
#include "engine/async/Reply.h"
#include "engine/async/Wait.h"
#include "engine/describe/Json.h"
#include "engine/files/Files.h"
#include "engine/files/Folders.h"
#include "engine/files/Log.h"
#include "engine/files/Setting.h"
#include "engine/text/Format.h"
#include "engine/web/WebRequest.h"
#include "popups/shop/PracticeStorePopup.h"
#include "server/ConnectingPanel.h"
#include "shop/purchases/PurchaseManager.h"
#include "shop/store/PracticeOrder.h"

#include <cmath>
#include <cstdlib>

namespace {

const Setting s_Server("Server.Api");
constexpr double LongestAnswer = 15; // seconds

Text FilePath() { return Files::Join(Folders::Data(), "practice-store.json"); }

// The part of the signed text that the game reads.
struct Purchase {
    Text orderId;
    bool autoRenewing = false;
    DESCRIBED(Purchase);
};
DESCRIBE(Purchase, FIELD(orderId), FIELD(autoRenewing));

// The receipt of a real store is JSON in JSON in JSON.
struct Payload {
    Text json, signature;
    DESCRIBED(Payload);
};
DESCRIBE(Payload, FIELD(json), FIELD(signature));
// The outermost layer. StoreReceipt takes the same three layers apart, so the field names here and
// there must match.
struct Receipt {
    Text Payload;
    DESCRIBED(Receipt);
};
DESCRIBE(Receipt, FIELD(Payload));

// Requests a purchase from the server. If that fails, the returned purchase has no order id.
Task<Purchase> AskServer(PracticeOrder::Wish wish, Text* receipt = nullptr) {
    const auto request = New<WebRequest>(WebMethod::Post, s_Server.Get() + "/practice-store");
    request->Headers.Set("content-type", "application/json");
    request->SetBody(Json::Write(wish).View());
    request->ConnectTimeout = request->Timeout = LongestAnswer;
    request->Send();
    co_await Until([=] { return !request->IsWorking(); });
    if (request->End() != WebEnd::Answered || request->Answer()->Status != 200) co_return Purchase();
    try {
        // Read in two steps, because the answer contains the purchase as text. An error in either
        // step leaves the caller's receipt unchanged.
        const auto answer = Json::Read<PracticeOrder::Receipt>(request->Answer()->BodyText().View());
        const auto purchase = Json::Read<Purchase>(answer.Purchase.View());
        // Passes on the text exactly as it was signed. Writing the parsed purchase again would
        // lose its other fields, and the signature would no longer fit.
        if (receipt) *receipt = Json::Write(Receipt{Json::Write(Payload{answer.Purchase, answer.Signature})});
        co_return purchase;
    } catch (const Error&) {
        // Not thrown, since the player must be told that the purchase has failed.
        Log::Warning("The practice store's receipt can't be read.");
    }
    co_return Purchase();
}

Task<Purchase> AskWithSign(PracticeOrder::Wish wish) {
    // The panel is held until this coroutine ends. That is why the answer is awaited here:
    // returning the inner task directly would release the panel at once.
    const ConnectingPanel::Held untilItAnswers(true);
    co_return co_await AskServer(wish);
}

} // namespace

DESCRIBE(PracticeStore::Order, FIELD(ProductId), FIELD(OrderId), FIELD(Receipt), FIELD(IsLater), FIELD(IsDone));

PracticeStore::PracticeStore() : Ask(&PracticeStorePopup::Show) {
    try {
        // If the file can't be read, the store starts without orders.
        if (Files::Exists(FilePath())) m_Orders = Json::Read<List<Order>>(Files::ReadText(FilePath()).View());
    } catch (const std::exception& error) {
        Log::Error(Format("The practice store's open purchases can't be read: {0}", error.what()));
    }
}

bool PracticeStore::Keep() const {
    try {
        Files::Write(FilePath(), Json::Write(m_Orders).View());
        return true;
    } catch (const std::exception& error) {
        Log::Error(Format("The practice store can't keep its purchases: {0}", error.what()));
        return false;
    }
}

void PracticeStore::Initialize(const List<Wanted>& products, Listener* listener) {
    m_Listener = listener;
    StartTask(PurchaseManager::Instance(), Open(products)); // runs as long as the listener exists
}

Task<> PracticeStore::Open(List<Wanted> products) {
    // Waits first, so that the listener isn't called while it is still inside Initialize.
    co_await Frame();
    m_Products.Clear();
    for (const Wanted& wanted : products)
        for (const auto& [id, sold] : GetTables().mShopItemDatas->datas) {
            if (sold->productid != wanted.Id) continue;
            const auto product = m_Products.Add(New<Product>());
            product->Id = wanted.Id;
            product->CanBuy = true;
            // Rounds to whole cents: 4.9899998 becomes 499 / 100 = 4.99.
            product->Price = std::round(sold->doller * 100) / 100;
            product->CurrencyCode = "USD";
            product->PriceText = Format("${0:F2}", product->Price);
            // Several shop items may share a product id. The first one sets the price, and the
            // product is added only once.
            break;
        }
    // Goes through a copy, because a purchase may be added or confirmed while the server is asked.
    for (Order order : List<Order>(m_Orders)) {
        if (order.IsDone) continue;
        // Signing can replace the order id, so the old one is kept to find the entry again.
        const Text id = order.OrderId;
        const bool isSigned = co_await Sign(order); // signed again, since the server may have lost its data
        // Searched only after the wait, since changes to the list in the meantime could make an
        // earlier pointer invalid.
        Order* open = m_Orders.Find([&](const Order& each) { return each.OrderId == id; });
        if (!open) continue; // it was confirmed in the meantime
        order.IsLater = false;
        // Without a new signature the stored order keeps its old receipt and its IsLater, and is
        // signed again at the next start.
        if (isSigned) *open = order;
        Show(*open);
    }
    Keep();
    // Comes after all receipts are set, so the listener can already find the open purchases in
    // their products.
    m_Listener->OnInitialized();
}

Shared<PaymentStore::Product> PracticeStore::Find(const Text& productId) const {
    const auto* found = m_Products.Find([&](const Shared<Product>& product) { return product->Id == productId; });
    return found ? *found : nullptr;
}

// Changes the shared product, so everyone who got it from Find sees the receipt. Orders of
// products that aren't sold now are passed over.
void PracticeStore::Show(const Order& order) {
    const Shared<Product> product = Find(order.ProductId);
    if (!product) return;
    product->Receipt = order.Receipt;
    product->TransactionId = order.OrderId;
}

Task<bool> PracticeStore::Sign(Order& order) {
    Text receipt;
    // Only a new order can be deferred. When an order with an id is signed again, IsLater is sent
    // as false, which is how a deferred payment arrives at the next start.
    const Purchase made = co_await AskServer(
        {.ProductId = order.ProductId, .OrderId = order.OrderId, .IsLater = order.IsLater && order.OrderId.IsEmpty()},
        &receipt);
    if (made.orderId.IsEmpty()) co_return false;
    order.OrderId = made.orderId;
    order.Receipt = receipt;
    co_return true;
}

Task<bool> PracticeStore::Pay(Order& order) {
    const ConnectingPanel::Held untilItAnswers(true);
    co_return co_await Sign(order);
}

void PracticeStore::Buy(const Text& productId) { StartTask(PurchaseManager::Instance(), Sell(Find(productId))); }

Task<> PracticeStore::Sell(Shared<Product> product) {
    co_await Frame();
    // A product with a receipt still has an open purchase, and can't be bought again before
    // Confirm clears it.
    if (!product || !product->Receipt.IsEmpty()) {
        m_Listener->OnPurchaseFailed(product ? product->Id : "", product ? "DuplicateTransaction" : "Unknown");
        co_return;
    }
    const Choice choice = co_await Ask(product);
    Order order{.ProductId = product->Id, .IsLater = choice == Choice::PayLater};
    // After a refusal the server isn't asked at all. Both Buy and CloseGame pay at once.
    if (choice == Choice::Refuse || !co_await Pay(order)) {
        m_Listener->OnPurchaseFailed(product->Id, choice == Choice::Refuse ? "UserCancelled" : "NetworkUnavailable");
        co_return;
    }
    // Added before Keep, which writes the whole list. Nothing waits in between, so the last entry
    // is still this order if it must be removed again.
    m_Orders.Add(order);
    if (!Keep()) { // then nothing was sold
        m_Orders.RemoveAt(m_Orders.Count() - 1);
        m_Listener->OnPurchaseFailed(product->Id, "StoreUnavailable");
        co_return;
    }
    Show(order);
    // Must come after Keep, so that the next start finds the order in the file.
    if (choice == Choice::CloseGame) std::_Exit(0); // as if the game had crashed right after the payment
    m_Listener->ProcessPurchase(product);
}

// Closes a purchase; an unknown id changes nothing. A subscription is only marked as done, while
// other orders are removed. Clearing the product's receipt at the end lets Sell accept the product
// again.
void PracticeStore::Confirm(const Text& transactionId) {
    Order* order = m_Orders.Find([&](const Order& each) { return each.OrderId == transactionId; });
    if (!order) return;
    if (PurchaseManager::IsSubscription(order->ProductId)) {
        order->IsDone = true;
    } else {
        m_Orders.RemoveIf([&](const Order& each) { return each.OrderId == transactionId; });
    }
    Keep();
    for (const Shared<Product>& product : m_Products)
        if (product->TransactionId == transactionId) product->Receipt = product->TransactionId = "";
}

void PracticeStore::Restore() {
    // Goes through a copy, because the listener may call Confirm in ProcessPurchase, which removes
    // orders. Open orders are reported as well as confirmed subscriptions, each directly after
    // Show, since a product holds only one receipt.
    for (const Order& order : List<Order>(m_Orders)) {
        Show(order);
        if (const Shared<Product> product = Find(order.ProductId)) m_Listener->ProcessPurchase(product);
    }
    m_Listener->OnRestored(true);
}

Task<> PracticeStore::ShowSubscription(Text productId, Text transactionId) {
    PracticeOrder::Wish wish{.ProductId = productId, .OrderId = transactionId};
    // The first request only asks for the state. If the subscription renews and the player agrees,
    // the second one ends it.
    Purchase present = co_await AskWithSign(wish);
    if (present.autoRenewing) {
        if (!co_await PracticeStorePopup::AskToEnd()) co_return;
        wish.Ends = true;
        present = co_await AskWithSign(wish);
    }
    // Without an answer the purchase has no order id, so the player is told that it failed.
    co_await PracticeStorePopup::TellEnd(!present.orderId.IsEmpty());
}
