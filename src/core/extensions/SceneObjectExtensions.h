#pragma once

#include "core/Prelude.h"
#include "engine/objects/Transform.h"

namespace Define::Common {
enum class Sibling : int32_t;
}

namespace Extensions {

// A parameter that accepts a scene object or any of its components. Null if the argument is null.
struct AnyObject : Ref<SceneObject> {
    template <class T>
    AnyObject(const Ref<T>& given) : Ref(Find(given)) {}
    template <class T>
    AnyObject(T* given) : AnyObject(Ref<T>(given)) {}

private:
    static Ref<SceneObject> Find(const Ref<SceneObject>& object) { return object; }
    static Ref<SceneObject> Find(const Ref<Component>& component) {
        return component ? component->GetSceneObject() : nullptr;
    }
};

// The functions whose names begin with "Safe" do nothing if an argument that they need is null.

// Activates or deactivates the object. With check_hierarchy, only if the object and all its ancestors are active.
void SafeSetActive(const AnyObject& self, bool value, bool check_hierarchy = false);
void SafeSwitchActive(const AnyObject& self);
inline void SetEnabled(const Ref<Component>& self, bool enabled) { self->SetEnabled(enabled); }

// Moves the object to the parent's origin and layer, and resets its rotation and scale. Its children keep their layers.
void SafeSetParent(const AnyObject& self, const AnyObject& parent);
// Moves the object among its siblings. -1 or a too large index moves it to the end. Does nothing for an object without
// a parent.
void SafeSetSibling(const AnyObject& self, int index);
// Moves the object to the beginning, to the end, or by one place. Moving the first one back puts it at the end.
void SafeSetSibling(const AnyObject& self, Define::Common::Sibling type);
// Moves the object below the target, and then to the given place among its siblings. If the target is null, does
// nothing, or only the second step if T is a transform.
template <class T, class Place>
void SafeSetSibling(const AnyObject& self, const Ref<T>& target, Place place) {
    if (!target && !std::is_base_of_v<Transform, T>) return;
    SafeSetParent(self, target);
    SafeSetSibling(self, place);
}

// Returns the path of the object, such as "Canvas/Window/Title", or an empty text for null.
Text GetHierarchyName(const AnyObject& self);
// Sets the layer of the object and of everything below it.
void SetLayerRecursively(const AnyObject& self, int layer);
void SetLayerRecursively(const AnyObject& self, const Text& layer);

// See GameUtil. These change the materials of all renderers and graphics of the object, or also of those below it.
void ReattachShader(const AnyObject& self);
void ReattachShaderInChildren(const AnyObject& self, bool include_inactive = true);
void DettachMaterial(const AnyObject& self);
void DettachMaterialInChildren(const AnyObject& self, bool include_inactive = true);

template <class T>
Ref<T> GetOrAddComponent(const AnyObject& self) {
    const Ref<T> found = self->GetComponent<T>();
    return found ? found : self->AddComponent<T>();
}
template <class T>
bool HasComponent(const AnyObject& self) {
    return self && self->GetComponent<T>();
}
template <class T>
bool HasComponentInChildren(const AnyObject& self) {
    return self && self->GetComponent<T>(Search::Below);
}
template <class T>
bool HasComponentInParent(const AnyObject& self) {
    return self && self->GetComponent<T>(Search::Above);
}

// if (TryGetComponentInParent(this, m_Window)) …
template <class T>
bool TryGetComponentInChildren(const AnyObject& self, Ref<T>& component, bool includeInactive = false) {
    return !(component = self->GetComponent<T>(Search::Below, includeInactive)).IsNull();
}
template <class T>
bool TryGetComponentInParent(const AnyObject& self, Ref<T>& component) {
    return !(component = self->GetComponent<T>(Search::Above)).IsNull();
}
template <class T>
bool TryGetComponents(const AnyObject& self, List<Ref<T>>& component) {
    return !(component = self->GetComponents<T>()).IsEmpty();
}
template <class T>
bool TryGetComponentsInChildren(const AnyObject& self, List<Ref<T>>& component, bool includeInactive = false) {
    return !(component = self->GetComponents<T>(Search::Below, includeInactive)).IsEmpty();
}
template <class T>
bool TryGetComponentsInParent(const AnyObject& self, List<Ref<T>>& component, bool includeInactive = false) {
    return !(component = self->GetComponents<T>(Search::Above, includeInactive)).IsEmpty();
}

// Removes an object from a list or set, and destroys it. Null entries aren't removed.
template <class Objects, class T>
void RemoveAndDestroy(Objects& objects, const Ref<T>& value) {
    if (value && objects.Remove(value)) Destroy(value);
}
template <class T>
void RemoveFirst(List<T>& list) {
    list.RemoveAt(0);
}
template <class T>
void RemoveLast(List<T>& list) {
    list.RemoveAt(list.Count() - 1);
}
template <class T>
void RemoveFirstAndDestory(List<Ref<T>>& list) {
    Destroy(list.First());
    RemoveFirst(list);
}
template <class T>
void RemoveLastAndDestroy(List<Ref<T>>& list) {
    Destroy(list.Last());
    RemoveLast(list);
}

} // namespace Extensions
