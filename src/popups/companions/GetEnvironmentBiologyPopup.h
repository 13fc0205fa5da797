#pragma once

#include "engine/async/Task.h"
#include "ui/dialogs/PopupManager.h"

namespace engine {
class Label;
}

// Announces that the player has won a creature for the island.
class GetEnvironmentBiologyPopup : public PopupBase {
public:
    static Task<> Show(int32_t biologyId, PopupManager::CloseType closeType = PopupManager::CloseType::Back);

private:
    void InitPopup(int32_t biologyId);

    Ref<SceneObject> Companion; // the place of its model
    Ref<Label> Message;
    DESCRIBED(GetEnvironmentBiologyPopup);
};
