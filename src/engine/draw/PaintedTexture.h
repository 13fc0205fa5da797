#pragma once

#include "engine/draw/RenderTexture.h"

namespace engine {

class Material;

// A texture that materials paint when they are asked to, such as a surface with ripples.
class PaintedTexture : public RenderTexture {
public:
    // The first picture, and the step from each picture to the next, which the step's main texture shows.
    PaintedTexture(int width, int height, Shared<Material> first, Shared<Material> step);

    const Shared<Material>& Step() const { return m_Step; }

    void Initialize();
    void Update();

private:
    Shared<Material> m_First;
    Shared<Material> m_Step;
};

} // namespace engine
