/*
 * Places a sprite around its pivot and picks the way its shape is added to a draw list. Size()
 * feeds Area(), which both the bounds and the drawing use, so that they agree. Draw must set the
 * masking before it calls DrawShape.
 */
#include "engine/draw/SpriteRenderer.h"

#include "engine/draw/DrawList.h"
#include "engine/draw/Sprite.h"
#include "engine/objects/Transform.h"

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

// Puts the pivot at the object's origin: a size of (2, 1) with pivot (0.5, 0.5) starts at (-1,
// -0.5). Callers must first check that there is a sprite.
Rect SpriteRenderer::Area() const {
    const Vector2 size = Size();
    return {-(m_Sprite->Pivot() * size), size};
}

Bounds SpriteRenderer::GetBounds() const {
    if (!m_Sprite) return Drawable::GetBounds();
    const Rect area = Area();
    return Bounds::Between(area.Min(), area.Max()).Placed(GetTransform()->LocalToWorld());
}

void SpriteRenderer::Draw(DrawList& list) {
    list.SetMasking(m_Masking);
    DrawShape(list);
}

void SpriteRenderer::DrawShape(DrawList& list) const {
    if (!m_Sprite) return;
    const Shared<Material> look = SharedMaterial();
    list.SetOwnValues(OwnValues().Get());
    if (m_Amount < 1) return AddFilled(list, *m_Sprite, look.Get(), Area(), m_Fill, m_Amount, m_Color);
    // Borders matter only once a size was set; otherwise the picture is drawn in one piece.
    if (m_HasSize && !(m_Sprite->Border() == Vector4()))
        AddSliced(list, *m_Sprite, look.Get(), Area(), 1 / m_Sprite->PixelsPerUnit(), m_Color);
    else AddSprite(list, *m_Sprite, look.Get(), Area(), m_Color);
}

} // namespace engine
