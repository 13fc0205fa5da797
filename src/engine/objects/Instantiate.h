#pragma once

#include "engine/objects/SceneObject.h"

namespace engine {

// A copy of an object with all below it, named "<name>(Clone)": a child of parent, or a root of the active scene.
// It has the present values of the described fields. References within the tree lead into the copy; what was added
// while the game ran, such as listeners and routines, stays behind. The copy has woken when the call returns, and
// keeps the place in its parent that the original has in its own, or the one in the world.
Ref<SceneObject> Instantiate(Ref<SceneObject> original, Ref<Transform> parent = {}, bool keepWorld = false);

// The same for the object of a component; gives the component's copy.
//     const Ref<Cell> cell = Instantiate(m_CellTemplate, m_Content);
Ref<Component> InstantiateComponent(Ref<Component> original, Ref<Transform> parent, bool keepWorld);
template <class T>
Ref<T> Instantiate(Ref<T> original, Ref<Transform> parent = {}, bool keepWorld = false) {
    return InstantiateComponent(original, parent, keepWorld).template As<T>();
}

} // namespace engine
