/*
 * Draws a sprite or, without one, a plain rectangle, and tells layouts how much room it would
 * like. Both Draw and Measure choose by the image type and by whether the sprite has borders. Only
 * the drawn area is adapted to the sprite's proportions, while the object's rectangle stays as it
 * is.
 */
#include "engine/ui/Image.h"

#include "engine/draw/DrawList.h"
#include "engine/draw/Material.h"
#include "engine/draw/Sprite.h"
#include "engine/objects/RectTransform.h"
#include "engine/ui/Layout.h"
#include "engine/values/Numbers.h"

namespace engine {

COMPONENT(Image, BASE(Graphic), FIELD_AS(m_Sprite, "Sprite"), FIELD_AS(m_Type, "Type"), FIELD_AS(m_Fill, "Fill"),
          FIELD_AS(m_FillAmount, "FillAmount"), FIELD_AS(m_KeepsAspect, "KeepsAspect"));

namespace {

// The largest area of this shape within another one.
Rect FitInto(const Rect& area, Vector2 shape) {
    // The tighter side decides: a shape of 50 x 50 in an area of 200 x 100 is scaled by min(4, 2)
    // = 2 and fills 100 x 100 in the middle.
    const float scale = std::min(area.width / shape.x, area.height / shape.y);
    return {area.Center() - shape * scale / 2, shape * scale};
}

} // namespace

void Image::SetSprite(Shared<Sprite> sprite) {
    // Setting the same sprite again doesn't cause a new layout.
    if (sprite == m_Sprite) return;
    m_Sprite = std::move(sprite);
    MeasureChanged();
}

void Image::SetFillAmount(float amount) { m_FillAmount = Clamp01(amount); }

void Image::SetNativeSize() {
    if (m_Sprite) SetFixedSize(m_Sprite->Area().Size());
}

LayoutSize Image::Measure(Axis axis) const {
    if (!m_Sprite) return {};
    const Vector4 border = m_Sprite->Border();
    // What can grow without harm asks only for its borders.
    const bool isSliced = m_Type == ImageType::Sliced && border != Vector4();
    return {
        0, Layout::Along(axis, isSliced ? Vector2(border.x + border.z, border.y + border.w) : m_Sprite->Area().Size())};
}

void Image::Draw(DrawList& list) {
    const Material* look = GetMaterial().Get();
    Rect area = GetTransform()->AsRect()->GetRect();
    if (!m_Sprite) return list.AddRect({nullptr, look}, area, {0, 0, 1, 1}, GetColor());
    if (m_KeepsAspect) area = FitInto(area, m_Sprite->Area().Size());
    // A sliced image whose sprite has no borders ends in the last branch, since there is nothing
    // to keep at a fixed size.
    if (m_Type == ImageType::Filled) AddFilled(list, *m_Sprite, look, area, m_Fill, m_FillAmount, GetColor());
    else if (m_Type == ImageType::Sliced && m_Sprite->Border() != Vector4())
        AddSliced(list, *m_Sprite, look, area, 1, GetColor());
    else AddSprite(list, *m_Sprite, look, area, GetColor());
}

} // namespace engine
