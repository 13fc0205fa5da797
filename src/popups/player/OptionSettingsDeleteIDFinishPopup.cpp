#include "popups/player/OptionSettingsDeleteIDFinishPopup.h"

#include "app/GameMain.h"
#include "ui/dialogs/PopupManager.h"

COMPONENT(OptionSettingsDeleteIDFinishPopup, BASE(PopupBase), OPERATION(OnClick_Quit));

Task<> OptionSettingsDeleteIDFinishPopup::Show() {
    const auto fill = [](const Ref<OptionSettingsDeleteIDFinishPopup>&) {};
    const auto shown = co_await PopupManager::Instance()->ShowAndWait<OptionSettingsDeleteIDFinishPopup>(
        PopupManager::CloseType::Hide, fill);
    if (!shown) GameMain::ApplicationQuit(); // nobody can play on
}

void OptionSettingsDeleteIDFinishPopup::OnClick_Quit() { GameMain::ApplicationQuit(); }
