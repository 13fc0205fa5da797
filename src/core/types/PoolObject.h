#pragma once

#include "core/types/ComponentEx.h"
#include "engine/async/Subject.h"
#include "engine/objects/ComponentPool.h"

namespace Types {

// Base of components that go back to their pool by themselves:
//     class Spark : public Types::PoolObject<Spark> { … OnFinish().Next(); … };
template <class T>
class PoolObject : public ComponentEx {
public:
    Ref<ComponentPool<T>> PoolParent;

    // Its holder is done with it.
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
