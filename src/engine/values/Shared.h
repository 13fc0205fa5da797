#pragma once

#include "engine/values/Error.h"

#include <memory>

namespace engine {

// A plain object that several owners share, or none. Equality is identity; use while absent throws.
template <class T>
class Shared {
public:
    using Element = T;

    Shared() = default;
    Shared(std::nullptr_t) {}
    Shared(std::shared_ptr<T> object) : m_Object(std::move(object)) {}
    template <class U>
        requires std::is_convertible_v<U*, T*>
    Shared(const Shared<U>& other) : m_Object(other.Pointer()) {}

    explicit operator bool() const { return m_Object != nullptr; }
    T* Get() const { return m_Object.get(); }
    T* operator->() const {
        if (!m_Object) ThrowAbsent("a shared object");
        return m_Object.get();
    }
    T& operator*() const { return *operator->(); }

    // The same object as another class, or none.
    template <class U>
    Shared<U> As() const {
        return std::dynamic_pointer_cast<U>(m_Object);
    }
    const std::shared_ptr<T>& Pointer() const { return m_Object; }

    friend bool operator==(const Shared& a, const Shared& b) { return a.m_Object == b.m_Object; }
    friend bool operator==(const Shared& a, std::nullptr_t) { return a.m_Object == nullptr; }

private:
    std::shared_ptr<T> m_Object;
};

template <class T, class... Arguments>
Shared<T> New(Arguments&&... arguments) {
    return std::make_shared<T>(std::forward<Arguments>(arguments)...);
}

} // namespace engine

template <class T>
struct std::hash<engine::Shared<T>> {
    size_t operator()(const engine::Shared<T>& shared) const noexcept { return std::hash<T*>()(shared.Get()); }
};
