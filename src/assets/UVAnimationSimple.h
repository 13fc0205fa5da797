#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"
#include "engine/values/Vector2.h"

namespace engine {
class Renderer;
}

// Scrolls one or two textures of its renderer's material.
class UVAnimationSimple : public Component {
public:
    void OnStart() override;
    void OnUpdate() override;

private:
    Vector2 speed{0.25f, 0.25f}; // in texture sizes per second
    Text mainTextureName = "_MainTex";
    Vector2 speed2;
    Text subTextureName = "_MaskTex"; // if empty, only the main texture is scrolled
    Ref<Renderer> item;
    Vector2 defTex1, defTex2;
    DESCRIBED(UVAnimationSimple);
};
