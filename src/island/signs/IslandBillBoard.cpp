/*
 * Decides after the frame's updates whether the icon shows, then turns and scales the sign for the
 * camera. Only mIconObject is switched, so this component can go on deciding while the icon is
 * hidden.
 */
#include "island/signs/IslandBillBoard.h"

#include "engine/draw/Camera.h"
#include "engine/objects/Transform.h"
#include "island/IslandFocus.h"

COMPONENT(IslandBillBoard, FIELD(mIconObject), FIELD(mScaleBase));

void IslandBillBoard::OnLateUpdate() {
    const Ref<IslandManager> island = IslandManager::HasInstance() ? IslandManager::Instance() : nullptr;
    if (!island || !island->Camera || !mIconObject) return;
    using State = IslandCameraController::CameraState;
    const bool shows =
        IsForceActive || (island->Focus->CheckCameraState(State::NORMAL) && island->Focus->IsDispIcon3D() &&
                          !island->Focus->IsBehindCounters(mIconObject->GetTransform()->Position()));
    if (mIconObject->IsActive() != shows) mIconObject->SetActive(shows);
    if (!shows) return;
    GetTransform()->SetRotation(island->Camera->GetTransform()->Rotation());
    // With a base of 2, a zoom of 0 gives a scale of 2, and a zoom of 1 gives 1.
    if (mScaleBase > 0)
        GetTransform()->SetLocalScale(Vector3::One * (mScaleBase * (1 - island->CameraController->mCurrentZoom / 2)));
}
