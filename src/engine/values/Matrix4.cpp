/*
 * Builds, applies, inverts and multiplies 4 x 4 matrices that act on column vectors, so in a
 * product the right factor acts first. Placement puts the transformed axes into the columns, and
 * Point and Direction read only the upper three rows. Only the Vector4 product uses the bottom
 * row, and it leaves the division by w to the caller.
 */
#include "engine/values/Matrix4.h"

#include <cstring>

namespace engine {

Matrix4 Matrix4::Placement(Vector3 position, const Quaternion& rotation, Vector3 scale) {
    // Each axis is rotated and then stretched by its own scale, so the scale acts along the
    // object's axes, not the world's.
    const Vector3 x = rotation * Vector3::Right * scale.x, y = rotation * Vector3::Up * scale.y,
                  z = rotation * Vector3::Forward * scale.z;
    return {{{x.x, y.x, z.x, position.x}, {x.y, y.y, z.y, position.y}, {x.z, y.z, z.z, position.z}, {0, 0, 0, 1}}};
}

Vector3 Matrix4::Point(Vector3 p) const { return Direction(p) + Vector3(m[0][3], m[1][3], m[2][3]); }

Vector3 Matrix4::Direction(Vector3 d) const {
    return {m[0][0] * d.x + m[0][1] * d.y + m[0][2] * d.z, m[1][0] * d.x + m[1][1] * d.y + m[1][2] * d.z,
            m[2][0] * d.x + m[2][1] * d.y + m[2][2] * d.z};
}

Matrix4 Matrix4::Inverse() const {
    // Determinants of the 2 x 2 blocks in the upper two and in the lower two rows, by columns.
    const auto square = [&](int row, int left, int right) {
        // Computed in double, because the differences of products would lose much of a float's
        // precision.
        return double(m[row][left]) * m[row + 1][right] - double(m[row][right]) * m[row + 1][left];
    };
    const double a[6] = {square(0, 0, 1), square(0, 0, 2), square(0, 0, 3),
                         square(0, 1, 2), square(0, 1, 3), square(0, 2, 3)};
    const double b[6] = {square(2, 0, 1), square(2, 0, 2), square(2, 0, 3),
                         square(2, 1, 2), square(2, 1, 3), square(2, 2, 3)};
    // Laplace expansion by row pairs: each block of the upper rows is multiplied by the block of
    // the lower rows that uses the other two columns, as a[0] (columns 0, 1) with b[5] (columns 2,
    // 3).
    const double determinant = a[0] * b[5] - a[1] * b[4] + a[2] * b[3] + a[3] * b[2] - a[4] * b[1] + a[5] * b[0];
    // The explicit zero replaces the identity that a Matrix4 otherwise starts with.
    Matrix4 inverse{{{0}}};
    if (determinant == 0) return inverse;

    // Each column of the result is computed from three rows.
    const int other[4] = {1, 0, 3, 2};
    for (int row = 0; row < 4; ++row) {
        // Column 0 leaves out source row 0, so it needs row 1 and the blocks b of rows 2 and 3;
        // column 2 needs row 3 and the blocks a.
        const float* r = m[other[row]];
        const double* s = row < 2 ? b : a;
        const double sign = (row % 2 ? -1 : 1) / determinant;
        inverse.m[0][row] = static_cast<float>(sign * (r[1] * s[5] - r[2] * s[4] + r[3] * s[3]));
        inverse.m[1][row] = static_cast<float>(-sign * (r[0] * s[5] - r[2] * s[2] + r[3] * s[1]));
        inverse.m[2][row] = static_cast<float>(sign * (r[0] * s[4] - r[1] * s[2] + r[3] * s[0]));
        inverse.m[3][row] = static_cast<float>(-sign * (r[0] * s[3] - r[1] * s[1] + r[2] * s[0]));
    }
    return inverse;
}

Matrix4 operator*(const Matrix4& a, const Matrix4& b) {
    // Multiplies whole rows at once, because all moving objects need this in every frame.
    using Row = float __attribute__((vector_size(16)));
    // Copied by memcpy, since a Matrix4 is aligned only for float and a Row needs 16 bytes.
    Row from[4], to[4];
    std::memcpy(from, b.m, sizeof from);
    for (int row = 0; row < 4; ++row)
        to[row] = a.m[row][0] * from[0] + a.m[row][1] * from[1] + a.m[row][2] * from[2] + a.m[row][3] * from[3];
    Matrix4 product;
    std::memcpy(product.m, to, sizeof to);
    return product;
}

Vector4 operator*(const Matrix4& a, const Vector4& v) {
    const auto row = [&](int i) { return a.m[i][0] * v.x + a.m[i][1] * v.y + a.m[i][2] * v.z + a.m[i][3] * v.w; };
    return {row(0), row(1), row(2), row(3)};
}

} // namespace engine
