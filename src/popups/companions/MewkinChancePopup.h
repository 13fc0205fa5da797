#pragma once

#include "engine/async/Task.h"
#include "ui/dialogs/PopupManager.h"

namespace engine {
class Label;
}
class AnimationEvents;

// Presents the companion or creature that the player may win in the stage that is about to start.
class MewkinChancePopup : public PopupBase {
public:
    using CloseType = PopupManager::CloseType;

    // Both return when the player has closed the dialog.
    static Task<> Show(int32_t mewkinId, CloseType closeType = CloseType::Back);
    static Task<> ShowEnvironment(int32_t biologyId, CloseType closeType = CloseType::Back);

private:
    static Task<> Present(CloseType closeType, std::function<void(MewkinChancePopup& popup)> fill);
    void Begin(const Text& name);
    Routine Appear();

    Ref<SceneObject> Mewkin, EnvironmentBiology; // the places of their models
    Ref<Label> Message;
    Ref<Animator> Stage;
    Ref<AnimationEvents> Events;
    DESCRIBED(MewkinChancePopup);
};
