#pragma once

#include "puzzle/results/WinEntries.h"
#include "shop/sales/SaleItem.h"
#include "ui/dialogs/PopupManager.h"

namespace engine {
class Label;
}
class RewardUnit;

// Sells the ticket of a season: at any time, and once more when the season ends.
class SeasonPassTicketBuyPopup : public PopupBase {
public:
    // Whether the player wants it, and with it these presents.
    static Task<bool> Show(Text address, Shared<SaleItem> sale, Text message, List<WinEntry> presents);

    void OnClick_Buy() { OK(); }
    void ScaleFit() override; // that of the end covers the screen

private:
    Ref<Label> TicketText, PriceText;
    List<Ref<RewardUnit>> Presents;
    DESCRIBED(SeasonPassTicketBuyPopup);
};
