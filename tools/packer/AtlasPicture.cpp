#include "AtlasPicture.h"

#include "engine/draw/Texture2D.h"
#include "engine/values/Error.h"

#include <algorithm>
#include <numeric>

using namespace engine;

namespace {

constexpr int c_LargestSide = 4096;
// The smallest mipmap in use mixes eight neighbouring pixels into one.
constexpr int c_Gap = 8, c_Edge = c_Gap / 2;
constexpr int c_Step = 64; // the sides are multiples of this, so that all sprites stay aligned in the mipmaps

} // namespace

// Tries all widths and takes the one with the smallest area, since the whole texture is loaded even for a single
// sprite.
AtlasPicture::AtlasPicture(const List<Pixels>& pictures) {
    for (int width = c_Step; width <= c_LargestSide; width += c_Step) {
        const int height = Arrange(pictures, width);
        if (height == 0 || height > c_LargestSide) continue;
        if (m_Whole.Width == 0 || width * height < m_Whole.Width * m_Whole.Height) {
            m_Whole.Width = width;
            m_Whole.Height = height;
        }
    }
    if (m_Whole.Width == 0) ThrowError(ErrorKind::Argument, "the drawings of an atlas need too much room");
    Arrange(pictures, m_Whole.Width);
    m_Whole.Rows = List<Color32>::OfSize(static_cast<size_t>(m_Whole.Width) * m_Whole.Height);
    for (int i = 0; i < pictures.Count(); ++i) Copy(pictures[i], m_Places[i]);
}

int AtlasPicture::Arrange(const List<Pixels>& pictures, int width) {
    std::vector<int> order(pictures.Count());
    std::iota(order.begin(), order.end(), 0);
    std::stable_sort(order.begin(), order.end(), [&](int a, int b) { return pictures[a].Height > pictures[b].Height; });
    m_Places = List<Vector2Int>::OfSize(order.size());
    int x = c_Gap, y = c_Gap, rowHeight = 0;
    for (const int i : order) {
        const Pixels& picture = pictures[i];
        if (picture.Width + 2 * c_Gap > width) return 0;
        if (x + picture.Width + c_Gap > width) {
            x = c_Gap;
            y += std::exchange(rowHeight, 0) + c_Gap;
        }
        m_Places[i] = {x, y};
        x += picture.Width + c_Gap;
        rowHeight = std::max(rowHeight, picture.Height);
    }
    return (y + rowHeight + c_Gap + c_Step - 1) / c_Step * c_Step;
}

void AtlasPicture::Copy(const Pixels& picture, Vector2Int place) {
    // Repeats the outermost pixels around the picture, since a scaled sprite mixes its edge with the neighbouring
    // pixels.
    for (int y = -c_Edge; y < picture.Height + c_Edge; ++y)
        for (int x = -c_Edge; x < picture.Width + c_Edge; ++x)
            m_Whole.Rows[(place.y + y) * m_Whole.Width + place.x + x] =
                picture
                    .Rows[std::clamp(y, 0, picture.Height - 1) * picture.Width + std::clamp(x, 0, picture.Width - 1)];
}

Bytes AtlasPicture::ToPng() const {
    Texture2D texture(m_Whole.Width, m_Whole.Height);
    texture.SetPixels(m_Whole.Rows);
    return engine::ToPng(texture);
}
