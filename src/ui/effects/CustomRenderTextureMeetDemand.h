#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"

namespace engine {
class PaintedTexture;
}

// Renders a texture when its object starts, and resets it whenever the screen is touched.
class CustomRenderTextureMeetDemand : public Component {
public:
    void OnStart() override;
    void OnUpdate() override;

private:
    Shared<PaintedTexture> CRT;
    bool IsDemandInitialize = false, IsDemandUpdate = false;
    DESCRIBED(CustomRenderTextureMeetDemand);
};
