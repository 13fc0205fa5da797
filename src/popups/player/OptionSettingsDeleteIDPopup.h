#pragma once

#include "engine/async/Routine.h"
#include "engine/async/Task.h"
#include "ui/dialogs/PopupBase.h"

namespace engine {
class Label;
class Toggle;
}

// Deletes the player's account, once all that this means is understood. Nobody can who has a subscription.
class OptionSettingsDeleteIDPopup : public PopupBase {
public:
    static Task<> Show(); // until the player has left it; after a deletion the game ends instead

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
