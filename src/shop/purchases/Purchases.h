#pragma once

#include "engine/async/Wait.h"
#include "shop/purchases/PurchaseDelivery.h"
#include "shop/store/PaymentStore.h"

// Buys with money: one operation after the other, each from the player's wish to the goods. They go on when the dialog
// that began them is gone, and tell the player themselves what has failed.
//     if (co_await ShopManager::Instance()->Buying->PurchaseShopItem(sale)) co_await ShowGoods(*sale);
class Purchases {
public:
    using Sale = Shared<SaleItem>;

    Purchases() : m_Delivery(m_Calls) {}
    Purchases(const Purchases&) = delete;

    bool IsBusy() const { return !m_Line.IsEmpty(); }
    Task<bool> GetTierInfo();                     // whether the prices of the store are known
    Task<bool> CheckUser(bool showsError = true); // whether this player may pay
    // Returns whether the player has it. isStillDue is called right before the store takes over; if what the player was
    // shown has ended by then, nothing is paid. The dialog that asked may be gone by then, too.
    Task<bool> PurchaseShopItem(Sale sale, std::function<bool()> isStillDue = {});
    Task<Sale> Restore(Text productId = {}); // what was paid for and had not arrived; one at a time, or none
    Task<> Settle();                         // tells the store and the server what the player has got
    void Open();                             // does all of this that is due as soon as there is a network
    Task<bool> UpdateSubscription();         // whether one runs; also while nobody can tell
    Task<bool> RestoreSubscription();        // whether the store knows of one that runs

    // What the server says of a purchase that is open in the store.
    enum class Fate { Unknown, Owed, Settled };
    Task<Fate> CheckTransaction(Text productId);
    StartedTask<void> CheckDeferredTransaction();        // forgets a purchase whose money never came
    void ForceConsumeTransaction(const Text& productId); // nothing is owed for it

    bool IsCompleteGetTierInfo() const { return m_HasPrices; }
    bool IsPurchaseMaintenance() const { return m_Calls.IsPurchaseMaintenance(); }
    bool IsPurchaseDeferred(const Text& productId) const; // the player pays for it later
    bool IsWaitingForMoney() const; // so is the store, and the player can buy nothing else until then
    // The player has begun to pay, or has paid, for something that belongs to this event, and has not got it.
    bool IsPayingForEvent(SaleSettingDatas::EventType event, int32_t eventId) const;
    bool IsPaidFor(const Text& productId) const { return !FindOpen(productId).IsEmpty(); } // and has not arrived
    // The product of something that was paid for and has not arrived, or empty. Subscriptions are looked at elsewhere.
    Text IsRemainTransaction(ShopItemDatas::ShopItemData::Tab tab) const;
    Text IsRemainTransaction(const Text& productId = {}) const;
    bool IsSubscriptionOpen() const;                // one that only UpdateSubscription will bring: the player has none
    Sale GetRestoreSaleItem(const Text& productId); // what Restore will give for it

private:
    static constexpr double LongestAnswer = 30; // seconds, of the store, where the player decides nothing

    // A place in the line, which goes with it however the operation ends.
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
        enum { Failed, Unreadable, Deferred, Done } How = Failed; // the receipt may be unreadable
        Text Why;                                                 // for the analytics
        PurchaseLog::Entry Transaction;
    };

    Task<bool> ComeFirst(const Turn& turn); // of what the player has asked for; false when a notice has answered that
    Task<> Begin();
    Task<bool> AskForPrices();
    void ForgetUnpaid();
    Task<bool> Check(bool showsError);
    Task<bool> IsWelcome(bool showsError);
    Task<bool> Buy(Sale sale, std::function<bool()> isStillDue);
    Task<Sale> Find(Text productId);
    Task<Sale> Bring(Shared<PaymentStore::Product> paid); // none when the player has not got it
    Task<Fate> Judge(Text productId);
    Task<> ForgetDeferred();
    Task<bool> Renew();
    Task<bool> FindSubscription();
    Task<bool> TakeSubscriptions(PurchaseDelivery::Charge charge);
    Task<bool> IsWithinLimit(Sale sale);
    Task<Paid> PayInStore(Text productId);
    // Purchases that are paid for and open in the store, without those of another game that was on this device before.
    List<Shared<PaymentStore::Product>> FindOpen(const Text& productId = {}) const;
    Text FirstOf(const List<Text>& products) const;
    static PurchaseLog::Entry Note(const PaymentStore::Product& product);

    PaymentCalls m_Calls;
    PurchaseDelivery m_Delivery;
    List<int32_t> m_Line = List<int32_t>::Empty(); // who waits, the first one's turn is now
    int32_t m_Last = 0;
    List<Text> m_OfOthers = List<Text>::Empty(); // orders that the server doesn't know as this player's
    bool m_HasPrices = false, m_TellsOfMaintenance = false;
    Task<> m_Opening;
};
