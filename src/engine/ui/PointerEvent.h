#pragma once

#include "engine/objects/Ref.h"
#include "engine/values/Vector2.h"

namespace engine {

class Camera;
class SceneObject;
class Transform;

// A finger on the screen, from its press to its release. Positions are pixels of the screen. One that code makes for a
// widget, for example to end a drag, has no finger.
struct PointerEvent {
    int32_t Finger = -1;
    Vector2 Position;
    Vector2 Movement; // since the event before
    Vector2 PressPosition;
    double ClickTime = 0;    // of the last click, by Time::UnscaledSeconds()
    Ref<Camera> EventCamera; // through which the object is seen; none for what lies over everything

    Ref<SceneObject> Over;    // the object below the finger
    Ref<SceneObject> Pressed; // what heard of the press, until it hears of the release
    // What hears of the drag. Once a handler clears it, no further movement and no end of this drag comes.
    Ref<SceneObject> DragTarget;
    bool IsDragging = false;

    // Where it is in the coordinates of a rectangle.
    Vector2 PositionIn(Ref<Transform> rect) const;
    // What the player pressed or chose last, of all fingers.
    Ref<SceneObject> Selected() const;
};

} // namespace engine
