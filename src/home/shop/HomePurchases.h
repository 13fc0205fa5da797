#pragma once

#include "home/HomeGame.h"

class SaleItem;

// What the player has paid for and not got: the game ended in between, or the money came later.
class HomePurchases : public HomeConcern {
public:
    using HomeConcern::HomeConcern;

    void TryAgain();      // at each return to the home
    bool IsDeferredDue(); // once in a visit
    bool IsRemainDue();
    bool HasRemaining() const { return !m_ProductId.IsEmpty(); } // offers wait until it has arrived

    Task<> OnCheckDeferredTransaction_Enter();
    Task<> OnRemainTransactionMode_Enter();

private:
    enum class Worth { Unknown, None, Some };
    Task<> AskStore();
    Task<> AskServer(Text productId);
    static Worth WorthOf(const SaleItem& sale, int64_t paidAt);
    Task<> OpenSeason(int32_t eventId); // to hand over its ticket

    Text m_ProductId = "";
    Text m_Tried = ""; // in this visit: one that stays open comes again with the next
    Text m_Owed = "";  // as the server has said; the home brings it when it rests
    bool m_HasAskedForDeferred = false;
};
