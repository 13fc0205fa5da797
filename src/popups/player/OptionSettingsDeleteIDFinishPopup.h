#pragma once

#include "engine/async/Task.h"
#include "ui/dialogs/PopupBase.h"

// Tells the player that the server has deleted the account, and deletes the data on this device. The player can then
// only quit the game.
class OptionSettingsDeleteIDFinishPopup : public PopupBase {
public:
    static Task<> Show();
    void PushBackKey() override {}

private:
    void OnClick_Quit();
    DESCRIBED(OptionSettingsDeleteIDFinishPopup);
};
