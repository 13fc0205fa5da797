#pragma once

#include "engine/objects/RectTransform.h"
#include "engine/tween/Tween.h"

// Tweens of transforms. After SetRelative(), the end values are added to the start value.
namespace engine {

Tween TweenPosition(Ref<Transform> target, Vector3 end, float seconds);
Tween TweenX(Ref<Transform> target, float end, float seconds);
Tween TweenY(Ref<Transform> target, float end, float seconds);
Tween TweenZ(Ref<Transform> target, float end, float seconds);

Tween TweenLocalPosition(Ref<Transform> target, Vector3 end, float seconds);
Tween TweenLocalX(Ref<Transform> target, float end, float seconds);
Tween TweenLocalY(Ref<Transform> target, float end, float seconds);
Tween TweenLocalZ(Ref<Transform> target, float end, float seconds);

Tween TweenScale(Ref<Transform> target, Vector3 end, float seconds);
Tween TweenScale(Ref<Transform> target, float end, float seconds);

Tween TweenAnchoredPosition(Ref<RectTransform> target, Vector2 end, float seconds);
Tween TweenAnchoredX(Ref<RectTransform> target, float end, float seconds);
Tween TweenAnchoredY(Ref<RectTransform> target, float end, float seconds);
Tween TweenSize(Ref<RectTransform> target, Vector2 end, float seconds);

// Rotates the shorter way about each axis, or by the full angles.
enum class Turn : uint8_t { Short, Full };
Tween TweenRotation(Ref<Transform> target, Vector3 degrees, float seconds, Turn turn = Turn::Short);
Tween TweenLocalRotation(Ref<Transform> target, Vector3 degrees, float seconds, Turn turn = Turn::Short);
// Rotates until the object faces this point in the world.
Tween TweenLookAt(Ref<Transform> target, Vector3 point, float seconds, Vector3 up = Vector3::Up);

// Moves in jumps of this height.
Tween TweenJump(Ref<Transform> target, Vector3 end, float height, int jumps, float seconds);
Tween TweenLocalJump(Ref<Transform> target, Vector3 end, float height, int jumps, float seconds);

// Moves along a curve from the current position, at constant speed. CatmullRom passes through the points. CubicBezier
// takes three points for each segment: its end, the control point near its start, and the one near its end.
enum class PathKind : uint8_t { CatmullRom, CubicBezier };
Tween TweenPath(Ref<Transform> target, const List<Vector3>& points, float seconds,
                PathKind kind = PathKind::CatmullRom);
Tween TweenLocalPath(Ref<Transform> target, const List<Vector3>& points, float seconds,
                     PathKind kind = PathKind::CatmullRom);

// Moves by the given vector and swings back, with "vibrato" swings per second. With an elasticity of 0 it never swings
// to the opposite side.
Tween TweenPunchPosition(Ref<Transform> target, Vector3 punch, float seconds, int vibrato = 10, float elasticity = 1);
Tween TweenPunchScale(Ref<Transform> target, Vector3 punch, float seconds, int vibrato = 10, float elasticity = 1);
Tween TweenPunchRotation(Ref<Transform> target, Vector3 punch, float seconds, int vibrato = 10, float elasticity = 1);

// Shakes about the local position and returns to it, with "vibrato" changes of direction per second. Each direction is
// opposite to the last one, varied by up to "randomness" degrees.
Tween TweenShake(Ref<Transform> target, float seconds, Vector3 strength, int vibrato = 10, float randomness = 90,
                 bool fadeOut = true);

} // namespace engine
