/*
 * Adds to the texture offsets in each frame, by the time passed, so the speed doesn't depend on
 * the frame rate. OnStart reads the first offsets from the shared material, and OnUpdate writes
 * the new ones to the renderer's own.
 */
#include "assets/UVAnimationSimple.h"

#include "engine/draw/Material.h"
#include "engine/draw/Renderer.h"
#include "engine/frame/Time.h"

COMPONENT(UVAnimationSimple, FIELD(speed), FIELD(mainTextureName), FIELD(speed2), FIELD(subTextureName));

void UVAnimationSimple::OnStart() {
    item = GetComponent<Renderer>();
    const Shared<Material> material = item ? item->SharedMaterial() : nullptr;
    if (!material) return;
    if (!mainTextureName.IsEmpty()) defTex1 = material->GetTextureOffset(mainTextureName);
    if (!subTextureName.IsEmpty()) defTex2 = material->GetTextureOffset(subTextureName);
}

void UVAnimationSimple::OnUpdate() {
    const Shared<Material> material = item ? item->OwnMaterial() : nullptr;
    if (!material) return;
    const auto flow = [&](const Text& texture, Vector2& offset, Vector2 by) {
        if (texture.IsEmpty()) return;
        // With a speed of 0.25 and a frame of 0.02 seconds, 0.998 grows to 1.003 and wraps to
        // 0.003. A negative speed works too, as fmod keeps the sign.
        offset = offset + by * Time::Delta();
        // A texture repeats itself, and small numbers stay exact.
        offset = {std::fmod(offset.x, 1.0f), std::fmod(offset.y, 1.0f)};
        material->SetTextureOffset(texture, offset);
    };
    flow(mainTextureName, defTex1, speed);
    flow(subTextureName, defTex2, speed2);
}
