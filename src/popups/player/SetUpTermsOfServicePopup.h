#pragma once

#include "engine/async/Task.h"
#include "ui/dialogs/PopupBase.h"

// The player agrees to the terms of service, and again whenever there are new ones.
class SetUpTermsOfServicePopup : public PopupBase {
public:
    static bool NeedToShow();
    // True when the player agrees.
    static Task<bool> Show();

private:
    void OnClick_ShowTOS();
    void OnClick_ShowPrivacy();
    void OnClick_Agree();

    DESCRIBED(SetUpTermsOfServicePopup);
};
