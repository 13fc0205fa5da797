#pragma once

#include "core/types/ComponentEx.h"

namespace Types {

// Base of components that exist once. Instance() creates the component on first use, and doesn't search the scenes. A
// component that may be a duplicate calls CheckInstance(), which removes it.
template <class T>
class SceneSingleton : public ComponentEx {
public:
    static Ref<T> Instance() {
        if (!m_InstanceObject) m_InstanceObject = SceneObject::Create(ClassOf<T>().Name)->template AddComponent<T>();
        return m_InstanceObject;
    }

    bool CheckInstance() {
        // Doesn't call Instance(): while the first component wakes, that would create another one, which would create
        // the next, and so on.
        if (!m_InstanceObject) m_InstanceObject = static_cast<T*>(this);
        if (m_InstanceObject.Id() == Id()) return true;
        Destroy(this);
        return false;
    }

private:
    static inline Ref<T> m_InstanceObject;
};

} // namespace Types
