#pragma once

#include "core/Prelude.h"
#include "engine/objects/Transform.h"

namespace Define::Common {
enum class Sibling : int32_t;
}

namespace Extensions {

// A scene object, or the one that a component is on. Absent when what was given is.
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

// The helpers whose names begin with "Safe" do nothing when what they need is absent.

// With check_hierarchy only what is active together with all above it changes.
void SafeSetActive(const AnyObject& self, bool value, bool check_hierarchy = false);
void SafeSwitchActive(const AnyObject& self);
inline void SetEnabled(const Ref<Component>& self, bool enabled) { self->SetEnabled(enabled); }

// Puts it at the parent's origin, unturned and unscaled, and on the parent's layer; what is below it keeps its layers.
void SafeSetParent(const AnyObject& self, const AnyObject& parent);
// -1, and any number that is too large, is the last place. Roots stay where they are.
void SafeSetSibling(const AnyObject& self, int index);
// Before the first one comes the last one again.
void SafeSetSibling(const AnyObject& self, Define::Common::Sibling type);
// Moves it below the target first. Without one nothing happens, but a missing transform only leaves out the move.
template <class T, class Place>
void SafeSetSibling(const AnyObject& self, const Ref<T>& target, Place place) {
    if (!target && !std::is_base_of_v<Transform, T>) return;
    SafeSetParent(self, target);
    SafeSetSibling(self, place);
}

// "Canvas/Window/Title"; empty when it is absent.
Text GetHierarchyName(const AnyObject& self);
// Everything below it too.
void SetLayerRecursively(const AnyObject& self, int layer);
void SetLayerRecursively(const AnyObject& self, const Text& layer);

// For all that the object draws: see GameUtil.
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

// Takes it out of a list or set and destroys it; one that is absent already stays in.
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
