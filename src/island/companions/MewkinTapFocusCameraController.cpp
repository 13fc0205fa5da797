/*
 * Brings a virtual camera in front of a cat and gives it priority over the other views. Both
 * public calls start a routine that runs LookAt and differ in offset and blend: one glides there
 * and then calls back, the other cuts. The delays and the length of the move come from the
 * controller beside the camera.
 */
#include "island/companions/MewkinTapFocusCameraController.h"

#include "engine/cameras/CameraBrain.h"
#include "engine/objects/Transform.h"
#include "island/IslandCameraController.h"
#include "island/IslandManager.h"
#include "island/field/IslandObjectVirtualCameraController.h"

COMPONENT(MewkinTapFocusCameraController, FIELD(VirtualCamera));

namespace {

constexpr int32_t Seen = 1001; // priority over all other views

Ref<CameraBrain> Brain() {
    const Ref<IslandCameraController> rig =
        IslandManager::HasInstance() ? IslandManager::Instance()->CameraController : nullptr;
    return rig ? rig->Brain() : nullptr;
}

} // namespace

void MewkinTapFocusCameraController::StartStoryEvent(const Ref<SceneObject>& target, const Callback<>& action,
                                                     const Callback<>& endAction) {
    MewkinAction = action;
    EndAction = endAction;
    StartRoutine(StartStoryEventActionRoutine(target));
}
void MewkinTapFocusCameraController::UpdateStoryEventPos(const Ref<SceneObject>& target) {
    StartRoutine(UpdateStoryEventPosRoutine(target));
}

Routine MewkinTapFocusCameraController::StartStoryEventActionRoutine(Ref<SceneObject> target) {
    constexpr Vector3 Before{0, 3, -18};
    co_await LookAt(target, Before, Pace().mEase);
    EndAction();
}

Routine MewkinTapFocusCameraController::UpdateStoryEventPosRoutine(Ref<SceneObject> target) {
    constexpr Vector3 Before{0, 7, -23};
    co_await LookAt(target, Before, CameraBlendStyle::Cut);
    // Undoes the cut, so that the next blend, such as the way back, is smooth again.
    if (const Ref<CameraBrain> brain = Brain()) brain->BlendStyle = CameraBlendStyle::EaseIn;
}

// VirtualCamera has to be set and carry this controller, since neither is checked.
const IslandObjectVirtualCameraController& MewkinTapFocusCameraController::Pace() const {
    return *VirtualCamera->GetComponent<IslandObjectVirtualCameraController>();
}

// Moves the view. The routine ends with this object, so that a view that is no longer wanted never takes over.
Routine MewkinTapFocusCameraController::LookAt(Ref<SceneObject> target, Vector3 before, CameraBlendStyle style) {
    VirtualCamera->LookAt = target ? target->GetTransform() : nullptr;
    co_await Frame();
    co_await Seconds(Pace().mStartDelayTime);
    // Asked again after the delay, in which the cat may have gone. The view then stays where it
    // is, but the waiting time below still passes and the caller goes on.
    if (target) {
        VirtualCamera->SetEnabled(true);
        VirtualCamera->Priority = Seen;
        // The offset follows the world's axes, not the way the cat faces. A cat at (10, 0, 5) with
        // the offset (0, 3, -18) puts the camera at (10, 3, -13).
        VirtualCamera->GetTransform()->SetPosition(target->GetTransform()->Position() + before);
        if (const Ref<CameraBrain> brain = Brain()) {
            brain->BlendSeconds = Pace().mMoveTime;
            brain->BlendStyle = style;
        }
    }
    co_await Seconds(Pace().mMoveTime + Pace().mEndDelayTime);
}
