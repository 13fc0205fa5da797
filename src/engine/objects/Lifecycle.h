#pragma once

#include "engine/frame/FrameWatch.h"
#include "engine/objects/SceneObject.h"

namespace engine {

// Runs the handlers of all components; the frame loop calls its steps.
class Lifecycle {
public:
    // Start handlers that are due, then per-frame handlers.
    static void Update();
    static void LateUpdate();
    // Runs the end handlers of all that was destroyed and frees it.
    static void DestructionPoint();

    static void Pause(bool paused);
    static void Focus(bool focused);
    // Reaches every component before anything is destroyed; objects made from now on never wake.
    static void Quit();

    // Destroys everything, for the time between tests.
    static void Reset();

    // Runs a handler of the component: an error in it is logged with its name and goes no further.
    template <class Call>
    static void Guard(Component& component, const char* handler, Call call) {
        const FrameWatch::Mark mark(component.Class().Name.c_str(), handler);
        try {
            call();
        } catch (...) {
            ReportError(component, handler);
        }
    }

    // The drawables that are on, the oldest first.
    static std::vector<Drawable*> Drawn();
    // Tells the components of an object that a camera is about to draw it.
    static void WillDraw(SceneObject& object);

    // Called each frame among the per-frame handlers, at this order value.
    static constexpr int PointerOrder = -950;
    static inline void (*s_HandOutPointers)() = nullptr;
    // Called for each object that became inactive, after its handlers.
    static inline void (*s_WhenDeactivated)(const SceneObject&) = nullptr;

    // How many components take part in a frame's handlers.
    static int UpdatedCount();

private:
    friend class Component;
    friend class Scenes;
    friend class SceneObject;
    friend class Transform;
    friend void Destroy(Ref<Object> target);
    friend void Destroy(Ref<Object> target, float delay, Clock clock);
    friend void DestroyNow(Ref<Object> target);

    // Brings a component's handlers in line with "enabled and active in the hierarchy".
    static void Sync(Component& component);
    // The same for an object and all below it.
    static void Refresh(SceneObject& object);
    // Throws for what is never destroyed by itself.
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
