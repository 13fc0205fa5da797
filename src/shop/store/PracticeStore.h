#pragma once

#include "shop/store/PaymentStore.h"

// A local store for testing. It takes no money, but otherwise behaves like a real one: the game server signs its
// receipts, and unconfirmed purchases are kept in a file.
class PracticeStore : public PaymentStore {
public:
    ENUM(Choice, int32_t, Refuse, Buy, PayLater, CloseGame);

    // Shows the purchase sheet, and returns the player's choice. Tests replace it.
    std::function<Task<Choice>(Shared<Product> product)> Ask;

    PracticeStore();
    void Initialize(const List<Wanted>& products, Listener* listener) override;
    Shared<Product> Find(const Text& productId) const override;
    void Buy(const Text& productId) override;
    void Confirm(const Text& transactionId) override;
    void Restore() override;
    Task<> ShowSubscription(Text productId, Text transactionId) override;

    // An open purchase or a subscription, as stored in the file.
    struct Order {
        Text ProductId, OrderId, Receipt;
        bool IsLater = false; // the money arrives when the game starts the next time
        bool IsDone = false;  // a confirmed subscription, which can be restored
        DESCRIBED(Order);
    };

private:
    Task<> Open(List<Wanted> products);
    Task<> Sell(Shared<Product> product);
    Task<bool> Sign(Order& order); // gets the signed receipt from the server
    Task<bool> Pay(Order& order);  // does what Sign does, and shows the connection sign meanwhile
    bool Keep() const;             // returns false if the file can't be written
    void Show(const Order& order); // sets the receipt of its product

    Listener* m_Listener = nullptr;
    List<Shared<Product>> m_Products = List<Shared<Product>>::Empty();
    List<Order> m_Orders = List<Order>::Empty();
};
