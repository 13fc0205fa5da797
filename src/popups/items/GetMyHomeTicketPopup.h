#pragma once

#include "core/define/Item.h"
#include "engine/async/Task.h"
#include "ui/dialogs/PopupManager.h"

class RewardUnit;

// Presents a kind of ticket that the player has got for the first time.
class GetMyHomeTicketPopup : public PopupBase {
public:
    // The ticket for the player's home, or VipTicket for a subscriber's monthly one.
    static Task<> Show(Define::Item::Id ticket);

private:
    Ref<RewardUnit> Ticket;
    DESCRIBED(GetMyHomeTicketPopup);
};
