#pragma once

#include "engine/values/Vector3.h"

namespace engine {

// A rotation. Any four numbers will do: each use brings them to length 1, and four zeros turn nothing.
// Angles are in degrees and clockwise for a viewer who looks along the axis.
struct Quaternion {
    float x = 0;
    float y = 0;
    float z = 0;
    float w = 1;

    static const Quaternion Identity;

    // Turns about z, then x, then y.
    static Quaternion Euler(float x, float y, float z);
    static Quaternion Euler(Vector3 degrees) { return Euler(degrees.x, degrees.y, degrees.z); }
    static Quaternion AngleAxis(float degrees, Vector3 axis);
    // Turns z to the direction and y as far towards up as that allows. A direction of zero turns nothing.
    static Quaternion LookRotation(Vector3 forward, Vector3 up = Vector3::Up);
    // The shortest turn from one direction to the other.
    static Quaternion FromTo(Vector3 from, Vector3 to);

    // Each angle from 0 up to 360.
    Vector3 EulerAngles() const;
    Quaternion Normalized() const;
    Quaternion Inverse() const;

    // a * b turns by b first.
    friend Quaternion operator*(const Quaternion& a, const Quaternion& b);
    friend Vector3 operator*(const Quaternion& rotation, Vector3 v);
    friend constexpr bool operator==(const Quaternion& a, const Quaternion& b) = default;
};

inline constexpr Quaternion Quaternion::Identity{0, 0, 0, 1};

// In degrees, 0 to 180.
float Angle(const Quaternion& a, const Quaternion& b);
// The same rotation but for rounding errors; == compares the numbers.
bool Same(const Quaternion& a, const Quaternion& b);
// The short way at an even speed; t is held between 0 and 1.
Quaternion Slerp(const Quaternion& a, const Quaternion& b, float t);
// The short way along a straight line, which costs less; t is held between 0 and 1.
Quaternion Lerp(const Quaternion& a, const Quaternion& b, float t);
// From a towards b, by no more than this angle.
Quaternion RotateTowards(const Quaternion& a, const Quaternion& b, float degrees);

} // namespace engine
