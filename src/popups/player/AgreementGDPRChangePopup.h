#pragma once

#include "engine/async/Routine.h"
#include "ui/dialogs/PopupBase.h"

namespace engine {
class Toggle;
}

// Lets the player change whether adverts may use personal data.
class AgreementGDPRChangePopup : public PopupBase {
public:
    void OnEnable() override;

private:
    void UpdateAgree();
    Routine Save();
    void OnClick_Agree() { StartRoutine(Save()); }
    void OnClick_Summary();
    void OnClick_AboutAds();

    Ref<Toggle> Advertisement;
    Ref<Button> Agree;
    DESCRIBED(AgreementGDPRChangePopup);
};
