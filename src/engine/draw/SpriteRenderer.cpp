#include "engine/draw/SpriteRenderer.h"

#include "engine/draw/Sprite.h"

namespace engine {

COMPONENT(SpriteRenderer, BASE(Renderer), FIELD_AS(m_Sprite, "Sprite"), FIELD_AS(m_Color, "Color"),
          FIELD_AS(m_Size, "Size"), FIELD_AS(m_HasSize, "HasSize"), FIELD_AS(m_Masking, "Masking"));

Vector2 SpriteRenderer::Size() const {
    if (m_HasSize) return m_Size;
    return m_Sprite ? m_Sprite->Size() : Vector2();
}

void SpriteRenderer::SetSize(Vector2 size) {
    m_Size = size;
    m_HasSize = true;
}

} // namespace engine
