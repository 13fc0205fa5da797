/*
 * Picks one of two dialog templates by ticket, fills its single reward unit with that ticket and
 * an empty amount text, and waits on PopupManager until the dialog is done.
 */
#include "popups/items/GetMyHomeTicketPopup.h"

#include "popups/items/RewardUnit.h"

COMPONENT(GetMyHomeTicketPopup, BASE(PopupBase), FIELD(Ticket));

Task<> GetMyHomeTicketPopup::Show(Define::Item::Id ticket) {
    const char* address = ticket == Define::Item::Id::VipTicket ? "GetVipTicketPopup" : "GetMyHomeTicketPopup";
    const auto fill = [ticket](const Ref<GetMyHomeTicketPopup>& popup) {
        popup->Ticket->Show(static_cast<int32_t>(ticket), Text(""));
    };
    co_await PopupManager::Instance()->ShowAndWait<GetMyHomeTicketPopup>(address, PopupManager::CloseType::Close, fill);
}
