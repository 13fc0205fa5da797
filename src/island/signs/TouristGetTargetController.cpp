/*
 * Show loads a template and puts a copy of it under the visitor, and Setup starts the animation
 * from its beginning. From then on OnLateUpdate keeps the sign turned to the camera, until the
 * animation ends, icons may no longer show, or the island is gone.
 */
#include "island/signs/TouristGetTargetController.h"

#include "assets/AddressableKeyEnum.h"
#include "assets/ResManager.h"
#include "engine/anim/Animator.h"
#include "engine/draw/Camera.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/objects/Instantiate.h"
#include "engine/objects/Template.h"
#include "engine/objects/Transform.h"
#include "island/IslandFocus.h"

COMPONENT(TouristGetTargetController, FIELD(Animator), FIELD(EventSpriteRenderer));

void TouristGetTargetController::Show(const Ref<SceneObject>& tourist) {
    const auto make = [=](const Shared<Template>& original) {
        // Loading takes time, so the visitor may be gone when the template arrives.
        if (original && tourist)
            Instantiate(original->Get<TouristGetTargetController>(), tourist->GetTransform())->Setup();
    };
    ResManager::Instance()->AddressableLoadAsset<Template>(AddressableKeyEnum::TouristGetTarget, {tourist, make},
                                                           ResManager::CachePriority::Scene);
}

void TouristGetTargetController::Setup() {
    Animator->SetEnabled(true);
    Animator->Play("TouristGetTarget", 0, 0);
}

void TouristGetTargetController::OnLateUpdate() {
    const Ref<IslandManager> island = IslandManager::HasInstance() ? IslandManager::Instance() : nullptr;
    // A normalized time of 1 is one full pass of the animation. A sign that goes early because
    // icons are hidden doesn't come back when they show again.
    if (!island || !island->Focus->IsDispIcon3D() || Animator->CurrentState().NormalizedTime >= 1)
        return Destroy(GetSceneObject());
    if (island->Camera) GetTransform()->SetRotation(island->Camera->GetTransform()->Rotation());
}
