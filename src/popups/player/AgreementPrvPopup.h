#pragma once

#include "ui/dialogs/PopupBase.h"

namespace engine {
class ScrollView;
class Toggle;
} // namespace engine

// Asks the player to accept the terms and the privacy policy, and to confirm that they are old enough.
class AgreementPrvPopup : public PopupBase {
public:
    void OnEnable() override;
    void Cancel() override; // explains why the player has to accept

private:
    void OnClick_Kiyaku(); // shows the terms of service
    void OnClick_Prv();

    Ref<Toggle> Age;
    Ref<Button> AgreeButton;
    Ref<ScrollView> BodyScroll;
    DESCRIBED(AgreementPrvPopup);
};
