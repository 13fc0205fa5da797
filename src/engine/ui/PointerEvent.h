#pragma once

#include "engine/objects/Ref.h"
#include "engine/values/Vector2.h"

namespace engine {

class Camera;
class SceneObject;
class Transform;

// The state of a finger from its press to its release, in screen pixels. Code may also create an event for a widget,
// such as to end a drag; it has no finger.
struct PointerEvent {
    int32_t Finger = -1;
    Vector2 Position;
    Vector2 Movement; // the distance from the previous event
    Vector2 PressPosition;
    double ClickTime = 0;    // the time of the last click, by Time::UnscaledSeconds()
    Ref<Camera> EventCamera; // the camera that shows the object; null for an overlay

    Ref<SceneObject> Over;    // the object below the finger
    Ref<SceneObject> Pressed; // the object that received the press; null from the release on
    // The object that receives the drag. If a handler sets it to null, no further drag events are sent, not even the
    // end.
    Ref<SceneObject> DragTarget;
    bool IsDragging = false;

    // Converts the position to the coordinates of a rectangle.
    Vector2 PositionIn(Ref<Transform> rect) const;
    // The object that the player has selected or pressed last, with any finger.
    Ref<SceneObject> Selected() const;
};

} // namespace engine
