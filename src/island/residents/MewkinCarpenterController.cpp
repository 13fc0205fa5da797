/*
 * Switches the renderers and the animator of a cat off while it is out of view. OnUpdate()
 * compares IsInView() with m_IsShown and calls Show() only on a change. While IsCheckInCamera is
 * off, the last call from outside stays in force.
 */
#include "island/residents/MewkinCarpenterController.h"

#include "engine/anim/Animator.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Renderer.h"
#include "engine/objects/Transform.h"
#include "island/IslandManager.h"

COMPONENT(MewkinCarpenterController, FIELD_AS(mAnimator, "Animator"), FIELD(IsCheckInCamera), FIELD(ViewRect));

void MewkinCarpenterController::OnStart() {
    if (!mAnimator) mAnimator = GetSceneObject()->GetComponent<Animator>(Search::Below);
    // Show() disables the animator; with its state kept, the animation goes on afterwards and
    // doesn't start over.
    if (mAnimator) mAnimator->SetKeepsState(true);
    RendererList = GetSceneObject()->GetComponents<Renderer>(Search::Below, true);
}

void MewkinCarpenterController::OnUpdate() {
    if (IsCheckInCamera && IsInView() != m_IsShown) Show(!m_IsShown);
}

bool MewkinCarpenterController::IsInView() const {
    constexpr float Nearest = 3, Farthest = 100;
    const Ref<IslandManager> island = IslandManager::IsExist() ? IslandManager::Instance() : nullptr;
    if (!island || !island->Camera || island->IsEditMode) return false;
    const Vector3 at = island->Camera->WorldToViewport(GetTransform()->Position());
    // z is the distance in front of the camera, so cats behind it fail as well. The default
    // ViewRect reaches from -1.5 to 1.5, so a cat at x = -0.5, left of the screen, still counts.
    return at.z >= Nearest && at.z <= Farthest && ViewRect.Contains({at.x, at.y});
}

void MewkinCarpenterController::Show(bool isShown) {
    m_IsShown = isShown;
    // Renderers may have been destroyed since OnStart(), and the loop below doesn't test them.
    RendererList.RemoveIf([](const Ref<Renderer>& renderer) { return !renderer; });
    for (const Ref<Renderer>& renderer : RendererList) renderer->SetEnabled(isShown);
    if (mAnimator) mAnimator->SetEnabled(isShown);
}
