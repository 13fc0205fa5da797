#pragma once

#include "engine/values/Bounds.h"
#include "engine/values/Matrix4.h"
#include "engine/values/RectInt.h"

#include <vector>

namespace engine {

// Collects bounding boxes of the scene, and covers them with a few rectangles of the image, in pixels.
class PictureParts {
public:
    PictureParts(const Matrix4& view, int width, int height) : m_View(view), m_Width(width), m_Height(height) {}

    void Add(const Bounds& box);
    const std::vector<RectInt>& Parts() const { return m_Parts; }

private:
    RectInt Find(const Bounds& box) const;

    Matrix4 m_View;
    int m_Width, m_Height;
    std::vector<RectInt> m_Parts;
};

} // namespace engine
