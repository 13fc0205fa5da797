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

// A behaviour of a scene object. Created with SceneObject::AddComponent, freed by the engine. Override the handlers
// that you need; the others cost nothing. They are listed in the order in which they are called:
class Component : public Object {
public:
    // Called once, as soon as the object is active for the first time, inside the call that adds or activates it.
    virtual void OnAwake() {}
    // Called whenever the component comes on (enabled, and active in the hierarchy), inside the call that causes it.
    virtual void OnEnable() {}
    // Called whenever it is no longer on. If it is destroyed, that is shortly before OnDestroy.
    virtual void OnDisable() {}
    // OnStart is called once, when the next updates begin after the component came on; then OnUpdate and OnLateUpdate
    // in every frame while it is on.
    virtual void OnStart() {}
    virtual void OnUpdate() {}
    virtual void OnLateUpdate() {}
    // Called at the end of the frame in which the component is destroyed, or inside DestroyNow, and only if OnAwake was
    // called.
    virtual void OnDestroy() {}

    virtual void OnPause(bool /*paused*/) {}
    virtual void OnFocus(bool /*focused*/) {}
    virtual void OnQuit() {}
    // Called before a camera draws this object.
    virtual void OnWillDraw() {}

    // The order of the per-frame handlers: lowest first, then oldest first. A class that must run earlier defines its
    // own UpdateOrder.
    static constexpr int UpdateOrder = 0;
    static constexpr uint8_t Roles = 0; // used by the engine's own classes

    bool IsEnabled() const { return m_Enabled; }
    void SetEnabled(bool enabled);
    // True if the component is enabled and its object is active in the hierarchy.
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

    // Calls an operation by name. Returns false if the class doesn't have it.
    bool Call(std::string_view operation, const OperationValue& value = {});

    // Starts the routine and runs it up to its first wait. Does nothing on an inactive object.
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
    bool m_HasStrands = false; // true if routines run on this component, or tasks belong to it
};

} // namespace engine

#include "engine/objects/SceneObject.h"
