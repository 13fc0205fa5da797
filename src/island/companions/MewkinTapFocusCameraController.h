#pragma once

#include "core/Prelude.h"
#include "engine/async/Routine.h"
#include "engine/cameras/CameraBrain.h"
#include "engine/objects/SceneObject.h"

class IslandObjectVirtualCameraController;

// Moves the island's view to a cat, with the times of the IslandObjectVirtualCameraController beside its camera. The
// view goes back when this object is destroyed.
//     focus->StartStoryEvent(cat, {}, {this, &Scene::Begin});
class MewkinTapFocusCameraController : public Component {
public:
    // Calls endAction once the view is there.
    void StartStoryEvent(const Ref<SceneObject>& target, const Callback<>& action, const Callback<>& endAction);
    // Cuts to the cat's new place.
    void UpdateStoryEventPos(const Ref<SceneObject>& target);

private:
    Routine StartStoryEventActionRoutine(Ref<SceneObject> target);
    Routine UpdateStoryEventPosRoutine(Ref<SceneObject> target);

    Routine LookAt(Ref<SceneObject> target, Vector3 before, engine::CameraBlendStyle style);
    const IslandObjectVirtualCameraController& Pace() const;

    Ref<engine::VirtualCamera> VirtualCamera;
    Callback<> MewkinAction, EndAction;
    DESCRIBED(MewkinTapFocusCameraController);
};
