#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"

namespace engine {
class PaintedTexture;
}

// Renders ripples on a surface. A click with the right mouse button drops a ring, whose waves spread.
class GenerateWaveRefraction : public Component {
public:
    void OnStart() override;
    void OnUpdate() override;

private:
    Shared<PaintedTexture> CRT_Round, CRT_Wave;
    bool IsUpdateAfterOneFrame = false; // the waves take up a new ring one frame later
    DESCRIBED(GenerateWaveRefraction);
};
