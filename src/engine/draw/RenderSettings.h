#pragma once

#include "engine/values/Shared.h"

#include <cstdint>
#include <string_view>

namespace engine {

class Material;

enum class ShadowQuality : int32_t { Disabled, HardOnly, All };

// Global settings for rendering. Those of shadows have no effect, since no shadows are drawn.
class RenderSettings {
public:
    // The material of the sky.
    static Shared<Material> Sky();

    static ShadowQuality Shadows();
    static void SetShadows(ShadowQuality quality);
    // The distance from the camera up to which shadows are visible.
    static float ShadowDistance();
    static void SetShadowDistance(float distance);
};

} // namespace engine
