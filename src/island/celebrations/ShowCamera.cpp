#include "island/celebrations/ShowCamera.h"

#include "engine/draw/Camera.h"
#include "island/IslandCameraController.h"
#include "island/IslandManager.h"

COMPONENT(ShowCamera, BASE(VirtualCamera));

void ShowCamera::Move(float seconds) {
    constexpr float Narrowest = 1.6f; // aspect ratio; in narrower windows, cats at the sides would be cut off
    VirtualCamera::Move(seconds);
    if (m_Wide == 0) m_Wide = FieldOfView;
    if (const Ref<Camera> eye = IslandManager::HasInstance() ? IslandManager::Instance()->Camera : nullptr)
        FieldOfView = IslandCameraController::FitToWindow(m_Wide, *eye, Narrowest);
}
