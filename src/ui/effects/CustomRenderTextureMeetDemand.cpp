/*
 * Drives a painted texture from the frame loop: a touch that has just begun initializes it first,
 * so that an update in the same frame works on the fresh state.
 */
#include "ui/effects/CustomRenderTextureMeetDemand.h"

#include "engine/draw/PaintedTexture.h"
#include "engine/input/Input.h"

COMPONENT(CustomRenderTextureMeetDemand, FIELD(CRT), FIELD(IsDemandInitialize), FIELD(IsDemandUpdate));

void CustomRenderTextureMeetDemand::OnStart() {
    if (IsDemandInitialize) CRT->Initialize();
}

void CustomRenderTextureMeetDemand::OnUpdate() {
    if (Input::Touches().Find([](const Touch& touch) { return touch.Phase == TouchPhase::Began; })) CRT->Initialize();
    if (IsDemandUpdate) CRT->Update();
}
