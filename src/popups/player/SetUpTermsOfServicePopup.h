#pragma once

#include "engine/async/Task.h"
#include "ui/dialogs/PopupBase.h"

// Asks the player to accept the terms of service, and asks again when they change.
class SetUpTermsOfServicePopup : public PopupBase {
public:
    static bool NeedToShow();
    // Returns true if the player accepts.
    static Task<bool> Show();

private:
    void OnClick_ShowTOS();
    void OnClick_ShowPrivacy();
    void OnClick_Agree();

    DESCRIBED(SetUpTermsOfServicePopup);
};
