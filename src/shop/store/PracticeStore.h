#pragma once

#include "shop/store/PaymentStore.h"

// The store of this machine: it takes no money, and does otherwise what a real one does. Its receipts are signed by the
// game server, and purchases that the game has not confirmed stay in a file until then.
class PracticeStore : public PaymentStore {
public:
    ENUM(Choice, int32_t, Refuse, Buy, PayLater, CloseGame);

    // What the player does on the sheet. Tests answer in its place.
    std::function<Task<Choice>(Shared<Product> product)> Ask;

    PracticeStore();
    void Initialize(const List<Wanted>& products, Listener* listener) override;
    Shared<Product> Find(const Text& productId) const override;
    void Buy(const Text& productId) override;
    void Confirm(const Text& transactionId) override;
    void Restore() override;
    Task<> ShowSubscription(Text productId, Text transactionId) override;

    // An open purchase or a subscription, as the file keeps it.
    struct Order {
        Text ProductId, OrderId, Receipt;
        bool IsLater = false; // the money comes with the next start of the game
        bool IsDone = false;  // a subscription that was confirmed: the player may have it restored
        DESCRIBED(Order);
    };

private:
    Task<> Open(List<Wanted> products);
    Task<> Sell(Shared<Product> product);
    Task<bool> Sign(Order& order); // lets the server make the receipt
    Task<bool> Pay(Order& order);  // the same, while the player waits
    bool Keep() const; // false when the disk refuses
    void Show(const Order& order); // with its product

    Listener* m_Listener = nullptr;
    List<Shared<Product>> m_Products = List<Shared<Product>>::Empty();
    List<Order> m_Orders = List<Order>::Empty();
};
