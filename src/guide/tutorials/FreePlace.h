#pragma once

#include "core/Prelude.h"
#include "engine/objects/SceneObject.h"
#include "engine/values/Rect.h"
#include "engine/values/Vector2.h"
#include "engine/values/Vector3.h"

// Finds a place for a tutorial window, so that it doesn't cover what it explains.
namespace FreePlace {

// Returns the centre that is nearest to the wanted one, and at which the window lies on the screen and overlaps none of
// the others. If there is none, it overlaps as little as possible.
Vector2 Find(Vector2 wanted, Vector2 size, const Rect& screen, const List<Rect>& others);

// Moves the window to this position in its parent, or to the nearest one at which its body overlaps none of the others.
void KeepOff(const Ref<SceneObject>& window, Vector3 wanted, const Ref<SceneObject>& body,
             const List<Ref<SceneObject>>& others);

} // namespace FreePlace
