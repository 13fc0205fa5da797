/*
 * Raises the flag when the camera named "IslandCamera" draws the object; other cameras leave it
 * unchanged.
 */
#include "island/CheckInIslandCamera.h"

#include "engine/draw/Camera.h"

COMPONENT(CheckInIslandCamera);

void CheckInIslandCamera::OnWillDraw() {
    const Ref<Camera> eye = Camera::Drawing();
    IsDispIslandCamera |= eye && eye->Name() == "IslandCamera";
}
