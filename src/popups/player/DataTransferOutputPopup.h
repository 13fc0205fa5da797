#pragma once

#include "engine/async/Task.h"
#include "ui/dialogs/PopupBase.h"

namespace engine {
class Label;
}

// Shows the two codes with which another device can take over the save.
class DataTransferOutputPopup : public PopupBase {
public:
    static Task<> Show(Text supportId, Text passCode); // returns when the player has closed the dialog

private:
    void OnClick_CopySupportId();
    void OnClick_CopyPassCode();

    Ref<Label> SupportId, PassCode;
    DESCRIBED(DataTransferOutputPopup);
};
