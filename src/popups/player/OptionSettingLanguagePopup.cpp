#include "popups/player/OptionSettingLanguagePopup.h"

#include "app/GameMain.h"
#include "assets/LocalizeManager.h"
#include "engine/ui/Button.h"
#include "ui/dialogs/PopupManager.h"

COMPONENT(OptionSettingLanguagePopup, BASE(PopupBase), FIELD(Languages));

void OptionSettingLanguagePopup::OnEnable() {
    PopupBase::OnEnable();
    const List<Ref<Button>> buttons = Languages->GetComponents<Button>(Search::Below, true);
    for (int i = 0; i < buttons.Count(); ++i)
        buttons[i]->OnClick.Set(this, [this, i] { StartRoutine(DoSetLanguage(static_cast<LANGUAGE>(i))); });
}

Routine OptionSettingLanguagePopup::DoSetLanguage(LANGUAGE language) {
    Pause();
    LocalizeManager::SetLanguage(language, false);
    LocalizeManager::LoadWording(); // so that the next start finds it
    co_await Until([] { return LocalizeManager::IsLoaded(); });
    PopupManager::Instance()->CloseAll();
    GameMain::ApplicationQuit();
}
