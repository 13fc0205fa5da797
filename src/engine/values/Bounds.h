#pragma once

#include "engine/values/Vector3.h"

namespace engine {

struct Matrix4;

// A box along the axes, by its centre and half its size.
struct Bounds {
    Vector3 center;
    Vector3 extents;

    static constexpr Bounds OfSize(Vector3 center, Vector3 size) { return {center, size / 2}; }
    static constexpr Bounds Between(Vector3 min, Vector3 max) { return {(min + max) / 2, (max - min) / 2}; }

    constexpr Vector3 Min() const { return center - extents; }
    constexpr Vector3 Max() const { return center + extents; }
    constexpr Vector3 Size() const { return extents * 2; }

    constexpr bool Contains(Vector3 p) const {
        const Vector3 min = Min(), max = Max();
        return p.x >= min.x && p.y >= min.y && p.z >= min.z && p.x <= max.x && p.y <= max.y && p.z <= max.z;
    }
    constexpr bool Overlaps(const Bounds& b) const {
        const Vector3 min = Min(), max = Max(), otherMin = b.Min(), otherMax = b.Max();
        return min.x <= otherMax.x && max.x >= otherMin.x && min.y <= otherMax.y && max.y >= otherMin.y &&
               min.z <= otherMax.z && max.z >= otherMin.z;
    }
    // Grows the box until it contains the point, or the other box.
    void Include(Vector3 point);
    void Include(const Bounds& other);
    // Returns the bounds of this box after the transformation.
    Bounds Placed(const Matrix4& place) const;

    friend constexpr bool operator==(const Bounds& a, const Bounds& b) = default;
};

} // namespace engine
