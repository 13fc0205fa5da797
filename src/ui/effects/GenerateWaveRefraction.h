#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"

namespace engine {
class PaintedTexture;
}

// Ripples on a surface: the right mouse button drops a ring onto it, and the waves spread.
class GenerateWaveRefraction : public Component {
public:
    void OnStart() override;
    void OnUpdate() override;

private:
    Shared<PaintedTexture> CRT_Round, CRT_Wave;
    bool IsUpdateAfterOneFrame = false; // the waves take up a new ring in the frame after it
    DESCRIBED(GenerateWaveRefraction);
};
