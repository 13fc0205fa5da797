/*
 * Asks whether the player wants the ticket: the popup is filled with the price, message and
 * presents, and the answer is whether it was confirmed before it closed; paying is left to the
 * caller.
 */
#include "events/seasonpass/SeasonPassTicketBuyPopup.h"

#include "engine/ui/Label.h"
#include "popups/items/RewardUnit.h"
#include "puzzle/hud/StageFrame.h"

COMPONENT(SeasonPassTicketBuyPopup, BASE(PopupBase), FIELD(TicketText), FIELD(PriceText), FIELD(Presents),
          OPERATION(OnClick_Buy));

Task<bool> SeasonPassTicketBuyPopup::Show(Text address, Shared<SaleItem> sale, Text message, List<WinEntry> presents) {
    // Shared with the OK handler, so closing the popup any other way leaves the answer false.
    const auto wants = std::make_shared<bool>(false);
    const auto fill = [=](const Ref<SeasonPassTicketBuyPopup>& popup) {
        popup->PriceText->SetText(sale->GetFormattedPrice());
        if (popup->TicketText) popup->TicketText->SetText(message);
        // With 8 units and 3 presents, units 3 to 7 are hidden; presents beyond the last unit
        // aren't shown.
        for (int i = 0; i < popup->Presents.Count(); ++i) {
            const Ref<RewardUnit>& cloth = popup->Presents[i];
            cloth->GetSceneObject()->SetActive(i < presents.Count());
            if (i < presents.Count()) cloth->Show(presents[i]);
        }
        popup->OnOK.Append(popup, [wants] { *wants = true; });
        popup->InitBtnLow();
    };
    co_await PopupManager::Instance()->ShowAndWait<SeasonPassTicketBuyPopup>(address, PopupManager::CloseType::Back,
                                                                             fill);
    co_return *wants;
}

void SeasonPassTicketBuyPopup::ScaleFit() {
    if (!GetSceneObject()->GetComponent<StageFrame>(Search::Below, true)) PopupBase::ScaleFit();
}
