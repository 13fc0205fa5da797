#pragma once

#include "engine/values/Error.h"

#include <memory>
#include <new>
#include <type_traits>
#include <utility>

namespace engine {

namespace detail {

// The calls are out of line: written out at every copy they would swell the game.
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

// A plain object that several owners share, or none. Equality is identity; use while absent throws.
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

    // The same object as another class, or none.
    template <class U>
    Shared<U> As() const {
        U* object = dynamic_cast<U*>(Get());
        return object ? Shared<U>(m_Object.Object, object) : nullptr;
    }
    // Counts the owners; kept as a std::weak_ptr it tells when the last one has gone.
    const std::shared_ptr<void>& Pointer() const { return m_Object.Object; }

    friend bool operator==(const Shared& a, const Shared& b) { return a.Get() == b.Get(); }
    friend bool operator==(const Shared& a, std::nullptr_t) { return !a; }

private:
    using Plain = std::remove_const_t<T>;

    detail::SharedOwner m_Object; // without the class, so that no class costs a compilation of its own
};

namespace detail {

// One block of memory holds the count of the owners and, behind it, the object.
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
        if constexpr (requires { last->EndMethods(); }) last->EndMethods(); // of an Object
        last->~T();
    };
    return {detail::ShareObject(block, destroy), object};
}

} // namespace engine

template <class T>
struct std::hash<engine::Shared<T>> {
    size_t operator()(const engine::Shared<T>& shared) const noexcept { return std::hash<T*>()(shared.Get()); }
};
