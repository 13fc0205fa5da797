#pragma once

#include "engine/describe/Operation.h"
#include "engine/objects/ComponentClass.h"
#include "engine/objects/Ref.h"
#include "engine/values/List.h"
#include "engine/values/Text.h"

namespace engine {

class Routine;
class SceneObject;
class Transform;

// A behaviour on a scene object. Made with SceneObject::AddComponent, freed by the engine.
// Handlers in the order of a life; override what is needed, the others cost nothing:
class Component : public Object {
public:
    // Once, as soon as the object is first active; inside the call that adds or activates it.
    virtual void OnAwake() {}
    // Whenever "enabled and active in the hierarchy" becomes true or false, inside the call that changes it.
    virtual void OnEnable() {}
    virtual void OnDisable() {}
    // Once, in the first frame step in which the component is on; then every frame while it is on.
    virtual void OnStart() {}
    virtual void OnUpdate() {}
    virtual void OnLateUpdate() {}
    // At the frame's end, only when the component has woken.
    virtual void OnDestroy() {}

    virtual void OnPause(bool /*paused*/) {}
    virtual void OnFocus(bool /*focused*/) {}
    virtual void OnQuit() {}
    // A camera is about to draw this object.
    virtual void OnWillDraw() {}

    // Per-frame handlers run by this value, lowest first, then by age. Hide it in a class that must come earlier.
    static constexpr int UpdateOrder = 0;
    static constexpr uint8_t Roles = 0; // for the engine's own classes

    bool IsEnabled() const { return m_Enabled; }
    void SetEnabled(bool enabled);
    // Enabled, and its object is active in the hierarchy.
    bool IsOn() const { return m_On; }
    bool HasWoken() const { return m_Woken; }

    Ref<SceneObject> GetSceneObject() const;
    Ref<Transform> GetTransform() const;
    const Text& Name() const;
    const ComponentClass& Class() const { return *m_Class; }

    template <class T>
    Ref<T> GetComponent() const;
    template <class T>
    Ref<T> AddComponent() const;

    // Calls an operation that content names; false when its class has none of this name.
    bool Call(std::string_view operation, const OperationValue& value = {});

    // Runs the routine up to its first wait before it returns. Nothing starts on an inactive object.
    Routine StartRoutine(Routine routine);
    void StopRoutines();

protected:
    Component() = default;

private:
    friend class Lifecycle;
    friend class Scenes;
    friend class SceneObject;
    friend class TreeCopy;
    friend class Transform;
    friend class Strands;

    SceneObject* m_Host = nullptr;
    const ComponentClass* m_Class = nullptr;
    int m_UpdateIndex = -1;
    int m_LateIndex = -1;
    int m_DrawIndex = -1;
    bool m_Enabled = true;
    bool m_On = false;
    bool m_Woken = false;
    bool m_Started = false;
    bool m_Ended = false;
    bool m_HasStrands = false; // routines run on it, or tasks belong to it
};

} // namespace engine

#include "engine/objects/SceneObject.h"
