#include "engine/draw/RenderTexture.h"

namespace engine {

List<Color32> RenderTexture::ReadPixels() const {
    return List<Color32>::OfSize(static_cast<size_t>(m_Width) * m_Height);
}

} // namespace engine
