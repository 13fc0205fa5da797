#include "engine/values/Bounds.h"

#include <algorithm>

namespace engine {

void Bounds::Include(Vector3 point) { Include(Bounds{point, {}}); }

void Bounds::Include(const Bounds& other) {
    const Vector3 min = Min(), max = Max(), otherMin = other.Min(), otherMax = other.Max();
    *this = Between({std::min(min.x, otherMin.x), std::min(min.y, otherMin.y), std::min(min.z, otherMin.z)},
                    {std::max(max.x, otherMax.x), std::max(max.y, otherMax.y), std::max(max.z, otherMax.z)});
}

} // namespace engine
