#include "engine/draw/Sprite.h"

namespace engine {

Sprite::Sprite(Shared<Texture> texture)
    : m_Texture(std::move(texture)),
      m_Area(0, 0, static_cast<float>(m_Texture->Width()), static_cast<float>(m_Texture->Height())) {}

Rect Sprite::TexturePart() const {
    const Vector2 size(static_cast<float>(m_Texture->Width()), static_cast<float>(m_Texture->Height()));
    return {m_Area.Min() / size, m_Area.Size() / size};
}

} // namespace engine
