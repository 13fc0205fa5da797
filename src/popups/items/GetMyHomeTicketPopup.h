#pragma once

#include "core/define/Item.h"
#include "engine/async/Task.h"
#include "ui/dialogs/PopupManager.h"

class RewardUnit;

// The player has a ticket of this kind for the first time.
class GetMyHomeTicketPopup : public PopupBase {
public:
    static Task<> Show(Define::Item::Id ticket); // for the own home, or for a month as a subscriber

private:
    Ref<RewardUnit> Ticket;
    DESCRIBED(GetMyHomeTicketPopup);
};
