#pragma once

#include "ui/dialogs/PopupBase.h"

namespace engine {
class ScrollView;
class Toggle;
} // namespace engine

// The player agrees to the terms and the privacy policy, and confirms to be old enough for them.
class AgreementPrvPopup : public PopupBase {
public:
    void OnEnable() override;
    void Cancel() override; // says why there is no way around it

private:
    void OnClick_Kiyaku(); // the terms
    void OnClick_Prv();

    Ref<Toggle> Age;
    Ref<Button> AgreeButton;
    Ref<ScrollView> BodyScroll;
    DESCRIBED(AgreementPrvPopup);
};
