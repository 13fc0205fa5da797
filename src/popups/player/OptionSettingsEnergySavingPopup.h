#pragma once

#include "engine/async/Task.h"
#include "ui/dialogs/PopupBase.h"

namespace engine {
class Toggle;
}

// Lets the player choose whether the game draws less to save battery.
class OptionSettingsEnergySavingPopup : public PopupBase {
public:
    static Task<> Show();
    void OnEnable() override;

private:
    Ref<Toggle> EnergySavingCheck;
    DESCRIBED(OptionSettingsEnergySavingPopup);
};
