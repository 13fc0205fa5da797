#pragma once

#include "engine/async/Task.h"
#include "ui/dialogs/PopupBase.h"

namespace engine {
class Label;
}

// Recommends to create a code or link an account, so that the save survives the loss of the device.
class RecommendDataSavePopup : public PopupBase {
public:
    static Task<bool> Show(); // returns true if the player wants to

private:
    Ref<Label> Body;
    DESCRIBED(RecommendDataSavePopup);
};
