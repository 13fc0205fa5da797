/*
 * Adapts RefillPopup to the tickets of side quests: it names the product and texts, reports the
 * stock and thanks the player after a purchase. Unlike hearts, tickets have no offers of their own
 * here, so the base class's choice of product stands. OnUpdate brings the stock up to date before
 * the base class's update runs.
 */
#include "popups/items/LoseTicketSubQuestPopup.h"

#include "assets/LocalizeManager.h"
#include "save/UserData.h"
#include "save/items/Item.h"
#include "ui/dialogs/CommonPopup.h"

COMPONENT(LoseTicketSubQuestPopup, BASE(RefillPopup));

namespace {

using Define::ActionLog::CHARGE_LIST_TYPE;
using Define::ActionLog::USE_SPOT;

} // namespace

const RefillPopup::Kind& LoseTicketSubQuestPopup::GetKind() const {
    static constexpr Kind Tickets{110000603,
                                  USE_SPOT::RecoverSubQuestTicket,
                                  CHARGE_LIST_TYPE::SubQuestTicket,
                                  "LOSETICKET_TITLE_001",
                                  "LOSETICKET_TITLE_002",
                                  "LOSETICKET_NEXT"};
    return Tickets;
}

Task<bool> LoseTicketSubQuestPopup::Show() { return RefillPopup::Show("LoseTicketSubQuestPopup"); }

// Adds the free tickets of a new day, which the player would otherwise get only at home. Without this, they might buy
// tickets needlessly.
void LoseTicketSubQuestPopup::OnUpdate() {
    // Held back during a purchase, so that free tickets do not change the count in the middle of
    // it.
    if (!IsSelling()) Data::UserData::Instance()->mItem->RecoverTicket();
    RefillPopup::OnUpdate();
}

RefillPopup::State LoseTicketSubQuestPopup::GetState() const {
    constexpr int32_t Most = 5;
    const Data::User::Item& items = *Data::UserData::Instance()->mItem;
    // 4 tickets are not full, while 5 or more are. EndlessSeconds is left at its default, since no
    // unlimited tickets are reported here.
    return {.Count = items.Ticket(), .IsFull = items.Ticket() >= Most, .NextSeconds = items.GetTicketRecoverSec2()};
}

Task<> LoseTicketSubQuestPopup::Thank() {
    co_await CommonPopup::Ask("CommonPopupMini", CommonPopup::ButtonType::Ok,
                              LocalizeManager::GetWording("LOSETICKETSUBQUEST_PURCHASE_TITLE"),
                              LocalizeManager::GetWording("LOSETICKETSUBQUEST_PURCHASE_BODY"));
}
