#pragma once

#include "ui/dialogs/PopupBase.h"

namespace engine {
class Toggle;
}

// The game may draw less to spare the battery.
class OptionSettingsEnergySavingPopup : public PopupBase {
public:
    void OnEnable() override;

private:
    Ref<Toggle> EnergySavingCheck;
    DESCRIBED(OptionSettingsEnergySavingPopup);
};
