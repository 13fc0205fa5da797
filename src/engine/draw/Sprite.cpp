/*
 * Describes which part of a texture to show, and fills in what the content leaves out: a missing
 * area becomes the whole texture, and a missing texture is requested from an atlas. Until that
 * arrives, the sprite has no texture.
 */
#include "engine/draw/Sprite.h"

#include "engine/assets/DataAsset.h"
#include "engine/draw/SpriteAtlas.h"
#include "engine/draw/Texture2D.h"

namespace engine {

DESCRIBE(Sprite, FIELD_AS(m_Texture, "Texture"), FIELD_AS(m_Area, "Area"), FIELD_AS(m_Pivot, "Pivot"),
         FIELD_AS(m_PixelsPerUnit, "PixelsPerUnit"), FIELD_AS(m_Border, "Border"), FIELD_AS(m_Atlas, "Atlas"),
         FIELD_AS(m_InAtlas, "InAtlas"));

namespace {

// A sprite without a file is white.
struct SpriteReader : DataReader<Sprite> {
    bool HasFile = false;

    void Decode(Bytes content) override {
        HasFile = true;
        DataReader::Decode(std::move(content));
    }
    Shared<Asset> Finish(const AssetLinks& links) override {
        return HasFile ? DataReader::Finish(links) : New<Sprite>(Texture2D::White());
    }
};
const AssetFormat<SpriteReader> s_Sprites("Sprite", ".sprite");

} // namespace

// The area reads the member, not the parameter, which has been moved from by then. This relies on
// m_Texture being declared first.
Sprite::Sprite(Shared<Texture> texture)
    : m_Texture(std::move(texture)),
      m_Area(0, 0, static_cast<float>(m_Texture->Width()), static_cast<float>(m_Texture->Height())) {}

void Sprite::AfterRead() {
    if (m_Texture && m_Area == Rect())
        m_Area = Rect({}, {static_cast<float>(m_Texture->Width()), static_cast<float>(m_Texture->Height())});
    // The atlas code holds the request only weakly, so it ends together with this sprite.
    if (!m_Texture && !m_Atlas.IsEmpty()) m_Request = SpriteAtlas::Fill(*this, m_Atlas, m_InAtlas);
}

void Sprite::TakeOver(const Sprite& other) {
    m_Texture = other.m_Texture;
    m_Area = other.m_Area;
    m_Pivot = other.m_Pivot;
    m_PixelsPerUnit = other.m_PixelsPerUnit;
    m_Border = other.m_Border;
    m_Request = nullptr;
}

Rect Sprite::TexturePart() const {
    if (!m_Texture) return {};
    const Vector2 size(static_cast<float>(m_Texture->Width()), static_cast<float>(m_Texture->Height()));
    // In a texture 256 wide, an area from 128 with a width of 64 starts at 0.5 and is 0.25 wide.
    return {m_Area.Min() / size, m_Area.Size() / size};
}

} // namespace engine
