#pragma once

#include "engine/async/Wait.h"
#include "shop/purchases/PurchaseDelivery.h"
#include "shop/store/PaymentStore.h"

// Purchases with money, from the player's tap to the delivered goods. Operations run one after the other. They continue
// if the dialog that started them is closed, and show errors themselves:
//     if (co_await ShopManager::Instance()->Buying->PurchaseShopItem(sale)) co_await ShowGoods(*sale);
class Purchases {
public:
    using Sale = Shared<SaleItem>;

    Purchases() : m_Delivery(m_Calls) {}
    Purchases(const Purchases&) = delete;

    bool IsBusy() const { return !m_Line.IsEmpty(); }
    Task<bool> GetTierInfo();                     // returns whether the store's prices are known
    Task<bool> CheckUser(bool showsError = true); // returns whether this player may pay
    // Returns whether the player has got the goods. isStillDue is called right before the store takes over; if it
    // returns false, because the offer on the screen has ended by then, nothing is paid. The dialog that asked may
    // already be closed.
    Task<bool> PurchaseShopItem(Sale sale, std::function<bool()> isStillDue = {});
    Task<Sale> Restore(Text productId = {}); // delivers one open purchase; null if none was delivered
    Task<> Settle();                         // confirms delivered purchases to the store and to the server
    void Open();                             // loads the prices and settles purchases as soon as there is a network
    // Updates the player's subscription, and returns whether it is active. Returns true if the server can't be reached,
    // and false if the subscription was bought in another store.
    Task<bool> UpdateSubscription();
    Task<bool> RestoreSubscription(); // returns whether the store knows of an active one

    // The server's answer about a purchase that is open in the store.
    enum class Fate { Unknown, Owed, Settled };
    Task<Fate> CheckTransaction(Text productId);
    StartedTask<void> CheckDeferredTransaction();        // forgets a purchase that was never paid
    void ForceConsumeTransaction(const Text& productId); // closes it without delivering anything

    bool IsCompleteGetTierInfo() const { return m_HasPrices; }
    bool IsPurchaseMaintenance() const { return m_Calls.IsPurchaseMaintenance(); }
    bool IsPurchaseDeferred(const Text& productId) const; // true if the player pays for it later
    // True while a purchase is deferred, and the store confirms that it still waits for the money. The player can't buy
    // anything else until then.
    bool IsWaitingForMoney() const;
    // True if the player is paying, or has paid, for a product of this event that is not delivered yet.
    bool IsPayingForEvent(SaleSettingDatas::EventType event, int32_t eventId) const;
    bool IsPaidFor(const Text& productId) const { return !FindOpen(productId).IsEmpty(); } // not delivered yet
    // Returns the store's id of a product that is paid for but not delivered, or an empty text. Subscriptions are only
    // included if the player was just buying them.
    Text IsRemainTransaction(ShopItemDatas::ShopItemData::Tab tab) const;
    Text IsRemainTransaction(const Text& productId = {}) const;
    // True if UpdateSubscription must deliver one, as the player has none yet.
    bool IsSubscriptionOpen() const;
    Sale GetRestoreSaleItem(const Text& productId); // the sale that Restore will deliver

private:
    static constexpr double LongestAnswer = 30; // seconds to wait for the store while the player has nothing to decide

    // A place in the queue of operations. Its destructor leaves the queue, however the operation ends.
    class Turn {
    public:
        explicit Turn(Purchases& of) : m_Of(of), m_Place(++of.m_Last) { of.m_Line.Add(m_Place); }
        ~Turn() { m_Of.m_Line.Remove(m_Place); }
        Turn(const Turn&) = delete;
        bool IsNow() const { return m_Of.m_Line[0] == m_Place; }
        auto Comes() const {
            return Until([this] { return IsNow(); });
        }

    private:
        Purchases& m_Of;
        const int32_t m_Place;
    };
    struct Paid {
        enum { Failed, Unreadable, Deferred, Done } How = Failed; // Unreadable: the receipt can't be read
        Text Why;                                                 // for the analytics
        PurchaseLog::Entry Transaction;
    };

    // Waits for the turn of an operation that the player has started. Returns false if they were told about a
    // maintenance meanwhile.
    Task<bool> ComeFirst(const Turn& turn);
    Task<> Begin();
    Task<bool> AskForPrices();
    void ForgetUnpaid();
    Task<bool> Check(bool showsError);
    Task<bool> IsWelcome(bool showsError);
    Task<bool> Buy(Sale sale, std::function<bool()> isStillDue);
    Task<Sale> Find(Text productId);
    Task<Sale> Bring(Shared<PaymentStore::Product> paid); // returns null if it wasn't delivered
    Task<Fate> Judge(Text productId);
    Task<> ForgetDeferred();
    Task<bool> Renew();
    Task<bool> FindSubscription();
    Task<bool> TakeSubscriptions(PurchaseDelivery::Charge charge);
    Task<bool> IsWithinLimit(Sale sale);
    Task<Paid> PayInStore(Text productId);
    // Returns paid purchases that are open in the store, without those of another player's game on this device.
    List<Shared<PaymentStore::Product>> FindOpen(const Text& productId = {}) const;
    Text FirstOf(const List<Text>& products) const;
    static PurchaseLog::Entry Note(const PaymentStore::Product& product);

    PaymentCalls m_Calls;
    PurchaseDelivery m_Delivery;
    List<int32_t> m_Line = List<int32_t>::Empty(); // the waiting operations; the first one is running
    int32_t m_Last = 0;
    List<Text> m_OfOthers = List<Text>::Empty(); // orders that the server doesn't know as this player's
    bool m_HasPrices = false, m_TellsOfMaintenance = false;
    Task<> m_Opening;
};
