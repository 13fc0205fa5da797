#pragma once

#include "engine/async/Task.h"
#include "ui/dialogs/PopupManager.h"

namespace engine {
class Label;
}

// Announces that the player has won a companion. For the first one, it also explains what companions do.
class GetMewkinPopup : public PopupBase {
public:
    static Task<> Show(int32_t mewkinId, PopupManager::CloseType closeType = PopupManager::CloseType::Back);

private:
    void InitPopup(int32_t mewkinId);
    Routine Teach();

    Ref<SceneObject> Companion; // the place of its model
    Ref<Label> Message;
    Ref<SceneObject> Buttons;
    DESCRIBED(GetMewkinPopup);
};
