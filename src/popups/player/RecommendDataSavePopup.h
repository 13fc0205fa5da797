#pragma once

#include "engine/async/Task.h"
#include "ui/dialogs/PopupBase.h"

namespace engine {
class Label;
}

// Recommends a code or an account, by which the game survives a lost device.
class RecommendDataSavePopup : public PopupBase {
public:
    static Task<bool> Show(); // whether the player wants one

private:
    Ref<Label> Body;
    DESCRIBED(RecommendDataSavePopup);
};
