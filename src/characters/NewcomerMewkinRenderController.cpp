/*
 * Waits until the companion's picture has arrived, then films the same scene with a camera of its
 * own into a texture for Image. Enabling the component hides the paper and stops the camera, so
 * the shot begins anew each time. The render texture is made once and kept for later shots.
 */
#include "characters/NewcomerMewkinRenderController.h"

#include "characters/CompanionPicture.h"
#include "engine/draw/Camera.h"
#include "engine/draw/RenderTexture.h"
#include "engine/objects/Transform.h"
#include "engine/tween/TransformTweens.h"
#include "engine/ui/RawImage.h"

COMPONENT(NewcomerMewkinRenderController, FIELD(View), FIELD(Paper), FIELD(Image), FIELD(RenderCamera),
          FIELD(PosOffsetEmploy), FIELD(TexWidth), FIELD(TexHeight));

void NewcomerMewkinRenderController::OnEnable() {
    m_IsFilming = false;
    Paper->SetActive(false);
    RenderCamera->SetEnabled(false);
}

void NewcomerMewkinRenderController::OnUpdate() {
    // One shot for each enabling; without this the camera would jump back to its start in every
    // frame.
    if (m_IsFilming || !View) return;
    const auto picture = View->GetSceneObject()->GetComponent<CompanionPicture>(Search::Below);
    const auto eye =
        picture && picture->HasArrived() ? picture->GetSceneObject()->GetComponent<Camera>(Search::Below) : nullptr;
    if (!eye) return;
    m_IsFilming = true;
    if (!RenderCamera->Target()) RenderCamera->SetTarget(New<RenderTexture>(TexWidth, TexHeight));
    Image->SetTexture(RenderCamera->Target());
    Paper->SetActive(true);
    RenderCamera->SetEnabled(true);
    const Ref<Transform> place = RenderCamera->GetTransform(), other = eye->GetTransform();
    // The local position and rotation below fit only under the same parent as the first camera.
    place->SetParent(other->Parent(), false);
    place->SetLocalPosition(other->LocalPosition());
    place->SetLocalRotation(other->LocalRotation());
    PerformEmployStart();
}

void NewcomerMewkinRenderController::PerformEmployStart() {
    const Ref<Transform> eye = RenderCamera->GetTransform();
    // The goal is relative to the copied position, so this must run after the camera is placed.
    // The move ends 1.1 seconds after the call: 0.6 of delay and 0.5 of motion.
    TweenLocalPosition(eye, eye->LocalPosition() + PosOffsetEmploy, 0.5f).SetDelay(0.6f);
}
