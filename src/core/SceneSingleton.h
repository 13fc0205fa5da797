#pragma once

#include "core/define/Develop.h"
#include "engine/objects/Scene.h"

// The one manager of its kind: the first that woke, else one that stands in the loaded scenes, else a new one.
//     class SoundManager : public SceneSingleton<SoundManager> { void LateAwake() override; };
//     SoundManager::Instance()->Play(id);
// A later duplicate removes itself and never gets LateAwake.
template <class T>
class SceneSingleton : public Component {
public:
    // None only in a developer's verification scene without the manager.
    static Ref<T> Instance() {
        if (!s_Instance) {
            const List<Ref<T>> found = Scenes::FindAll<T>();
            if (!found.IsEmpty()) {
                s_Instance = found[0];
                // Waking the others makes them see that they are duplicates.
                for (const Ref<T>& other : found)
                    if (other && other != s_Instance) other->GetSceneObject()->SetActive(true);
            } else if (!Define::Develop::IsVerificationSceneName()) {
                s_Instance = SceneObject::Create(ClassOf<T>().Name)->template AddComponent<T>();
            }
        }
        return s_Instance;
    }
    // Neither searches nor creates.
    static bool IsExist() { return !s_Instance.IsNull(); }
    static bool HasInstance() { return IsExist(); }
    static void DeleteInstance() {
        if (const Ref<T> instance = std::exchange(s_Instance, nullptr)) Destroy(instance->GetSceneObject());
    }

    // Whether the end of this component ends the registered manager.
    bool AutoDestroy = true;

    // A manager's own start-up.
    virtual void LateAwake() {}

    void OnAwake() final {
        if (checkInstance()) LateAwake();
    }
    // The object goes too. Managers that override it call this one. One that has taken its place meanwhile stays.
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
