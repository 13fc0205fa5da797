/*
 * Marks how far the player has come in the subscription's months and shows the tickets of each.
 * Show opens the dialog and waits until it is closed; InitPopup does all the work once, and
 * nothing is updated later.
 */
#include "popups/items/LoginBonusVipPopup.h"

#include "engine/text/Format.h"
#include "engine/ui/Label.h"
#include "save/shop/Shop.h"
#include "ui/dialogs/PopupManager.h"

#include <algorithm>

DESCRIBE(LoginBonusVipPopup::Month, FIELD(Tickets), FIELD(Frame), FIELD(CheckMark));
COMPONENT(LoginBonusVipPopup, BASE(PopupBase), FIELD(Months));

Task<> LoginBonusVipPopup::Show(int32_t months) {
    const auto fill = [=](const Ref<LoginBonusVipPopup>& popup) { popup->InitPopup(months); };
    co_await PopupManager::Instance()->ShowAndWait<LoginBonusVipPopup>(PopupManager::CloseType::Back, fill);
}

// The last place is used for all later months.
void LoginBonusVipPopup::InitPopup(int32_t months) {
    // With 6 places, 3 months give index 2: places 0 and 1 are checked and place 2 is framed. 9
    // months give index 5, and 0 months give -1, which marks nothing.
    const int32_t current = std::min(months, Months.Count()) - 1;
    for (int32_t i = 0; i < Months.Count(); ++i) {
        Months[i].Tickets->SetText(Format("{0:#,0}", Data::User::Shop::GetVipRewardTicketNum(i)));
        Months[i].Frame->SetActive(i == current);
        Months[i].CheckMark->SetActive(i < current);
    }
}
