#pragma once

#include "engine/async/Routine.h"
#include "engine/async/Task.h"
#include "ui/dialogs/PopupBase.h"

namespace engine {
class Toggle;
}

// Of what the game may remind the player while it is away, or only while it is open, where no desktop sees to the rest.
// The device has the last word.
class OptionSettingsPushNotificationPopup : public PopupBase {
public:
    static Task<> Show();
    void OnEnable() override;
    using PopupBase::Close;
    void Close(bool muteSe) override;

private:
    void Update();
    Routine AskDevice();
    void OnClick_Main() { StartRoutine(AskDevice()); }

    Ref<SceneObject> Body, BodyWhileOpen;
    Ref<SceneObject> Main; // leads to the device's settings where they allow nothing
    Ref<Toggle> Heart, MewkinPresent, Other;
    DESCRIBED(OptionSettingsPushNotificationPopup);
};
