/*
 * Turns the server's beginner records into a Series sorted by day, with TotalLoginDay as today,
 * and leaves the cards, the button and the receiving to the base class.
 */
#include "popups/items/LoginBonusBeginnerPopup.h"

COMPONENT(LoginBonusBeginnerPopup, BASE(LoginBonusCardsPopup));

Task<> LoginBonusBeginnerPopup::Show(tavro_App_API::LoginBonusBeginnerMaster bonus, bool isReceiving) {
    Series series{.Today = bonus.TotalLoginDay, .IsReceiving = isReceiving};
    series.Add(bonus.BeginnerRecords);
    const auto fill = [=](const Ref<LoginBonusBeginnerPopup>& popup) { popup->InitPopup(series); };
    co_await PopupManager::Instance()->ShowAndWait<LoginBonusBeginnerPopup>("LoginBonusRookiePopup",
                                                                            PopupManager::CloseType::Close, fill);
}
