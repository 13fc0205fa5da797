#pragma once

#include "ui/dialogs/PopupManager.h"

// Links to the legal documents, and to the consent for adverts.
class OptionTermsPopup : public PopupBase {
public:
    static Task<> Show(PopupManager::CloseType closeType);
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
