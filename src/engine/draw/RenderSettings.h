#pragma once

#include "engine/values/Shared.h"

#include <cstdint>
#include <string_view>

namespace engine {

class Material;

enum class ShadowQuality : int32_t { Disabled, HardOnly, All };

// What holds for everything that is drawn.
class RenderSettings {
public:
    // What cameras show behind everything else.
    static Shared<Material> Sky();

    static ShadowQuality Shadows();
    static void SetShadows(ShadowQuality quality);
    // How far from the camera there are shadows.
    static float ShadowDistance();
    static void SetShadowDistance(float distance);
};

} // namespace engine
