/*
 * Offers a button for each language and marks the current one. Choosing another stores it, loads
 * its wording and then quits the app, so the new language is used from the next start.
 */
#include "popups/player/OptionSettingLanguagePopup.h"

#include "app/GameMain.h"
#include "assets/LocalizeManager.h"
#include "engine/objects/Transform.h"
#include "engine/ui/Button.h"
#include "ui/dialogs/PopupManager.h"

COMPONENT(OptionSettingLanguagePopup, BASE(PopupBase), FIELD(Languages), FIELD(Chosen));

Task<> OptionSettingLanguagePopup::Show() {
    co_await PopupManager::Instance()->ShowAndWait<OptionSettingLanguagePopup>(
        "OptionSettingsLanguagePopup", PopupManager::CloseType::Back, [](const Ref<OptionSettingLanguagePopup>&) {});
}

void OptionSettingLanguagePopup::OnEnable() {
    PopupBase::OnEnable();
    const List<Ref<Button>> buttons = Languages->GetComponents<Button>(Search::Below, true);
    // The button's index becomes the LANGUAGE value, so the order of the buttons under Languages
    // must follow that enum.
    for (int i = 0; i < buttons.Count(); ++i)
        buttons[i]->OnClick.Set(this, [this, i] { StartRoutine(DoSetLanguage(static_cast<LANGUAGE>(i))); });
    // With false, the mark keeps its local position and so sits at the same place on whichever
    // button it joins.
    Chosen->GetTransform()->SetParent(buttons[static_cast<int>(LocalizeManager::Language())]->GetTransform(), false);
}

Routine OptionSettingLanguagePopup::DoSetLanguage(LANGUAGE language) {
    // Choosing the current language just closes the dialog, without quitting.
    if (language == LocalizeManager::Language()) {
        Close();
        co_return;
    }
    const Hold untilItIsLoaded(this);
    LocalizeManager::SetLanguage(language, false);
    LocalizeManager::LoadWording(); // loaded now, so that the next start finds them
    // Quitting earlier could cut off the loading.
    co_await Until([] { return LocalizeManager::IsLoaded(); });
    PopupManager::Instance()->CloseAll();
    GameMain::ApplicationQuit();
}
