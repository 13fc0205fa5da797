#pragma once

#include "engine/values/Quaternion.h"
#include "engine/values/Vector4.h"

namespace engine {

// m[row][column]; the last column holds the translation.
struct Matrix4 {
    float m[4][4] = {{1, 0, 0, 0}, {0, 1, 0, 0}, {0, 0, 1, 0}, {0, 0, 0, 1}};

    static const Matrix4 Identity;
    // A matrix that scales, then rotates, then translates.
    static Matrix4 Placement(Vector3 position, const Quaternion& rotation, Vector3 scale);

    Vector3 Point(Vector3 point) const;         // with translation, for matrices without perspective
    Vector3 Direction(Vector3 direction) const; // without translation
    // All zero if the matrix has no inverse.
    Matrix4 Inverse() const;

    friend Matrix4 operator*(const Matrix4& a, const Matrix4& b);
    friend Vector4 operator*(const Matrix4& a, const Vector4& v);
    friend bool operator==(const Matrix4& a, const Matrix4& b) = default;
};

inline constexpr Matrix4 Matrix4::Identity{};

} // namespace engine
