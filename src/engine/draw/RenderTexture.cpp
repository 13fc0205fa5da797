#include "engine/draw/RenderTexture.h"

#include "engine/draw/Gpu.h"

namespace engine {

List<Color32> RenderTexture::ReadPixels() const { return Gpu::Get().ReadPixels(this, {0, 0, m_Width, m_Height}); }

} // namespace engine
