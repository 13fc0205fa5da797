#include "AtlasPicture.h"

#include "engine/draw/Texture2D.h"
#include "engine/values/Error.h"

#include <algorithm>
#include <numeric>

using namespace engine;

namespace {

constexpr int c_LargestSide = 4096;
// Its smaller copies mix up to eight neighbours to one pixel.
constexpr int c_Gap = 8, c_Edge = c_Gap / 2;

} // namespace

AtlasPicture::AtlasPicture(const List<Pixels>& pictures) {
    m_Whole.Width = m_Whole.Height = 64;
    while (!Arrange(pictures)) {
        int& shorter = m_Whole.Width <= m_Whole.Height ? m_Whole.Width : m_Whole.Height;
        shorter *= 2;
        if (shorter > c_LargestSide) ThrowError(ErrorKind::Argument, "the drawings of an atlas need too much room");
    }
    m_Whole.Rows = List<Color32>::OfSize(static_cast<size_t>(m_Whole.Width) * m_Whole.Height);
    for (int i = 0; i < pictures.Count(); ++i) Copy(pictures[i], m_Places[i]);
}

bool AtlasPicture::Arrange(const List<Pixels>& pictures) {
    std::vector<int> order(pictures.Count());
    std::iota(order.begin(), order.end(), 0);
    std::stable_sort(order.begin(), order.end(), [&](int a, int b) { return pictures[a].Height > pictures[b].Height; });
    m_Places = List<Vector2Int>::OfSize(order.size());
    int x = c_Gap, y = c_Gap, rowHeight = 0;
    for (const int i : order) {
        const Pixels& picture = pictures[i];
        if (x + picture.Width + c_Gap > m_Whole.Width) {
            x = c_Gap;
            y += std::exchange(rowHeight, 0) + c_Gap;
        }
        if (x + picture.Width + c_Gap > m_Whole.Width || y + picture.Height + c_Gap > m_Whole.Height) return false;
        m_Places[i] = {x, y};
        x += picture.Width + c_Gap;
        rowHeight = std::max(rowHeight, picture.Height);
    }
    return true;
}

void AtlasPicture::Copy(const Pixels& picture, Vector2Int place) {
    // The outermost pixels once more around it: a scaled sprite mixes its edge with what lies beside it.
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
