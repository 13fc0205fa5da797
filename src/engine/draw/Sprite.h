#pragma once

#include "engine/draw/Texture.h"
#include "engine/values/Rect.h"
#include "engine/values/Vector4.h"

namespace engine {

// A part of a texture that images and sprite renderers show.
class Sprite : public Asset {
public:
    // Shows nothing until it is read from content or takes over another one.
    Sprite() = default;
    explicit Sprite(Shared<Texture> texture);
    Sprite(Shared<Texture> texture, Rect area, Vector2 pivot = {0.5f, 0.5f}, float pixelsPerUnit = 100)
        : m_Texture(std::move(texture)), m_Area(area), m_Pivot(pivot), m_PixelsPerUnit(pixelsPerUnit) {}

    const Shared<Texture>& GetTexture() const { return m_Texture; }
    // In pixels from the texture's lower left corner.
    const Rect& Area() const { return m_Area; }
    // The area as a part of a texture that is 1 wide and high.
    Rect TexturePart() const;
    // From 0 to 1 within the area.
    Vector2 Pivot() const { return m_Pivot; }
    float PixelsPerUnit() const { return m_PixelsPerUnit; }
    // Its size in a scene.
    Vector2 Size() const { return m_Area.Size() / m_PixelsPerUnit; }

    // The widths that keep their size when it is drawn sliced: left, lower, right, upper.
    Vector4 Border() const { return m_Border; }
    void SetBorder(Vector4 border) { m_Border = border; }

    // Shows what the other one shows.
    void TakeOver(const Sprite& other);
    void AfterRead();

private:
    Shared<Texture> m_Texture;
    Rect m_Area;
    Vector2 m_Pivot{0.5f, 0.5f};
    float m_PixelsPerUnit = 100;
    Vector4 m_Border;
    // In place of a texture content may name an atlas and the sprite's name in it.
    Text m_Atlas, m_InAtlas;
    std::shared_ptr<void> m_Request;

    DESCRIBED(Sprite);
};

} // namespace engine
