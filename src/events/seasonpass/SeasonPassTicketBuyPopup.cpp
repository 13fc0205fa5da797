#include "events/seasonpass/SeasonPassTicketBuyPopup.h"

#include "engine/ui/Label.h"

COMPONENT(SeasonPassTicketBuyPopup, BASE(PopupBase), FIELD(TicketText), FIELD(PriceText), OPERATION(OnClick_Buy));

Task<bool> SeasonPassTicketBuyPopup::Show(Text address, Shared<SaleItem> sale, Text message) {
    const auto wants = std::make_shared<bool>(false);
    const auto fill = [=](const Ref<SeasonPassTicketBuyPopup>& popup) {
        popup->PriceText->SetText(sale->GetFormattedPrice());
        if (popup->TicketText) popup->TicketText->SetText(message);
        popup->OnOK.Append(popup, [wants] { *wants = true; });
        popup->InitBtnLow();
    };
    co_await PopupManager::Instance()->ShowAndWait<SeasonPassTicketBuyPopup>(address, PopupManager::CloseType::Back,
                                                                             fill);
    co_return *wants;
}
