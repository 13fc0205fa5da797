#pragma once

#include "home/HomeGame.h"

class SaleItem;

// Delivers purchases that were paid for but not completed, because the game ended too early or the payment was
// confirmed later.
class HomePurchases : public HomeConcern {
public:
    using HomeConcern::HomeConcern;

    void TryAgain();      // asks the store again; called at each return to the home
    bool IsDeferredDue(); // true at most once per visit to the home
    bool IsRemainDue();
    // True while a purchase is open, and no other offers may be shown.
    bool HasRemaining() const { return !m_ProductId.IsEmpty(); }

    Task<> OnCheckDeferredTransaction_Enter();
    Task<> OnRemainTransactionMode_Enter();

private:
    enum class Worth { Unknown, None, Some };
    Task<> AskStore();
    Task<> AskServer(Text productId);
    static Worth WorthOf(const SaleItem& sale, int64_t paidAt);
    Task<> OpenSeason(int32_t eventId); // opens the season whose ticket must be delivered

    Text m_ProductId = "";
    Text m_Tried = ""; // the purchase that was already checked during this visit
    Text m_Owed = "";  // the purchase that must be delivered according to the server
    bool m_HasAskedForDeferred = false;
};
