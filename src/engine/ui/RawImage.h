#pragma once

#include "engine/ui/Graphic.h"
#include "engine/values/Rect.h"

namespace engine {

class Texture;

// Shows a texture, or a part of it.
class RawImage : public Graphic {
public:
    const Shared<Texture>& GetTexture() const { return m_Texture; }
    void SetTexture(Shared<Texture> texture) { m_Texture = std::move(texture); }
    // The visible part, where the whole texture is 1 wide and high.
    void SetArea(Rect area) { m_Area = area; }
    // Gives the rectangle the size of the visible part, with one unit per pixel.
    void SetNativeSize();

    void Draw(DrawList& list) override;
    bool IsPlainRect() const override { return !m_Texture; }

private:
    Shared<Texture> m_Texture;
    Rect m_Area{0, 0, 1, 1};

    DESCRIBED(RawImage);
};

} // namespace engine
