#pragma once

#include "core/Prelude.h"
#include "engine/objects/SceneObject.h"
#include "engine/values/Rect.h"
#include "engine/values/Vector2.h"
#include "engine/values/Vector3.h"

// Finds a place for a window that covers nothing of what it speaks about.
namespace FreePlace {

// The centre nearest to the wanted one at which the window lies in the screen and touches none of the others; where
// there is none, it covers as little as it can.
Vector2 Find(Vector2 wanted, Vector2 size, const Rect& screen, const List<Rect>& others);

// Brings the object to its place in its parent, or the nearest one at which its body keeps off the others.
void KeepOff(const Ref<SceneObject>& window, Vector3 wanted, const Ref<SceneObject>& body,
             const List<Ref<SceneObject>>& others);

} // namespace FreePlace
