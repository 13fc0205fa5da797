#pragma once

#include "engine/async/Routine.h"
#include "engine/async/Task.h"
#include "ui/dialogs/PopupBase.h"

namespace engine {
class Toggle;
}

// Lets the player choose the reminders that the game sends while it is closed, or only while it is open if the desktop
// can't deliver them later. The device's own settings have precedence.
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
    Ref<SceneObject> Main; // opens the device's settings; shown if those block all notifications
    Ref<Toggle> Heart, MewkinPresent, Other;
    DESCRIBED(OptionSettingsPushNotificationPopup);
};
