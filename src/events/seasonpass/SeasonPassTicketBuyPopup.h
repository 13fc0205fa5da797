#pragma once

#include "puzzle/results/WinEntries.h"
#include "shop/sales/SaleItem.h"
#include "ui/dialogs/PopupManager.h"

namespace engine {
class Label;
}
class RewardUnit;

// Sells the ticket of a season: at any time, and again at the end of the season.
class SeasonPassTicketBuyPopup : public PopupBase {
public:
    // Returns true if the player wants the ticket, which gives these presents.
    static Task<bool> Show(Text address, Shared<SaleItem> sale, Text message, List<WinEntry> presents);

    void OnClick_Buy() { OK(); }
    void ScaleFit() override; // the variant for the end covers the screen

private:
    Ref<Label> TicketText, PriceText;
    List<Ref<RewardUnit>> Presents;
    DESCRIBED(SeasonPassTicketBuyPopup);
};
