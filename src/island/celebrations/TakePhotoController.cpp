/*
 * Draws the island camera's view once into a texture of its own and shows that as a photo, which
 * can later glide to the menu button.
 */
#include "island/celebrations/TakePhotoController.h"

#include "core/hooks/IslandHooks.h"
#include "engine/draw/Camera.h"
#include "engine/draw/RenderTexture.h"
#include "engine/tween/TransformTweens.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/RawImage.h"
#include "island/IslandManager.h"

COMPONENT(TakePhotoController, FIELD(Root), FIELD(Photo_main), OPERATION(TakePhoto), OPERATION(PutAway));

void TakePhotoController::TakePhoto() {
    const Ref<Camera> eye = IslandManager::HasInstance() ? IslandManager::Instance()->Camera : nullptr;
    if (!eye || !Root || !Photo_main) return;
    constexpr int32_t Width = 960, Height = 640;
    m_Photo = New<RenderTexture>(Width, Height);
    const Shared<RenderTexture> before = eye->Target();
    const float wide = eye->FieldOfView(); // in a tall window it would see too much
    eye->SetTarget(m_Photo);
    // Only narrows the view: 50 becomes 36, but 30 stays 30.
    eye->SetFieldOfView(std::min(wide, 36.0f));
    eye->DrawNow();
    eye->SetFieldOfView(wide);
    // The camera needs its old target back before the next frame, which would otherwise be drawn
    // into the photo.
    eye->SetTarget(before);
    Photo_main->SetTexture(m_Photo);
    Root->SetActive(true);
}

void TakePhotoController::PutAway(float seconds) {
    const Nullable<Vector2> button = IslandHooks::MenuButton();
    const Ref<Canvas> canvas = Root ? Root->GetComponent<Canvas>() : nullptr;
    if (!Photo_main || !canvas || !button.HasValue()) return;
    // Moves the parent, so that paper and picture stay together. The button's position is
    // converted for the paper's own parent, since the tween sets a local position.
    const Ref<Transform> paper = Photo_main->GetTransform()->Parent();
    TweenLocalPosition(paper, Vector3(canvas->FromScreen(button.Value(), paper->Parent())), seconds)
        .SetEase(Ease::InOutSine);
}
