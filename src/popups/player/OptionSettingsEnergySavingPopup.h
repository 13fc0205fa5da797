#pragma once

#include "engine/async/Task.h"
#include "ui/dialogs/PopupBase.h"

namespace engine {
class Toggle;
}

// The game may draw less to spare the battery.
class OptionSettingsEnergySavingPopup : public PopupBase {
public:
    static Task<> Show();
    void OnEnable() override;

private:
    Ref<Toggle> EnergySavingCheck;
    DESCRIBED(OptionSettingsEnergySavingPopup);
};
