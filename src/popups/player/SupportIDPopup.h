#pragma once

#include "ui/dialogs/PopupBase.h"

namespace engine {
class Label;
}

// Shows the id that the support team asks for, and copies it.
class SupportIDPopup : public PopupBase {
public:
    void OnEnable() override;

private:
    void OnClick_Copy();

    Ref<Label> SupportID;
    DESCRIBED(SupportIDPopup);
};
