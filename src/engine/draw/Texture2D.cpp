#include "engine/draw/Texture2D.h"

namespace engine {

Texture2D::Texture2D(int width, int height)
    : Texture(width, height), m_Pixels(List<Color32>::OfSize(static_cast<size_t>(width) * height)) {}

Shared<Texture2D> Texture2D::OfScreen(int, int, int width, int height) { return New<Texture2D>(width, height); }

void Texture2D::SetPixels(List<Color32> pixels) {
    if (pixels.Count() != m_Pixels.Count())
        ThrowError(ErrorKind::Argument,
                   std::to_string(pixels.Count()) + " pixels for a picture of " + std::to_string(m_Pixels.Count()));
    m_Pixels = std::move(pixels);
    MarkChanged({0, 0, m_Width, m_Height});
}

void Texture2D::Release() {
    m_Pixels = List<Color32>::Empty();
    m_Width = m_Height = 0;
    m_OnGpu = nullptr;
}

} // namespace engine
