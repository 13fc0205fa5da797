#pragma once

#include "ui/dialogs/PopupBase.h"

// Leads to the legal documents, and to what the player lets adverts know.
class OptionTermsPopup : public PopupBase {
public:
    void OnEnable() override;

private:
    void OnClick_Terms();
    void OnClick_PrivacyPolicy();
    void OnClick_TransactionLaw();
    void OnClick_RightsNotation();
    void OnClick_PrivacyOption();

    Ref<SceneObject> PrivacyOption;
    DESCRIBED(OptionTermsPopup);
};
