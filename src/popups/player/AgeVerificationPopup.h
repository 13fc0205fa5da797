#pragma once

#include "engine/async/Task.h"
#include "save/shop/Shop.h"
#include "ui/dialogs/PopupBase.h"

// Asks for the player's age, since young players may spend only a limited sum each month.
class AgeVerificationPopup : public PopupBase {
public:
    // Returns false if the player cancels.
    static Task<bool> Show();

private:
    using AGE = Data::User::Shop::AGE;

    void InitPopup();
    Routine Choose(AGE age);
    void OnClick_Limit15() { StartRoutine(Choose(AGE::AGE_UNDER15)); }
    void OnClick_Limit19() { StartRoutine(Choose(AGE::AGE_UNDER19)); }
    void OnClick_Over20() { StartRoutine(Choose(AGE::AGE_OVER20)); }
    void OnClick_Question();

    Ref<Button> Limit15;
    Ref<SceneObject> TitleRuby;
    bool m_HasChosen = false;
    DESCRIBED(AgeVerificationPopup);
};
