#pragma once

#include "popups/items/LoginBonusCardsPopup.h"

// The log-in bonus for the first days of a new player.
class LoginBonusBeginnerPopup : public LoginBonusCardsPopup {
public:
    // Presents today's gifts if isReceiving is true. Otherwise it only shows the calendar.
    static Task<> Show(tavro_App_API::LoginBonusBeginnerMaster bonus, bool isReceiving);
    DESCRIBED(LoginBonusBeginnerPopup);
};
