/*
 * Creates scene objects, puts them into the tree and searches their components. Creation goes
 * through Make, Attach and Enter: the transform becomes the first component, the object is linked
 * below its parent or into the active scene, and Lifecycle takes over from there. Roots alone hold
 * their scene, so GetScene climbs to the top of the tree. The component searches share Visit, to
 * which FindFirst and FindAll pass visitors that stop at a match or go on.
 */
#include "engine/objects/SceneObject.h"

#include "engine/files/Log.h"
#include "engine/objects/Lifecycle.h"
#include "engine/objects/RectTransform.h"
#include "engine/objects/Scene.h"

namespace engine {

SceneObject::SceneObject(Text name, Transform* transform) : m_Name(std::move(name)), m_Transform(transform) {}

SceneObject::~SceneObject() {
    // The transform is freed last: it frees the children, which still use it.
    for (size_t i = m_Components.size(); i-- > 0;) delete m_Components[i];
}

void SceneObject::Attach(Component* component, const ComponentClass& type) {
    component->m_Host = this;
    component->m_Class = &type;
    m_Components.push_back(component);
}

template <class Place>
Ref<SceneObject> SceneObject::Make(Text name, Ref<Transform> parent) {
    auto* transform = new Place;
    auto* object = new SceneObject(std::move(name), transform);
    // Comes before Enter, because linking uses the transform's host and class, which Attach sets.
    object->Attach(transform, ClassOf<Place>());
    object->Enter(parent);
    return object;
}

// Tests IsGone and not the reference itself: a parent that is destroyed but still in memory is
// linked like a live one, and the new object is then marked along with it.
void SceneObject::Enter(Ref<Transform> parent, const Transform* worldOf) {
    Transform* above = parent.IsGone() ? nullptr : &*parent;
    m_Transform->Link(above, above ? nullptr : Scenes::Active().Get());
    // Needs the new parent, through which the world values are converted to local ones, and comes
    // before Refresh, so that the object wakes in its final place.
    if (worldOf) m_Transform->SetWorldPlace(worldOf->GetWorldPlace());
    // An object that is created below a destroyed one is destroyed with it.
    if (above && !above->IsLive()) Lifecycle::MarkTree(*this);
    else Lifecycle::Refresh(*this);
}

Ref<SceneObject> SceneObject::Create(Text name, Ref<Transform> parent) {
    if (parent && parent->AsRect()) return CreateRect(std::move(name), parent);
    return Make<Transform>(std::move(name), parent);
}
Ref<SceneObject> SceneObject::CreateRect(Text name, Ref<Transform> parent) {
    return Make<RectTransform>(std::move(name), parent);
}

// Goes up to the root first: for C below B below A, the calls return "A", then "A/B", then
// "A/B/C".
Text SceneObject::Path() const {
    const Transform* parent = m_Transform->m_Parent;
    return parent ? parent->m_Host->Path() + "/" + m_Name : m_Name;
}

// Changes only the object's own flag. The state in the hierarchy is left to Lifecycle.
void SceneObject::SetActive(bool active) {
    m_Active = active;
    Lifecycle::Refresh(*this);
}

void SceneObject::SetLayer(int layer) {
    if (layer < 0 || layer > 31) ThrowError(ErrorKind::Argument, "there is no layer " + std::to_string(layer));
    m_Layer = layer;
}
void SceneObject::SetLayerOfTree(int layer) {
    // An invalid layer throws here, before anything in the tree has changed.
    SetLayer(layer);
    for (Transform* child : m_Transform->m_Children) child->m_Host->SetLayerOfTree(layer);
}

Ref<Transform> SceneObject::GetTransform() const { return m_Transform; }
Ref<RectTransform> SceneObject::GetRect() const { return m_Transform->AsRect(); }

Ref<Scene> SceneObject::GetScene() const {
    const Transform* place = m_Transform;
    while (place->m_Parent) place = place->m_Parent;
    return place->m_Host->m_Scene;
}

Component* SceneObject::Add(const ComponentClass& type) {
    // A class with a role other than IsRect needs a rectangle; one without roles fits every
    // object.
    if (type.Roles & ~IsRect && !m_Transform->AsRect())
        ThrowError(ErrorKind::Argument, (Path() + " needs a RectTransform for its " + type.Name).View());
    Component* component = type.Make();
    // Tested on the finished component, so that classes derived from Transform are refused too. It
    // isn't attached yet, so it has to be deleted here.
    if (dynamic_cast<Transform*>(component)) {
        delete component;
        ThrowError(ErrorKind::Argument, "an object has one transform, made with it");
    }
    Attach(component, type);
    // A component that is added to an object under destruction leaves together with it.
    if (!IsLive()) component->MarkLeaving();
    Lifecycle::Sync(*component);
    return component;
}

Ref<Component> SceneObject::AddComponent(std::string_view className) {
    const ComponentClass* type = ComponentClass::Find(className);
    return type ? Add(*type) : nullptr;
}

void SceneObject::Call(std::string_view operation, const OperationValue& value) {
    bool known = false;
    // Runs over a separate list, so operations may add components meanwhile. The |= has no short
    // circuit, so the calls go on after the first component that knows the operation.
    for (const Ref<Component>& component : Components()) known |= component->Call(operation, value);
    if (!known) Log::Counted(Log::Level::Warning, (Path() + " has no operation " + Text(operation)).View());
}

List<Ref<Component>> SceneObject::Components() const {
    List<Ref<Component>> components = List<Ref<Component>>::Empty();
    for (Component* component : m_Components)
        if (Lists(*component)) components.Add(component);
    return components;
}

// While the object is being destroyed, its components can still find each other.
bool SceneObject::Lists(const Component& component) const { return component.IsLive() || !IsLive(); }

// Returns true as soon as the visitor does, which ends the whole search. An inactive object hides
// only its own components: a search above from an inactive child still reaches its active parent.
// The visitor must not add or remove components, because the loops run over the object's own
// vectors.
template <class Visitor>
bool SceneObject::Visit(Search where, bool inactive, Visitor& visitor) const {
    if (where == Search::Here || inactive || m_ActiveInHierarchy) {
        for (Component* component : m_Components)
            if (Lists(*component) && visitor(component)) return true;
    }
    if (where == Search::Below) {
        for (Transform* child : m_Transform->m_Children)
            if (child->m_Host->Visit(where, inactive, visitor)) return true;
    } else if (where == Search::Above && m_Transform->m_Parent) {
        return m_Transform->m_Parent->m_Host->Visit(where, inactive, visitor);
    }
    return false;
}

void* SceneObject::FindFirst(CastTo cast, Search where, bool inactive) const {
    void* found = nullptr;
    // Each cast overwrites found, so it ends as the match that stopped the search, or as null.
    const auto take = [&](Component* component) { return (found = cast(component)) != nullptr; };
    Visit(where, inactive, take);
    return found;
}

std::vector<void*> SceneObject::FindAll(CastTo cast, Search where, bool inactive) const {
    std::vector<void*> found;
    const auto take = [&](Component* component) {
        if (void* match = cast(component)) found.push_back(match);
        // Never stops the search, so that all matches are collected.
        return false;
    };
    Visit(where, inactive, take);
    return found;
}

} // namespace engine
