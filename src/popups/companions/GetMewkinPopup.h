#pragma once

#include "engine/async/Task.h"
#include "ui/dialogs/PopupManager.h"

namespace engine {
class Label;
}

// The player has won a companion. The first one comes with a word on what it does from now on.
class GetMewkinPopup : public PopupBase {
public:
    static Task<> Show(int32_t mewkinId, PopupManager::CloseType closeType = PopupManager::CloseType::Back);

private:
    void InitPopup(int32_t mewkinId);
    Routine Teach();

    Ref<SceneObject> Companion; // where it shows
    Ref<Label> Message;
    Ref<SceneObject> Buttons;
    DESCRIBED(GetMewkinPopup);
};
