#pragma once

#include "engine/async/Task.h"
#include "save/shop/Shop.h"
#include "ui/dialogs/PopupBase.h"

// Young players may spend only so much a month. Here they tell how old they are.
class AgeVerificationPopup : public PopupBase {
public:
    // False when the player has not told it.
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
