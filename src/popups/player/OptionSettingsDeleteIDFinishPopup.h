#pragma once

#include "engine/async/Task.h"
#include "ui/dialogs/PopupBase.h"

// The server has deleted the account, and now this device does. The only way on leads out of the game.
class OptionSettingsDeleteIDFinishPopup : public PopupBase {
public:
    static Task<> Show();
    void PushBackKey() override {}

private:
    void OnClick_Quit();
    DESCRIBED(OptionSettingsDeleteIDFinishPopup);
};
