#pragma once

#include "engine/objects/SceneObject.h"
#include "engine/objects/SceneOperation.h"

namespace engine {

struct SceneFile;

// A set of root objects that are loaded and unloaded together.
class Scene : public Object {
public:
    explicit Scene(Text name, bool dormant = false) : m_Name(std::move(name)), m_Dormant(dormant) {}

    const Text& Name() const { return m_Name; }
    List<Ref<SceneObject>> Roots() const;
    // True if the objects of this scene are never woken, because they are templates.
    bool IsDormant() const { return m_Dormant; }

private:
    friend class Scenes;
    friend class SceneObject;
    friend class Transform;

    Text m_Name;
    bool m_Dormant;
    std::vector<Transform*> m_Roots;
};

// The loaded scenes. One of them is active: it gets new root objects.
class Scenes {
public:
    static Ref<Scene> Active();
    static void SetActive(Ref<Scene> scene);
    static Ref<Scene> Create(Text name);

    // Loads the scene resources/Scenes/<name>.scene in addition to the loaded ones.
    static SceneOperation Load(const Text& name);
    // Loads a scene and unloads all others. Only objects in Surviving() stay. The old objects are destroyed before the
    // new ones wake.
    static SceneOperation LoadAlone(const Text& name);
    // Unloads a scene. If it is still loading, it is removed as soon as it is complete. If it isn't loaded, the
    // operation is done at once.
    static SceneOperation Unload(const Text& name);

    // Destroys the scene and its objects.
    static void Remove(Ref<Scene> scene);
    static List<Ref<Scene>> Loaded();

    // The scene for objects that survive scene changes.
    static Ref<Scene> Surviving();
    static void Survive(Ref<SceneObject> root);
    // The scene for templates.
    static Ref<Scene> Templates();
    static void Move(Ref<SceneObject> root, Ref<Scene> scene);

    // Finds an active object in all loaded scenes, by its name, or by its path from a root: "A/B". Returns null if
    // there is none.
    static Ref<SceneObject> Find(std::string_view path);

    // Returns all components of a class in the loaded scenes, including inactive ones, oldest first.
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
    static bool RemoveAll(); // returns false if there was nothing to remove
};

} // namespace engine
