#pragma once

#include "shop/sales/SaleItem.h"
#include "ui/dialogs/PopupManager.h"

namespace engine {
class Label;
}

// Sells the ticket of a season: at any time, and once more when the season ends.
class SeasonPassTicketBuyPopup : public PopupBase {
public:
    // Whether the player wants it.
    static Task<bool> Show(Text address, Shared<SaleItem> sale, Text message);

    void OnClick_Buy() { OK(); }

private:
    Ref<Label> TicketText, PriceText;
    DESCRIBED(SeasonPassTicketBuyPopup);
};
