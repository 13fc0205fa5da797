#pragma once

#include "ui/dialogs/PopupBase.h"

// The game was left in the middle of a stage, which waits until the player is back.
class ResumePopup : public PopupBase {
public:
    static void Show(const Callback<>& closed); // also when it can't be shown
    DESCRIBED(ResumePopup);
};
