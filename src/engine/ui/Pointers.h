#pragma once

#include "engine/ui/PointerEvent.h"

namespace engine {

// Sends touch events to the touched objects, before the OnUpdate handlers of most components.
class Pointers {
public:
    // The object that the player has selected or pressed last. A press elsewhere resets it.
    static Ref<SceneObject> Selected();
    static void Select(Ref<SceneObject> object); // null to deselect

    // True if the last touch of this finger started over a canvas.
    static bool IsOverUi(int finger = 0);
    // Aborts all drags without sending their end, for lists that are being rebuilt.
    static void CancelDrags();

    // Finds touchable objects of the 3D scene: sets the camera that shows the point, and returns the object there.
    static inline Ref<SceneObject> (*s_FindInScene)(Vector2 point, Ref<Camera>& seenBy) = nullptr;

    // Called by the frame loop.
    static void Step();
};

} // namespace engine
