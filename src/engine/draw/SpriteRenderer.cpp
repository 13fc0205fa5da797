#include "engine/draw/SpriteRenderer.h"

#include "engine/draw/Sprite.h"

namespace engine {

Vector2 SpriteRenderer::Size() const {
    if (m_HasSize) return m_Size;
    return m_Sprite ? m_Sprite->Size() : Vector2();
}

void SpriteRenderer::SetSize(Vector2 size) {
    m_Size = size;
    m_HasSize = true;
}

} // namespace engine
