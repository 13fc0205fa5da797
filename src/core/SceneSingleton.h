#pragma once

#include "core/define/Develop.h"
#include "engine/objects/Scene.h"

// Base of managers that exist once. Instance() returns the manager that woke first. If there is none, it searches the
// loaded scenes, and otherwise creates one.
//     class SoundManager : public SceneSingleton<SoundManager> { void LateAwake() override; };
//     SoundManager::Instance()->Play(id);
// A later duplicate removes itself, and its LateAwake isn't called.
template <class T>
class SceneSingleton : public Component {
public:
    // Returns null only in a developer's verification scene that lacks the manager.
    static Ref<T> Instance() {
        if (!s_Instance) {
            const List<Ref<T>> found = Scenes::FindAll<T>();
            if (!found.IsEmpty()) {
                s_Instance = found[0];
                // Wakes the others, so that they notice that they are duplicates.
                for (const Ref<T>& other : found)
                    if (other && other != s_Instance) other->GetSceneObject()->SetActive(true);
            } else if (!Define::Develop::IsVerificationSceneName()) {
                s_Instance = SceneObject::Create(ClassOf<T>().Name)->template AddComponent<T>();
            }
        }
        return s_Instance;
    }
    // True if there is an instance. Neither searches for one nor creates it.
    static bool IsExist() { return !s_Instance.IsNull(); }
    static bool HasInstance() { return IsExist(); }
    static void DeleteInstance() {
        if (const Ref<T> instance = std::exchange(s_Instance, nullptr)) Destroy(instance->GetSceneObject());
    }

    // Whether destroying this component also unregisters the manager and destroys its object.
    bool AutoDestroy = true;

    // Override this for the manager's own initialization.
    virtual void LateAwake() {}

    void OnAwake() final {
        if (checkInstance()) LateAwake();
    }
    // Unregisters the manager and destroys its scene object. Overrides must call this. If another manager has been
    // registered meanwhile, it stays registered.
    void OnDestroy() override {
        if (!AutoDestroy || s_Instance.Id() != Id()) return;
        s_Instance = nullptr;
        Destroy(GetSceneObject());
    }

private:
    bool checkInstance() {
        if (!s_Instance) s_Instance = static_cast<T*>(this);
        if (s_Instance.Id() == Id()) return true;
        AutoDestroy = false;
        Destroy(this);
        return false;
    }

    static inline Ref<T> s_Instance;
};
