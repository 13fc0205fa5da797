#pragma once

#include "core/Language.h"
#include "engine/async/Routine.h"
#include "engine/async/Task.h"
#include "ui/dialogs/PopupBase.h"

// The player chooses a language. The game ends then, and is wholly in that language from its next start on.
class OptionSettingLanguagePopup : public PopupBase {
public:
    static Task<> Show();
    void OnEnable() override;

private:
    Routine DoSetLanguage(LANGUAGE language);

    Ref<SceneObject> Languages; // has a button for each, in their order
    Ref<SceneObject> Chosen;    // marks the present one
    DESCRIBED(OptionSettingLanguagePopup);
};
