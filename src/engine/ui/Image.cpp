#include "engine/ui/Image.h"

#include "engine/draw/Sprite.h"
#include "engine/values/Numbers.h"

namespace engine {

COMPONENT(Image, BASE(Graphic), FIELD_AS(m_Sprite, "Sprite"), FIELD_AS(m_FillAmount, "FillAmount"));

void Image::SetFillAmount(float amount) { m_FillAmount = Clamp01(amount); }

void Image::SetNativeSize() {
    if (m_Sprite) SetFixedSize(m_Sprite->Area().Size());
}

} // namespace engine
