/*
 * Keeps one opacity byte per pixel in memory, row by row from the bottom, and reports through
 * MarkChanged which rectangle was touched.
 */
#include "engine/draw/AlphaTexture.h"

namespace engine {

AlphaTexture::AlphaTexture(int width, int height)
    : Texture(width, height), m_Opacities(static_cast<size_t>(width) * height) {}

void AlphaTexture::Write(int x, int y, int width, int height, const uint8_t* rows, int rowLength) {
    // The visible part, relative to the source: 8 columns at x = -3 in a texture 16 wide give left
    // 3 and right 8, so 5 columns land at column 0.
    const int left = std::max(0, -x), right = std::min(width, m_Width - x);
    const int bottom = std::max(0, -y), top = std::min(height, m_Height - y);
    if (left >= right || bottom >= top) return;
    for (int row = bottom; row < top; ++row)
        std::copy_n(rows + static_cast<ptrdiff_t>(row) * rowLength + left, right - left,
                    m_Opacities.data() + static_cast<size_t>(y + row) * m_Width + x + left);
    MarkChanged({x + left, y + bottom, right - left, top - bottom});
}

void AlphaTexture::Clear() {
    std::fill(m_Opacities.begin(), m_Opacities.end(), uint8_t(0));
    MarkChanged({0, 0, m_Width, m_Height});
}

List<Color32> AlphaTexture::ReadPixels() const {
    List<Color32> pixels = List<Color32>::OfSize(m_Opacities.size());
    for (int i = 0; i < pixels.Count(); ++i) pixels.Data()[i] = {255, 255, 255, m_Opacities[i]};
    return pixels;
}

void AlphaTexture::Release() {
    m_Opacities = {};
    // With no size left, a later Write finds nothing to copy.
    m_Width = m_Height = 0;
    m_OnGpu = nullptr;
}

} // namespace engine
