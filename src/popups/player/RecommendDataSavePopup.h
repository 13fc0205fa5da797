#pragma once

#include "engine/async/Task.h"
#include "ui/dialogs/PopupBase.h"

// Recommends a code or an account, by which the game survives a lost device.
class RecommendDataSavePopup : public PopupBase {
public:
    static Task<bool> Show(); // whether the player wants one

private:
    DESCRIBED(RecommendDataSavePopup);
};
