#pragma once

#include "engine/values/Vector3.h"

namespace engine {

// A rotation. Its four numbers are normalised at each use, and four zeros mean no rotation. Angles are in degrees,
// counter-clockwise when looking along the axis.
struct Quaternion {
    float x = 0;
    float y = 0;
    float z = 0;
    float w = 1;

    static const Quaternion Identity;

    // Rotates about z, then x, then y.
    static Quaternion Euler(float x, float y, float z);
    static Quaternion Euler(Vector3 degrees) { return Euler(degrees.x, degrees.y, degrees.z); }
    static Quaternion AngleAxis(float degrees, Vector3 axis);
    // Rotates the z axis to this direction, and the y axis as far towards up as possible. A zero direction means no
    // rotation.
    static Quaternion LookRotation(Vector3 forward, Vector3 up = Vector3::Up);
    // Returns the shortest rotation from one direction to the other.
    static Quaternion FromTo(Vector3 from, Vector3 to);

    // Each angle from 0 up to 360.
    Vector3 EulerAngles() const;
    Quaternion Normalized() const;
    Quaternion Inverse() const;

    // a * b rotates by b first.
    friend Quaternion operator*(const Quaternion& a, const Quaternion& b);
    friend Vector3 operator*(const Quaternion& rotation, Vector3 v);
    friend constexpr bool operator==(const Quaternion& a, const Quaternion& b) = default;
};

inline constexpr Quaternion Quaternion::Identity{0, 0, 0, 1};

// In degrees, 0 to 180.
float Angle(const Quaternion& a, const Quaternion& b);
// True if both are the same rotation, apart from rounding errors; == compares the numbers.
bool Same(const Quaternion& a, const Quaternion& b);
// Interpolates along the shorter way at constant speed. t is limited to 0 to 1.
Quaternion Slerp(const Quaternion& a, const Quaternion& b, float t);
// Interpolates linearly along the shorter way, which is faster. t is limited to 0 to 1.
Quaternion Lerp(const Quaternion& a, const Quaternion& b, float t);
// Rotates from a towards b, but by no more than this angle.
Quaternion RotateTowards(const Quaternion& a, const Quaternion& b, float degrees);

} // namespace engine
