#include "island/celebrations/TakePhotoController.h"

#include "engine/draw/Camera.h"
#include "engine/draw/RenderTexture.h"
#include "engine/ui/RawImage.h"
#include "island/IslandManager.h"

COMPONENT(TakePhotoController, FIELD(Root), FIELD(Photo_main), OPERATION(TakePhoto));

void TakePhotoController::TakePhoto() {
    const Ref<Camera> eye = IslandManager::HasInstance() ? IslandManager::Instance()->Camera : nullptr;
    if (!eye || !Root || !Photo_main) return;
    constexpr int32_t Width = 960, Height = 640;
    m_Photo = New<RenderTexture>(Width, Height);
    const Shared<RenderTexture> before = eye->Target();
    const float wide = eye->FieldOfView(); // in a tall window it would see too much
    eye->SetTarget(m_Photo);
    eye->SetFieldOfView(std::min(wide, 36.0f));
    eye->DrawNow();
    eye->SetFieldOfView(wide);
    eye->SetTarget(before);
    Photo_main->SetTexture(m_Photo);
    Root->SetActive(true);
}
