#pragma once

#include "engine/async/Routine.h"
#include "engine/async/Task.h"
#include "ui/dialogs/PopupBase.h"

namespace engine {
class Label;
class Toggle;
}

// Deletes the player's account after they have confirmed all consequences. Players with a subscription have to end that
// first.
class OptionSettingsDeleteIDPopup : public PopupBase {
public:
    static Task<> Show(); // returns when the player has left the dialog; after a deletion the game quits instead

private:
    void InitPopup();
    void Say(const char* key);
    bool CanDelete() const;
    void OnClick_Delete();
    Routine Delete();

    Ref<Toggle> AgreeDeleteID, KnowNotRecover, IsNotVip;
    Ref<SceneObject> DeleteButton, InVipCaution;
    Ref<Label> Warning;
    DESCRIBED(OptionSettingsDeleteIDPopup);
};
