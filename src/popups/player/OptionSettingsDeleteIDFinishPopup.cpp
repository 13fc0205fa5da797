/*
 * Clears the device as the popup is filled and leaves Quit as the way out; if no popup comes back,
 * Show does both itself.
 */
#include "popups/player/OptionSettingsDeleteIDFinishPopup.h"

#include "app/GameMain.h"
#include "popups/player/AccountDeletion.h"
#include "ui/dialogs/PopupManager.h"

COMPONENT(OptionSettingsDeleteIDFinishPopup, BASE(PopupBase), OPERATION(OnClick_Quit));

Task<> OptionSettingsDeleteIDFinishPopup::Show() {
    const auto fill = [](const Ref<OptionSettingsDeleteIDFinishPopup>&) { AccountDeletion::ClearDevice(); };
    const auto shown = co_await PopupManager::Instance()->ShowAndWait<OptionSettingsDeleteIDFinishPopup>(
        PopupManager::CloseType::Hide, fill);
    if (shown) co_return;
    // The fill function may not have run in this case, so the data is cleared here before
    // quitting.
    AccountDeletion::ClearDevice();
    GameMain::ApplicationQuit();
}

void OptionSettingsDeleteIDFinishPopup::OnClick_Quit() { GameMain::ApplicationQuit(); }
