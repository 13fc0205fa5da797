#pragma once

#include "engine/draw/Texture.h"
#include "engine/values/Rect.h"
#include "engine/values/Vector4.h"

namespace engine {

// A part of a texture, shown by images and sprite renderers.
class Sprite : public Asset {
public:
    // Empty until it is loaded or copies another one.
    Sprite() = default;
    explicit Sprite(Shared<Texture> texture);
    Sprite(Shared<Texture> texture, Rect area, Vector2 pivot = {0.5f, 0.5f}, float pixelsPerUnit = 100)
        : m_Texture(std::move(texture)), m_Area(area), m_Pivot(pivot), m_PixelsPerUnit(pixelsPerUnit) {}

    const Shared<Texture>& GetTexture() const { return m_Texture; }
    // In pixels, from the texture's lower left corner.
    const Rect& Area() const { return m_Area; }
    // The area relative to a texture that is 1 wide and high.
    Rect TexturePart() const;
    // From 0 to 1 within the area.
    Vector2 Pivot() const { return m_Pivot; }
    float PixelsPerUnit() const { return m_PixelsPerUnit; }
    // The size in the scene.
    Vector2 Size() const { return m_Area.Size() / m_PixelsPerUnit; }

    // The widths in pixels of the borders that keep their size when the sprite is sliced: left, bottom, right, top.
    Vector4 Border() const { return m_Border; }
    void SetBorder(Vector4 border) { m_Border = border; }

    // Copies the content of the other sprite.
    void TakeOver(const Sprite& other);
    void AfterRead();

private:
    Shared<Texture> m_Texture;
    Rect m_Area;
    Vector2 m_Pivot{0.5f, 0.5f};
    float m_PixelsPerUnit = 100;
    Vector4 m_Border;
    // Content may name an atlas and a sprite in it, in place of a texture.
    Text m_Atlas, m_InAtlas;
    std::shared_ptr<void> m_Request;

    DESCRIBED(Sprite);
};

} // namespace engine
