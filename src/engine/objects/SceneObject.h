#pragma once

#include "engine/objects/Component.h"
#include "engine/values/Shared.h"
#include "engine/values/Text.h"

#include <vector>

namespace engine {

class Asset;
class RectTransform;
class Scene;

// Where GetComponents and its kin look.
enum class Search { Here, Below, Above }; // Below and Above begin with the object itself

// An object of a scene: a name, a place in the tree (its transform) and components.
// The engine owns it and frees it at the end of the frame in which Destroy was called.
class SceneObject final : public Object {
public:
    // A root of the active scene, or a child that keeps its local placement.
    static Ref<SceneObject> Create(Text name, Ref<Transform> parent = {});
    // The same with a RectTransform, for canvases. What is made below a rectangle gets one in any case.
    static Ref<SceneObject> CreateRect(Text name, Ref<Transform> parent = {});

    const Text& Name() const { return m_Name; }
    void SetName(Text name) { m_Name = std::move(name); }
    // The names from the root down to this object, joined by "/".
    Text Path() const;

    // Its own flag, and whether all above it are active too.
    bool IsActive() const { return m_Active; }
    bool IsActiveInHierarchy() const { return m_ActiveInHierarchy; }
    void SetActive(bool active);
    // How often it stopped being active in the hierarchy.
    uint32_t TimesDeactivated() const { return m_TimesDeactivated; }

    int Layer() const { return m_Layer; }
    void SetLayer(int layer); // 0 to 31
    void SetLayerOfTree(int layer); // on everything below it too
    uint32_t Tags() const { return m_Tags; }
    void SetTags(uint32_t tags) { m_Tags = tags; }
    int HideFlags() const { return 0; }

    Ref<Transform> GetTransform() const;
    Ref<RectTransform> GetRect() const; // none for a plain transform
    Ref<Scene> GetScene() const;

    template <class T>
    Ref<T> AddComponent() {
        return Ref<T>(static_cast<T*>(Add(ClassOf<T>())));
    }
    Ref<Component> AddComponent(const ComponentClass& type) { return Add(type); }
    // By the name of a registered class; none for an unknown one.
    Ref<Component> AddComponent(std::string_view className);

    // The first component of a class, base class or interface, or none. Inactive objects count only for Search::Here
    // or when asked for.
    template <class T>
    Ref<T> GetComponent(Search where = Search::Here, bool inactive = false) const {
        return Ref<T>(static_cast<T*>(FindFirst(&Cast<T>, where, inactive)));
    }
    // All of them: depth first, the object itself first.
    template <class T>
    List<Ref<T>> GetComponents(Search where = Search::Here, bool inactive = false) const {
        List<Ref<T>> found = List<Ref<T>>::Empty();
        for (void* match : FindAll(&Cast<T>, where, inactive)) found.Add(static_cast<T*>(match));
        return found;
    }
    // In the order in which they were added.
    List<Ref<Component>> Components() const;
    // The same for the engine's own walks: those with one of the roles, without a copy.
    template <class Call>
    void EachWith(uint8_t roles, Call call) const {
        for (size_t i = 0; i < m_Components.size(); ++i)
            if (m_Components[i]->Class().Roles & roles && m_Components[i]->IsLive()) call(*m_Components[i]);
    }

    // Calls the operation of this name on all components that have it. One that none has is logged and ignored.
    void Call(std::string_view operation, const OperationValue& value = {});

    // Keeps something alive as long as this object or a copy of it lives: templates that its components refer to.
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
    // Gives a new object its place, where it wakes. It may take over the place in the world from another one.
    void Enter(Ref<Transform> parent, const Transform* worldOf = nullptr);
    void Attach(Component* component, const ComponentClass& type);
    bool Lists(const Component& component) const;
    void* FindFirst(CastTo cast, Search where, bool inactive) const;
    std::vector<void*> FindAll(CastTo cast, Search where, bool inactive) const;
    // Visits until the visitor answers true.
    template <class Visitor>
    bool Visit(Search where, bool inactive, Visitor& visitor) const;

    Text m_Name;
    Transform* m_Transform;
    std::vector<Component*> m_Components; // the transform first
    Ref<Scene> m_Scene;                   // set for roots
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

// Asks for the end of an object with all below it, or of one component. Every test says "absent" from now on;
// handlers run and memory is freed at the end of the frame.
void Destroy(Ref<Object> target);
// After a delay in seconds, in game time or real time.
enum class Clock : uint8_t { Game, Real };
void Destroy(Ref<Object> target, float delay, Clock clock = Clock::Game);
// Runs the handlers inside the call.
void DestroyNow(Ref<Object> target);

} // namespace engine
