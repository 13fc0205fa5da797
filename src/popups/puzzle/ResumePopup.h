#pragma once

#include "ui/dialogs/PopupBase.h"

// Shown when the player comes back to a stage during which they had left the game. The stage is paused meanwhile.
class ResumePopup : public PopupBase {
public:
    static void Show(const Callback<>& closed); // the callback is called even if the dialog can't be shown
    DESCRIBED(ResumePopup);
};
