#pragma once

#include "engine/objects/SceneObject.h"
#include "engine/objects/SceneOperation.h"

namespace engine {

struct SceneFile;

// A set of root objects that come and go together.
class Scene : public Object {
public:
    explicit Scene(Text name, bool dormant = false) : m_Name(std::move(name)), m_Dormant(dormant) {}

    const Text& Name() const { return m_Name; }
    List<Ref<SceneObject>> Roots() const;
    // Nothing in a dormant scene ever wakes: it holds templates.
    bool IsDormant() const { return m_Dormant; }

private:
    friend class Scenes;
    friend class SceneObject;
    friend class Transform;

    Text m_Name;
    bool m_Dormant;
    std::vector<Transform*> m_Roots;
};

// The scenes that are loaded. One of them is active and takes new roots.
class Scenes {
public:
    static Ref<Scene> Active();
    static void SetActive(Ref<Scene> scene);
    static Ref<Scene> Create(Text name);

    // Adds the scene resources/Scenes/<name>.scene to the loaded ones.
    static SceneOperation Load(const Text& name);
    // Puts it in the place of all others; only surviving objects stay. The old ones end before the new ones wake.
    static SceneOperation LoadAlone(const Text& name);
    // One that is still loading goes as soon as it is there; one that was never loaded is done at once.
    static SceneOperation Unload(const Text& name);

    // Destroys the objects, then the scene.
    static void Remove(Ref<Scene> scene);
    static List<Ref<Scene>> Loaded();

    // Where objects stand that survive the change of scenes.
    static Ref<Scene> Surviving();
    static void Survive(Ref<SceneObject> root);
    // Where templates stand.
    static Ref<Scene> Templates();
    static void Move(Ref<SceneObject> root, Ref<Scene> scene);

    // An active object by name or path "A/B", in all loaded scenes.
    static Ref<SceneObject> Find(std::string_view path);

    // All components of a class in the loaded scenes, inactive ones too, oldest first.
    template <class T>
    static List<Ref<T>> FindAll() {
        List<Ref<T>> found = List<Ref<T>>::Empty();
        for (void* match : FindAll([](Component* component) -> void* { return dynamic_cast<T*>(component); }))
            found.Add(static_cast<T*>(match));
        return found;
    }

private:
    friend class Lifecycle;
    static std::vector<void*> FindAll(void* (*cast)(Component*));
    static SceneOperation BeginLoading(const Text& name, bool alone);
    static Ref<Scene> Open(const SceneFile& file, const Text& name, bool alone);
    static void EndLater(const SceneOperation& operation);
    static void FreeRemoved();
    static bool RemoveAll(); // false when there was none
};

} // namespace engine
