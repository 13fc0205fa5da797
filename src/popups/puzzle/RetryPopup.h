#pragma once

#include "ui/dialogs/PopupBase.h"

// Tells a player who is new to the game that the moves are used up, in place of an offer to go on.
class RetryPopup : public PopupBase {
public:
    static void Show(const Callback<>& closed); // also when it can't be shown
    DESCRIBED(RetryPopup);
};
