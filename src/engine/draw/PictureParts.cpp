/*
 * Projects boxes into the image and keeps a list of rectangles that covers them. Add merges a new
 * rectangle with earlier ones while one larger rectangle costs no more than two. Afterwards no
 * pair in the list could be merged without raising the cost, though rectangles may still overlap.
 */
#include "engine/draw/PictureParts.h"

#include <algorithm>
#include <cmath>

namespace engine {

// The cost of each rectangle, expressed in pixels.
static constexpr int64_t CostOfPart = 20000;

// Two adjacent parts of 100 by 100 cost 60000, their union 40000, so they merge. With a gap of 400
// between them the union costs 80000, so they stay apart.
static int64_t Cost(const RectInt& part) { return CostOfPart + int64_t{part.width} * part.height; }

static RectInt Around(const RectInt& a, const RectInt& b) {
    const int x = std::min(a.x, b.x), y = std::min(a.y, b.y);
    return {x, y, std::max(a.Max().x, b.Max().x) - x, std::max(a.Max().y, b.Max().y) - y};
}

RectInt PictureParts::Find(const Bounds& box) const {
    constexpr float Margin = 2;
    float low[2] = {INFINITY, INFINITY}, high[2] = {-INFINITY, -INFINITY};
    const float size[2] = {static_cast<float>(m_Width), static_cast<float>(m_Height)};
    for (int corner = 0; corner < 8; ++corner) {
        // Each bit of "corner" picks the side on one axis: 5 means +x, -y, +z.
        const auto side = [&](int bit) { return corner & bit ? 1.0f : -1.0f; };
        const Vector4 at = m_View * Vector4(box.center + box.extents * Vector3(side(1), side(2), side(4)), 1);
        if (at.w <= 0.001f) return {0, 0, m_Width, m_Height}; // a box that extends behind the viewer covers everything
        for (int axis = 0; axis < 2; ++axis) {
            // Maps -1 to 1 onto the image: 0.5 in a width of 800 is pixel 600.
            const float pixel = ((axis ? at.y : at.x) / at.w * 0.5f + 0.5f) * size[axis];
            low[axis] = std::min(low[axis], pixel);
            high[axis] = std::max(high[axis], pixel);
        }
    }
    // Clamping both edges gives a box far outside the image a width or height of 0, and Add drops
    // it.
    const auto within = [&](float pixel, int axis) { return static_cast<int>(std::clamp(pixel, 0.0f, size[axis])); };
    const int x = within(low[0] - Margin, 0), y = within(low[1] - Margin, 1);
    return {x, y, within(std::ceil(high[0]) + Margin, 0) - x, within(std::ceil(high[1]) + Margin, 1) - y};
}

void PictureParts::Add(const Bounds& box) {
    RectInt part = Find(box);
    if (part.width <= 0 || part.height <= 0) return;
    // Merges rectangles as long as that reduces the cost.
    for (bool hasGrown = true; hasGrown;) {
        hasGrown = false;
        for (size_t i = 0; i < m_Parts.size() && !hasGrown; ++i) {
            const RectInt both = Around(m_Parts[i], part);
            if (Cost(both) > Cost(m_Parts[i]) + Cost(part)) continue;
            part = both;
            m_Parts.erase(m_Parts.begin() + static_cast<ptrdiff_t>(i));
            // Starts over, because the larger part may now merge with rectangles that were
            // rejected before.
            hasGrown = true;
        }
    }
    m_Parts.push_back(part);
}

} // namespace engine
