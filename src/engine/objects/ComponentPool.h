#pragma once

#include "engine/objects/SceneObject.h"

#include <functional>

namespace engine {

// Reuses components together with their objects, in the order in which they were returned.
//     ComponentPool<NoticeItem> m_Items{[this] { return Instantiate(m_Template, m_Content); }};
//     const Ref<NoticeItem> item = m_Items.Rent();
//     m_Items.Return(item);
template <class T>
class ComponentPool : public Object {
public:
    explicit ComponentPool(std::function<Ref<T>()> make) : m_Make(std::move(make)) {}

    // Takes a component from the pool, or creates one if the pool is empty.
    Ref<T> Rent() {
        Ref<T> component;
        while (!component && !m_Waiting.IsEmpty()) {
            component = m_Waiting.First();
            m_Waiting.RemoveAt(0);
        }
        if (!component) component = m_Make();
        OnRent(component);
        return component;
    }
    // Returns a component to the pool. Returning it twice has no effect.
    void Return(Ref<T> component) {
        if (!component || m_Waiting.Contains(component)) return;
        OnReturn(component);
        m_Waiting.Add(component);
    }
    // The number of components in the pool.
    int Count() const { return m_Waiting.Count(); }
    // Destroys the components in the pool.
    void Clear() {
        for (const Ref<T>& component : std::exchange(m_Waiting, {}))
            if (component) Destroy(component->GetSceneObject());
    }

protected:
    virtual void OnRent(Ref<T> component) { component->GetSceneObject()->SetActive(true); }
    virtual void OnReturn(Ref<T> component) { component->GetSceneObject()->SetActive(false); }

private:
    std::function<Ref<T>()> m_Make;
    List<Ref<T>> m_Waiting;
};

} // namespace engine
