#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"

namespace engine {
class PaintedTexture;
}

// Paints a texture while its object is there, and anew with each touch of the screen.
class CustomRenderTextureMeetDemand : public Component {
public:
    void OnStart() override;
    void OnUpdate() override;

private:
    Shared<PaintedTexture> CRT;
    bool IsDemandInitialize = false, IsDemandUpdate = false;
    DESCRIBED(CustomRenderTextureMeetDemand);
};
