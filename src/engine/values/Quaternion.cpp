/*
 * Composes, converts and interpolates rotations stored as four numbers. A quaternion and its
 * negative are the same rotation, so the comparisons and interpolations ignore or flip the sign.
 * Inputs need not have unit length: the functions normalise them or divide by the squared length,
 * and four zeros act as the identity. Slerp, Lerp and RotateTowards all end in Blend, which
 * normalises the weighted sum.
 */
#include "engine/values/Quaternion.h"

#include <algorithm>
#include <numbers>

namespace engine {

namespace {

constexpr float ToRadians = std::numbers::pi_v<float> / 180;
constexpr float ToDegrees = 180 / std::numbers::pi_v<float>;

float Dot(const Quaternion& a, const Quaternion& b) { return a.x * b.x + a.y * b.y + a.z * b.z + a.w * b.w; }

Quaternion Blend(const Quaternion& a, float partOfA, const Quaternion& b, float partOfB) {
    return Quaternion{a.x * partOfA + b.x * partOfB, a.y * partOfA + b.y * partOfB, a.z * partOfA + b.z * partOfB,
                      a.w * partOfA + b.w * partOfB}
        .Normalized();
}

// Expects an angle between -180 and 180, so one turn is enough: -90 gives 270. A tiny negative
// angle rounds to 360 when the turn is added, and the second line makes that 0.
float FullCircle(float degrees) {
    const float positive = degrees < 0 ? degrees + 360 : degrees;
    return positive < 360 ? positive : 0;
}

} // namespace

Quaternion Quaternion::Euler(float x, float y, float z) {
    return AngleAxis(y, Vector3::Up) * AngleAxis(x, Vector3::Right) * AngleAxis(z, Vector3::Forward);
}

Quaternion Quaternion::AngleAxis(float degrees, Vector3 axis) {
    const float half = degrees * ToRadians / 2;
    // A quaternion holds the sine and cosine of half the angle; 0 degrees makes this part zero and
    // gives Identity.
    const Vector3 part = axis.Normalized() * std::sin(half);
    return part == Vector3::Zero ? Identity : Quaternion{part.x, part.y, part.z, std::cos(half)};
}

Quaternion Quaternion::LookRotation(Vector3 forward, Vector3 up) {
    const Vector3 z = forward.Normalized();
    const Vector3 x = Cross(up.Normalized(), z).Normalized();
    // If up is parallel to forward, there is no sideways axis, so the shortest turn is used. For a
    // zero direction, FromTo returns Identity.
    if (z == Vector3::Zero || x == Vector3::Zero) return FromTo(Vector3::Forward, z);
    const Vector3 y = Cross(z, x);

    // The axes are the columns of the rotation matrix. The largest component is the divisor, for precision.
    const float w = 1 + x.x + y.y + z.z, onX = 1 + x.x - y.y - z.z, onY = 1 - x.x + y.y - z.z,
                onZ = 1 - x.x - y.y + z.z;
    // The four values are four times the squares of w, x, y and z and add up to 4, so the largest
    // is at least 1.
    const float largest = std::max({w, onX, onY, onZ});
    Quaternion q;
    if (largest == w) q = {y.z - z.y, z.x - x.z, x.y - y.x, w};
    else if (largest == onX) q = {onX, x.y + y.x, z.x + x.z, y.z - z.y};
    else if (largest == onY) q = {x.y + y.x, onY, y.z + z.y, z.x - x.z};
    else q = {z.x + x.z, y.z + z.y, onZ, x.y - y.x};
    // All four numbers carry the same factor, which this removes: without a rotation, q is {0, 0,
    // 0, 4} and becomes {0, 0, 0, 1}.
    return q.Normalized();
}

Quaternion Quaternion::FromTo(Vector3 from, Vector3 to) {
    const Vector3 a = from.Normalized(), b = to.Normalized();
    if (a == Vector3::Zero || b == Vector3::Zero) return Identity;
    // The cross product has the length sin and w is 1 + cos, which are in the ratio of the sine
    // and cosine of the half angle. Normalising thus gives the rotation without trigonometry.
    const float w = 1 + engine::Dot(a, b);
    if (w < 1e-6f) {
        // For opposite directions, any perpendicular axis will do for the half turn.
        const Vector3 axis = Cross(std::abs(a.y) < 0.9f ? Vector3::Up : Vector3::Right, a);
        return AngleAxis(180, axis);
    }
    const Vector3 axis = Cross(a, b);
    return Quaternion{axis.x, axis.y, axis.z, w}.Normalized();
}

Vector3 Quaternion::EulerAngles() const {
    const Vector3 right = *this * Vector3::Right, up = *this * Vector3::Up, forward = *this * Vector3::Forward;
    // This is the absolute cosine of x, so x comes out between -90 and 90 before the wrap.
    // Euler(100, 0, 0) therefore reads back as about (80, 180, 180), the same rotation.
    const float level = std::hypot(right.y, up.y);
    const float x = std::atan2(-forward.y, level);
    float y, z = 0;
    if (level > 1e-4f) {
        y = std::atan2(forward.x, forward.z);
        z = std::atan2(right.y, up.y);
    } else {
        // Looking straight up or down, y and z rotate about the same axis, so y gets the whole angle.
        y = std::atan2(-right.z, right.x);
    }
    return {FullCircle(x * ToDegrees), FullCircle(y * ToDegrees), FullCircle(z * ToDegrees)};
}

Quaternion Quaternion::Normalized() const {
    const float length = std::sqrt(Dot(*this, *this));
    // A length of 0 or NaN fails the test and gives Identity.
    return length > 0 ? Quaternion{x / length, y / length, z / length, w / length} : Identity;
}

Quaternion Quaternion::Inverse() const {
    const Quaternion unit = Normalized();
    // Negating the axis inverts only a unit quaternion, hence the normalising above.
    return {-unit.x, -unit.y, -unit.z, unit.w};
}

Quaternion operator*(const Quaternion& a, const Quaternion& b) {
    constexpr Quaternion None = {0, 0, 0, 0};
    // Four zeros would make the whole product zero and lose the other rotation.
    if (a == None) return b;
    if (b == None) return a;
    return {a.w * b.x + a.x * b.w + a.y * b.z - a.z * b.y, a.w * b.y + a.y * b.w + a.z * b.x - a.x * b.z,
            a.w * b.z + a.z * b.w + a.x * b.y - a.y * b.x, a.w * b.w - a.x * b.x - a.y * b.y - a.z * b.z};
}

Vector3 operator*(const Quaternion& rotation, Vector3 v) {
    const float square = Dot(rotation, rotation);
    if (!(square > 0)) return v;
    const Vector3 axis = {rotation.x, rotation.y, rotation.z};
    const Vector3 across = Cross(axis, v);
    // Dividing by the squared length makes the result independent of the quaternion's scale,
    // without a square root.
    return v + (across * rotation.w + Cross(axis, across)) * (2 / square);
}

float Angle(const Quaternion& a, const Quaternion& b) {
    const Quaternion turn = a.Inverse() * b.Normalized();
    // The absolute w picks the shorter way round. Unlike an arc cosine, atan2 stays precise for
    // small angles.
    return 2 * std::atan2(std::hypot(turn.x, turn.y, turn.z), std::abs(turn.w)) * ToDegrees;
}

bool Same(const Quaternion& a, const Quaternion& b) {
    // The tolerance applies to the cosine of half the angle, so rotations up to about 0.16 degrees
    // apart count as the same.
    return std::abs(Dot(a.Normalized(), b.Normalized())) > 1 - 1e-6f;
}

Quaternion Slerp(const Quaternion& from, const Quaternion& to, float t) {
    const Quaternion a = from.Normalized(), b = to.Normalized();
    t = std::clamp(t, 0.0f, 1.0f);
    const float cosine = Dot(a, b);
    const float sign = cosine < 0 ? -1 : 1;
    // The four numbers turn by only half the angle of the rotation.
    const float angle = Angle(a, b) * ToRadians / 2;
    const float sine = std::sin(angle);
    // Nearly equal rotations would divide by almost zero; there a linear blend is just as good.
    if (sine < 1e-4f) return Blend(a, 1 - t, b, sign * t);
    // For rotations 90 degrees apart and t = 0.5, both weights are sin 22.5 / sin 45, about 0.54.
    return Blend(a, std::sin((1 - t) * angle) / sine, b, sign * std::sin(t * angle) / sine);
}

Quaternion Lerp(const Quaternion& from, const Quaternion& to, float t) {
    const Quaternion a = from.Normalized(), b = to.Normalized();
    t = std::clamp(t, 0.0f, 1.0f);
    // The speed is uneven: for rotations 180 degrees apart, t = 0.25 turns by about 37 degrees,
    // not 45.
    return Blend(a, 1 - t, b, Dot(a, b) < 0 ? -t : t);
}

Quaternion RotateTowards(const Quaternion& a, const Quaternion& b, float degrees) {
    const float angle = Angle(a, b);
    // Returning b here also avoids dividing by an angle of 0. A negative limit gives a negative t,
    // which Slerp raises to 0, so the result stays at a.
    return angle <= degrees ? b : Slerp(a, b, degrees / angle);
}

} // namespace engine
