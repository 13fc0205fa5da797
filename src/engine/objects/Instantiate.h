#pragma once

#include "engine/objects/SceneObject.h"

namespace engine {

// Copies an object and everything below it. The copy is named "<name>(Clone)", and becomes a child of parent or a root
// of the active scene. It gets the current values of all described fields. References within the tree point into the
// copy; listeners, routines and other runtime state aren't copied. OnAwake has been called when this returns, if the
// copy is active. The copy keeps the original's local placement, or its placement in the world.
Ref<SceneObject> Instantiate(Ref<SceneObject> original, Ref<Transform> parent = {}, bool keepWorld = false);

// Copies the object of a component, and returns the component of the copy.
//     const Ref<Cell> cell = Instantiate(m_CellTemplate, m_Content);
Ref<Component> InstantiateComponent(Ref<Component> original, Ref<Transform> parent, bool keepWorld);
template <class T>
Ref<T> Instantiate(Ref<T> original, Ref<Transform> parent = {}, bool keepWorld = false) {
    return InstantiateComponent(original, parent, keepWorld).template As<T>();
}

} // namespace engine
