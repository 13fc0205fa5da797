/*
 * Shows a small animal and switches it off while it is out of sight. On the island, OnUpdate
 * compares its position with the camera's view in each frame and passes the result to SetShown,
 * which acts on the renderers and the animator gathered in OnAwake. In a picture this check is
 * off, and the animal stays as it was last set.
 */
#include "island/creatures/EnvironmentBiologyBaseController.h"

#include "engine/anim/Animator.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Renderer.h"
#include "engine/objects/Transform.h"
#include "engine/text/Format.h"
#include "island/IslandManager.h"

COMPONENT(EnvironmentBiologyBaseController, FIELD(Animator), FIELD(IsCheckInCamera), FIELD(ViewRect),
          FIELD_AS(m_PictureSize, "PictureSize"), FIELD_AS(m_PictureHeight, "PictureHeight"),
          FIELD_AS(m_PictureAngles, "PictureAngles"));

// An id of 7 gives EnvironmentBiology_0007; 0 and below give the name without a number.
Text EnvironmentBiologyBaseController::AddressOf(int32_t templateId) {
    return templateId > 0 ? Format("EnvironmentBiology_{0:D4}", templateId) : Text("EnvironmentBiology");
}

void EnvironmentBiologyBaseController::OnAwake() {
    if (!Animator) Animator = GetSceneObject()->GetComponent<engine::Animator>(Search::Below, true);
    RendererList = GetSceneObject()->GetComponents<Renderer>(Search::Below, true);
    if (Animator) Animator->SetKeepsState(true);
}

void EnvironmentBiologyBaseController::InitRenderTextureMode() {
    // The island's camera says nothing about a picture, so OnUpdate must not hide the animal
    // there.
    IsCheckInCamera = false;
    GetTransform()->SetLocalScale(Vector3::One * m_PictureSize);
    GetTransform()->SetLocalPosition({0, m_PictureHeight, 0});
    GetTransform()->SetLocalEulerAngles(m_PictureAngles);
    Show();
}

void EnvironmentBiologyBaseController::PlayAnimation(AnimationId state, int32_t layer, float normalizedTime) {
    if (Animator) Animator->Play(state, layer, normalizedTime);
}

void EnvironmentBiologyBaseController::SetShown(bool isShown) {
    // OnUpdate calls this in every frame, so nothing is touched unless the state changes.
    if (std::exchange(m_IsShown, isShown) == isShown) return;
    for (const Ref<Renderer>& part : RendererList)
        if (part) part->SetEnabled(isShown);
    if (Animator) Animator->SetEnabled(isShown);
}

void EnvironmentBiologyBaseController::OnUpdate() {
    constexpr float Furthest = 100;
    const Ref<Camera> eye =
        IsCheckInCamera && IslandManager::HasInstance() ? IslandManager::Instance()->Camera : nullptr;
    if (!eye) return;
    const Vector3 at = eye->WorldToViewport(GetTransform()->Position());
    // A negative z lies behind the camera, where x and y alone could still fall into the
    // rectangle.
    SetShown(ViewRect.Contains({at.x, at.y}) && at.z >= 0 && at.z <= Furthest);
}
