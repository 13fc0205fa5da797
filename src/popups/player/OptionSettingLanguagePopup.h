#pragma once

#include "core/Language.h"
#include "engine/async/Routine.h"
#include "engine/async/Task.h"
#include "ui/dialogs/PopupBase.h"

// Lets the player choose a language. The game then quits, and uses the language from the next start on.
class OptionSettingLanguagePopup : public PopupBase {
public:
    static Task<> Show();
    void OnEnable() override;

private:
    Routine DoSetLanguage(LANGUAGE language);

    Ref<SceneObject> Languages; // the parent of the buttons, one for each language
    Ref<SceneObject> Chosen;    // marks the current language
    DESCRIBED(OptionSettingLanguagePopup);
};
