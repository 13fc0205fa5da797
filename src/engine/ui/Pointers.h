#pragma once

#include "engine/ui/PointerEvent.h"

namespace engine {

// Hands out what the fingers do to the objects that they touch, before the per-frame handlers of most components.
class Pointers {
public:
    // What the player pressed or chose last. A press elsewhere ends it.
    static Ref<SceneObject> Selected();
    static void Select(Ref<SceneObject> object); // none for nothing

    // Whether the last touch of this finger began over a canvas.
    static bool IsOverUi(int finger = 0);
    // The drags that run go no further and don't end, for lists that are made anew.
    static void CancelDrags();

    // For what can be touched in the scene: the object at a point of the screen, below all canvases, and the camera
    // that sees it.
    static inline Ref<SceneObject> (*s_FindInScene)(Vector2 point, Ref<Camera>& seenBy) = nullptr;

    // For the frame loop.
    static void Step();
};

} // namespace engine
