#pragma once

#include "ui/dialogs/PopupManager.h"

namespace engine {
class Label;
}

// Shows the id that the support team asks for, with a button to copy it.
class SupportIDPopup : public PopupBase {
public:
    static Task<> Show(PopupManager::CloseType closeType);
    void OnEnable() override;

private:
    void OnClick_Copy();

    Ref<Label> SupportID;
    DESCRIBED(SupportIDPopup);
};
