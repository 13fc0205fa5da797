/*
 * Keeps the size and the changed area of a picture, and copies parts of it. MarkChanged gathers
 * changes until TakeChanges fetches and resets them. Copy reads all pixels and transfers the
 * overlapping rows to a new texture.
 */
#include "engine/draw/Texture.h"

#include "engine/draw/Texture2D.h"

namespace engine {

namespace {
constexpr int LargestSide = 16384;
}

Texture::Texture(int width, int height) : m_Width(width), m_Height(height) {
    if (width < 1 || height < 1 || width > LargestSide || height > LargestSide)
        ThrowError(ErrorKind::Argument,
                   "a picture of " + std::to_string(width) + " by " + std::to_string(height) + " pixels");
}

void Texture::MarkChanged(const RectInt& area) {
    // A width of 0 means that nothing is marked. Otherwise one rectangle encloses both areas: {0,
    // 0, 2, 2} and {4, 4, 1, 1} give {0, 0, 5, 5}.
    if (m_Changed.width == 0) {
        m_Changed = area;
        return;
    }
    const int left = std::min(m_Changed.x, area.x), bottom = std::min(m_Changed.y, area.y);
    m_Changed = {left, bottom, std::max(m_Changed.Max().x, area.Max().x) - left,
                 std::max(m_Changed.Max().y, area.Max().y) - bottom};
}

Shared<Texture2D> Texture::Copy() const { return Copy(0, 0, m_Width, m_Height); }

Shared<Texture2D> Texture::Copy(int x, int y, int width, int height) const {
    const Shared<Texture2D> copy = New<Texture2D>(width, height);
    const List<Color32> from = ReadPixels();
    List<Color32> to = List<Color32>::OfSize(static_cast<size_t>(width) * height);
    // The columns of the copy that lie inside the texture: x = -2 and a width of 5, on a texture
    // 10 wide, give 2 up to 5, read from column 0.
    const int left = std::max(0, -x), right = std::min(width, m_Width - x);
    for (int row = std::max(0, -y); row < std::min(height, m_Height - y) && left < right; ++row)
        std::copy_n(from.Data() + static_cast<size_t>(y + row) * m_Width + x + left, right - left,
                    to.Data() + static_cast<size_t>(row) * width + left);
    copy->SetPixels(std::move(to));
    return copy;
}

} // namespace engine
