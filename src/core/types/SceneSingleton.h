#pragma once

#include "core/types/ComponentEx.h"

namespace Types {

// One component of its kind, made on first use and never searched for. A duplicate calls CheckInstance() and goes.
template <class T>
class SceneSingleton : public ComponentEx {
public:
    static Ref<T> Instance() {
        if (!m_InstanceObject) m_InstanceObject = SceneObject::Create(ClassOf<T>().Name)->template AddComponent<T>();
        return m_InstanceObject;
    }

    bool CheckInstance() {
        // Asked while the first one wakes, Instance() would make another, and that one the next.
        if (!m_InstanceObject) m_InstanceObject = static_cast<T*>(this);
        if (m_InstanceObject.Id() == Id()) return true;
        Destroy(this);
        return false;
    }

private:
    static inline Ref<T> m_InstanceObject;
};

} // namespace Types
