/*
 * Grows boxes and transforms them, going through corners to merge and through centre and extents
 * to transform.
 */
#include "engine/values/Bounds.h"

#include "engine/values/Matrix4.h"

#include <algorithm>

namespace engine {

void Bounds::Include(Vector3 point) { Include(Bounds{point, {}}); }

void Bounds::Include(const Bounds& other) {
    const Vector3 min = Min(), max = Max(), otherMin = other.Min(), otherMax = other.Max();
    *this = Between({std::min(min.x, otherMin.x), std::min(min.y, otherMin.y), std::min(min.z, otherMin.z)},
                    {std::max(max.x, otherMax.x), std::max(max.y, otherMax.y), std::max(max.z, otherMax.z)});
}

Bounds Bounds::Placed(const Matrix4& place) const {
    const auto& m = place.m;
    // Absolute values keep negative factors from shrinking the box: with extents (1, 2, 3) and a
    // row (0, -1, 0), the reach is 2.
    const auto reach = [&](int row) {
        return std::abs(m[row][0]) * extents.x + std::abs(m[row][1]) * extents.y + std::abs(m[row][2]) * extents.z;
    };
    return {place.Point(center), {reach(0), reach(1), reach(2)}};
}

} // namespace engine
