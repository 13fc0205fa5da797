/*
 * Draws a texture into the rectangle of its object and can fit that rectangle to the texture's
 * pixels.
 */
#include "engine/ui/RawImage.h"

#include "engine/draw/DrawList.h"
#include "engine/draw/Material.h"
#include "engine/draw/Texture.h"
#include "engine/objects/RectTransform.h"

namespace engine {

COMPONENT(RawImage, BASE(Graphic), FIELD_AS(m_Texture, "Texture"), FIELD_AS(m_Area, "Area"));

void RawImage::SetNativeSize() {
    if (!m_Texture) return;
    // An area 0.5 wide of a texture with 200 pixels gives a width of 100.
    SetFixedSize({static_cast<float>(m_Texture->Width()) * m_Area.width,
                  static_cast<float>(m_Texture->Height()) * m_Area.height});
}

void RawImage::Draw(DrawList& list) {
    list.AddRect({m_Texture.Get(), GetMaterial().Get()}, GetTransform()->AsRect()->GetRect(), m_Area, GetColor());
}

} // namespace engine
