#pragma once

#include "engine/frame/FrameWatch.h"
#include "engine/objects/SceneObject.h"

namespace engine {

// Calls the handlers of all components. The frame loop calls its steps.
class Lifecycle {
public:
    // Calls OnStart where it is due, and then OnUpdate.
    static void Update();
    static void LateUpdate();
    // Calls OnDestroy for everything that was destroyed, and frees it.
    static void DestructionPoint();

    static void Pause(bool paused);
    static void Focus(bool focused);
    // Tells every component that the game ends, before anything is destroyed. Objects created after that are never
    // woken.
    static void Quit();

    // Destroys everything. Called when the game ends, and between tests.
    static void Reset();

    // Calls a handler of the component. An error in it is logged with the handler's name and not passed on.
    template <class Call>
    static void Guard(Component& component, const char* handler, Call call) {
        const FrameWatch::Mark mark(component.Class().Name.c_str(), handler);
        try {
            call();
        } catch (...) {
            ReportError(component, handler);
        }
    }

    // Returns the drawables that are on, oldest first.
    static std::vector<Drawable*> Drawn();
    // Called before a camera draws an object; tells its components.
    static void WillDraw(SceneObject& object);

    // The position of the touch handling among the OnUpdate handlers.
    static constexpr int PointerOrder = -950;
    static inline void (*s_HandOutPointers)() = nullptr;
    // Called for each object that has become inactive, after its handlers.
    static inline void (*s_WhenDeactivated)(const SceneObject&) = nullptr;

    // The number of components whose OnUpdate is called in each frame.
    static int UpdatedCount();

private:
    friend class Component;
    friend class Scenes;
    friend class SceneObject;
    friend class Transform;
    friend void Destroy(Ref<Object> target);
    friend void Destroy(Ref<Object> target, float delay, Clock clock);
    friend void DestroyNow(Ref<Object> target);

    // Calls OnAwake if it is due, and OnEnable or OnDisable if "enabled and active in the hierarchy" has changed.
    static void Sync(Component& component);
    // Calls Sync for an object and everything below it.
    static void Refresh(SceneObject& object);
    // Throws if the target must not be destroyed on its own, such as a transform.
    static void RefuseLasting(Object& target);
    static void Leave(Object& target);
    static void MarkTree(SceneObject& object);
    static void MarkGoneTree(Object& target);
    static void End(Object& target);
    static void EndTree(SceneObject& object, bool disabling);
    static void EndMethods(const std::vector<Object*>& ended);
    static void EndComponent(Component& component, bool disabling);
    static void ReportError(const Component& component, const char* handler);

    struct Rows;
    static Rows& State();
};

} // namespace engine
