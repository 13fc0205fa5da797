#pragma once

#include "ui/dialogs/PopupBase.h"

// Tells new players that they have run out of moves. They get no offer to continue.
class RetryPopup : public PopupBase {
public:
    static void Show(const Callback<>& closed); // the callback is called even if the dialog can't be shown
    DESCRIBED(RetryPopup);
};
