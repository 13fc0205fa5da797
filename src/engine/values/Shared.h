#pragma once

#include "engine/values/Error.h"

#include <memory>
#include <new>
#include <type_traits>
#include <utility>

namespace engine {

namespace detail {

// These functions aren't inline: inlined into every copy, they would bloat the program.
struct SharedOwner {
    std::shared_ptr<void> Object;

    SharedOwner() = default;
    SharedOwner(std::shared_ptr<void> owner, void* object) : Object(std::move(owner), object) {}
    SharedOwner(const SharedOwner& other) noexcept;
    SharedOwner(SharedOwner&& other) noexcept = default;
    SharedOwner& operator=(const SharedOwner& other) noexcept;
    SharedOwner& operator=(SharedOwner&& other) noexcept;
    ~SharedOwner();
};

} // namespace detail

// A shared pointer, which keeps its object alive; may be null. Scene objects and components have a Ref instead.
// Comparison is by identity, and access while null throws.
template <class T>
class Shared {
public:
    using Element = T;

    Shared() = default;
    Shared(std::nullptr_t) {}
    // The owner keeps the object alive.
    Shared(std::shared_ptr<void> owner, T* object) : m_Object(std::move(owner), const_cast<Plain*>(object)) {}
    template <class U>
    requires std::is_convertible_v<U*, T*> Shared(const Shared<U>& other) : Shared(other.Pointer(), other.Get()) {}
    template <class U>
    requires std::is_convertible_v<U*, T*> Shared(const std::shared_ptr<U>& other) : Shared(other, other.get()) {}

    explicit operator bool() const { return m_Object.Object != nullptr; }
    T* Get() const { return static_cast<T*>(m_Object.Object.get()); }
    T* operator->() const {
        if (!m_Object.Object) ThrowAbsent("a shared object");
        return Get();
    }
    T& operator*() const { return *operator->(); }

    // Casts to another class. Returns null if the object isn't of that class.
    template <class U>
    Shared<U> As() const {
        U* object = dynamic_cast<U*>(Get());
        return object ? Shared<U>(m_Object.Object, object) : nullptr;
    }
    // The reference count. As a std::weak_ptr it tells when the last owner is gone.
    const std::shared_ptr<void>& Pointer() const { return m_Object.Object; }

    friend bool operator==(const Shared& a, const Shared& b) { return a.Get() == b.Get(); }
    friend bool operator==(const Shared& a, std::nullptr_t) { return !a; }

private:
    using Plain = std::remove_const_t<T>;

    detail::SharedOwner m_Object; // untyped, so that it isn't compiled for each class
};

namespace detail {

// The reference count and the object share one block of memory: the header, then the object.
constexpr size_t SharedHeader = 48;
std::shared_ptr<void> ShareObject(void* block, void (*destroy)(void* object));

} // namespace detail

template <class T, class... Arguments>
Shared<T> New(Arguments&&... arguments) {
    static_assert(alignof(T) <= 16);
    if constexpr (requires(T & object) { object.weak_from_this(); })
        return std::make_shared<T>(std::forward<Arguments>(arguments)...);
    char* block = static_cast<char*>(::operator new(detail::SharedHeader + sizeof(T)));
    T* object;
    try {
        object = new (block + detail::SharedHeader) T(std::forward<Arguments>(arguments)...);
    } catch (...) {
        ::operator delete(block);
        throw;
    }
    const auto destroy = [](void* at) {
        T* const last = static_cast<T*>(at);
        if constexpr (requires { last->EndMethods(); }) last->EndMethods(); // only for an Object
        last->~T();
    };
    return {detail::ShareObject(block, destroy), object};
}

} // namespace engine

template <class T>
struct std::hash<engine::Shared<T>> {
    size_t operator()(const engine::Shared<T>& shared) const noexcept { return std::hash<T*>()(shared.Get()); }
};
