#pragma once

#include "core/types/ComponentEx.h"
#include "engine/async/Subject.h"
#include "engine/objects/ComponentPool.h"

namespace Types {

// Base of pooled components that return themselves to their pool:
//     class Spark : public Types::PoolObject<Spark> { … OnFinish().Next(); … };
template <class T>
class PoolObject : public ComponentEx {
public:
    Ref<ComponentPool<T>> PoolParent;

    // Call Next() on this when the object is no longer needed.
    Subject<>& OnFinish() { return m_OnFinish; }

    void OnAwake() override {
        GetSceneObject()->SetName(Name().Replace("(Clone)", ""));
        m_OnFinish.Subscribe(this, [this] {
            if (PoolParent) PoolParent->Return(static_cast<T*>(this));
        });
    }

private:
    Subject<> m_OnFinish;
};

} // namespace Types
