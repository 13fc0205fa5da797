/*
 * Updates the wave texture each frame, and on a click renders the ring texture at that place. The
 * click also sets a flag, by which the next frame initializes the waves again, after the ring is
 * done.
 */
#include "ui/effects/GenerateWaveRefraction.h"

#include "core/device/ScreenUtil.h"
#include "engine/draw/Material.h"
#include "engine/draw/PaintedTexture.h"
#include "engine/input/Input.h"

COMPONENT(GenerateWaveRefraction, FIELD(CRT_Round), FIELD(CRT_Wave), FIELD(IsUpdateAfterOneFrame));

void GenerateWaveRefraction::OnStart() {
    CRT_Round->Initialize();
    CRT_Wave->Initialize();
}

void GenerateWaveRefraction::OnUpdate() {
    // The flag is cleared as it is read, so one click leads to one reset.
    if (std::exchange(IsUpdateAfterOneFrame, false)) CRT_Wave->Initialize();
    CRT_Wave->Update();

    constexpr int RightButton = 1;
    const Touch* press = Input::FindTouch(RightButton);
    if (!press || press->Phase != TouchPhase::Began) return;
    IsUpdateAfterOneFrame = true;
    const Types::Size screen = ScreenUtil::GetScreenSize();
    // The position becomes a share of the screen: 480 of 1920 gives 0.25.
    const std::pair<const char*, float> place[] = {{"_PosX", press->Position.x / screen.Width},
                                                   {"_PosY", press->Position.y / screen.Height}};
    for (const auto& [name, value] : place)
        if (CRT_Round->Step()->Has(name)) CRT_Round->Step()->SetFloat(name, value);
    // The place must be set before this, since the ring is rendered with it.
    CRT_Round->Initialize();
    CRT_Round->Update();
}
