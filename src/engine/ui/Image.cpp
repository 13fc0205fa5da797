#include "engine/ui/Image.h"

#include "engine/draw/Sprite.h"
#include "engine/values/Numbers.h"

namespace engine {

void Image::SetFillAmount(float amount) { m_FillAmount = Clamp01(amount); }

void Image::SetNativeSize() {
    if (m_Sprite) SetFixedSize(m_Sprite->Area().Size());
}

} // namespace engine
