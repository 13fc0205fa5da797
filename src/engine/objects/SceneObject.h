#pragma once

#include "engine/objects/Component.h"
#include "engine/values/Shared.h"
#include "engine/values/Text.h"

#include <vector>

namespace engine {

class Asset;
class RectTransform;
class Scene;

// Where GetComponent and GetComponents search.
enum class Search { Here, Below, Above }; // Below and Above begin with the object itself

// An object of a scene: a name, a place in the tree (its transform) and components. The engine owns it, and frees it at
// the end of the frame in which Destroy was called.
class SceneObject final : public Object {
public:
    // Creates a root of the active scene, or a child of parent.
    static Ref<SceneObject> Create(Text name, Ref<Transform> parent = {});
    // Creates an object with a RectTransform, for canvases. Objects created below a rectangle get one automatically.
    static Ref<SceneObject> CreateRect(Text name, Ref<Transform> parent = {});

    const Text& Name() const { return m_Name; }
    void SetName(Text name) { m_Name = std::move(name); }
    // The names from the root to this object, joined by "/".
    Text Path() const;

    // IsActive is the object's own flag; IsActiveInHierarchy also requires that all objects above it are active.
    bool IsActive() const { return m_Active; }
    bool IsActiveInHierarchy() const { return m_ActiveInHierarchy; }
    void SetActive(bool active);
    // How often the object has become inactive in the hierarchy.
    uint32_t TimesDeactivated() const { return m_TimesDeactivated; }

    int Layer() const { return m_Layer; }
    void SetLayer(int layer); // 0 to 31
    void SetLayerOfTree(int layer); // also applies to everything below the object
    uint32_t Tags() const { return m_Tags; }
    void SetTags(uint32_t tags) { m_Tags = tags; }
    int HideFlags() const { return 0; }

    Ref<Transform> GetTransform() const;
    Ref<RectTransform> GetRect() const; // null for a plain transform
    Ref<Scene> GetScene() const;

    template <class T>
    Ref<T> AddComponent() {
        return Ref<T>(static_cast<T*>(Add(ClassOf<T>())));
    }
    Ref<Component> AddComponent(const ComponentClass& type) { return Add(type); }
    // Adds a registered component class by name. Returns null if the name is unknown.
    Ref<Component> AddComponent(std::string_view className);

    // Returns the first component of a class, base class or interface, or null. Components on inactive objects only
    // count for Search::Here, or if requested.
    template <class T>
    Ref<T> GetComponent(Search where = Search::Here, bool inactive = false) const {
        return Ref<T>(static_cast<T*>(FindFirst(&Cast<T>, where, inactive)));
    }
    // Returns all components of a class, base class or interface, depth first, beginning with those of this object.
    // Inactive objects count as for GetComponent.
    template <class T>
    List<Ref<T>> GetComponents(Search where = Search::Here, bool inactive = false) const {
        List<Ref<T>> found = List<Ref<T>>::Empty();
        for (void* match : FindAll(&Cast<T>, where, inactive)) found.Add(static_cast<T*>(match));
        return found;
    }
    // Returns the components in the order in which they were added.
    List<Ref<Component>> Components() const;
    // For the engine: calls visit for each component with one of these roles, without copying the list.
    template <class Call>
    void EachWith(uint8_t roles, Call call) const {
        for (size_t i = 0; i < m_Components.size(); ++i)
            if (m_Components[i]->Class().Roles & roles && m_Components[i]->IsLive()) call(*m_Components[i]);
    }

    // Calls the operation on all components that have it. If there is none, that is logged and ignored.
    void Call(std::string_view operation, const OperationValue& value = {});

    // Keeps an asset alive as long as this object or a copy of it exists, such as a template that a component refers
    // to.
    void Hold(Shared<Asset> asset) { m_Held.Add(std::move(asset)); }

private:
    friend class Component;
    friend class Lifecycle;
    friend class Scene;
    friend class Scenes;
    friend class Strands;
    friend class Transform;
    friend class TreeCopy;

    using CastTo = void* (*)(Component*);
    template <class T>
    static void* Cast(Component* component) {
        return dynamic_cast<T*>(component);
    }

    template <class Place>
    static Ref<SceneObject> Make(Text name, Ref<Transform> parent);
    SceneObject(Text name, Transform* transform);
    ~SceneObject() override;
    Component* Add(const ComponentClass& type);
    // Inserts a new object into the tree, where it wakes. It may take over its placement in the world from another
    // transform.
    void Enter(Ref<Transform> parent, const Transform* worldOf = nullptr);
    void Attach(Component* component, const ComponentClass& type);
    bool Lists(const Component& component) const;
    void* FindFirst(CastTo cast, Search where, bool inactive) const;
    std::vector<void*> FindAll(CastTo cast, Search where, bool inactive) const;
    // Visits the objects of the tree until the visitor returns true.
    template <class Visitor>
    bool Visit(Search where, bool inactive, Visitor& visitor) const;

    Text m_Name;
    Transform* m_Transform;
    std::vector<Component*> m_Components; // the transform first
    Ref<Scene> m_Scene;                   // only set for roots
    List<Shared<Asset>> m_Held;
    int m_Layer = 0;
    uint32_t m_Tags = 0;
    uint32_t m_TimesDeactivated = 0;
    bool m_Active = true;
    bool m_ActiveInHierarchy = false;
};

template <class T>
Ref<T> Component::GetComponent() const {
    return GetSceneObject()->template GetComponent<T>();
}
template <class T>
Ref<T> Component::AddComponent() const {
    return GetSceneObject()->template AddComponent<T>();
}

// Requests the destruction of an object with everything below it, or of one component. References to it become null at
// once; its handlers are called and its memory is freed at the end of the frame.
void Destroy(Ref<Object> target);
// The clock of a delay: game time or real time.
enum class Clock : uint8_t { Game, Real };
void Destroy(Ref<Object> target, float delay, Clock clock = Clock::Game);
// Destroys the object immediately, and calls its handlers inside this call.
void DestroyNow(Ref<Object> target);

} // namespace engine
