#pragma once

#include "engine/async/Task.h"
#include "ui/dialogs/PopupBase.h"

namespace engine {
class Label;
}

// The two codes by which another device can take the save over.
class DataTransferOutputPopup : public PopupBase {
public:
    static Task<> Show(Text supportId, Text passCode); // until the player has closed it

private:
    void OnClick_CopySupportId();
    void OnClick_CopyPassCode();

    Ref<Label> SupportId, PassCode;
    DESCRIBED(DataTransferOutputPopup);
};
