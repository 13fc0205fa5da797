#pragma once

#include "popups/items/LoginBonusCardsPopup.h"

// The first days of a new player.
class LoginBonusBeginnerPopup : public LoginBonusCardsPopup {
public:
    // To receive what today brings, or to look at it.
    static Task<> Show(tavro_App_API::LoginBonusBeginnerMaster bonus, bool isReceiving);
    DESCRIBED(LoginBonusBeginnerPopup);
};
