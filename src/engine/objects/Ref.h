#pragma once

#include "engine/objects/Object.h"
#include "engine/values/Error.h"

#include <functional>
#include <type_traits>
#include <typeinfo>

namespace engine {

namespace detail {
[[noreturn, gnu::cold]] void ThrowGone(const std::type_info& type);
}

// A checked pointer to an Object, or to an interface that an Object implements. It doesn't keep the object alive. The
// object is live, leaving (its destruction was requested) or gone. The Ref is null in the last two states; access still
// works while the object is leaving, and throws when it is gone. Comparison is by identity in every state.
template <class T>
class Ref {
public:
    using Element = T;

    Ref() = default;
    Ref(std::nullptr_t) {}
    Ref(T* object) {
        if (!object) return;
        const Object* identity;
        if constexpr (std::is_convertible_v<T*, const Object*>) identity = object;
        else identity = dynamic_cast<const Object*>(object);
        if (!identity) ThrowError(ErrorKind::Argument, "a reference needs an engine object");
        m_Pointer = object;
        m_Slot = identity->m_Slot;
        m_Id = identity->m_Id;
    }
    template <class U>
    requires(std::is_convertible_v<U*, T*> && !std::is_same_v<U, T>) Ref(const Ref<U>& other)
        : m_Pointer(other.IsGone() ? nullptr : other.m_Pointer), m_Slot(other.m_Slot), m_Id(other.m_Id) {}

    explicit operator bool() const { return !IsNull(); }
    bool IsNull() const {
        const detail::ObjectSlot slot = detail::g_ObjectSlots[m_Slot];
        return slot.Id != m_Id || slot.State != detail::ObjectState::Live;
    }
    bool IsGone() const {
        const detail::ObjectSlot slot = detail::g_ObjectSlots[m_Slot];
        return slot.Id != m_Id || slot.State == detail::ObjectState::Gone;
    }

    // Returns the object while it is live, else null.
    T* Get() const { return IsNull() ? nullptr : m_Pointer; }
    T* operator->() const {
        if (IsGone()) detail::ThrowGone(typeid(T));
        return m_Pointer;
    }
    T& operator*() const { return *operator->(); }

    // Casts to a derived class or another interface. Returns null if the object doesn't have it.
    template <class U>
    Ref<U> As() const {
        return IsGone() ? Ref<U>() : Ref<U>(dynamic_cast<U*>(m_Pointer));
    }
    // True if the object is exactly of this class, not of a derived one.
    template <class U>
    bool IsExactly() const {
        return !IsGone() && typeid(*m_Pointer) == typeid(U);
    }

    // The id of the object, or 0 if the reference was never set.
    uint32_t Id() const { return m_Id; }

    template <class U>
    bool operator==(const Ref<U>& other) const {
        return m_Id == other.Id();
    }
    bool operator==(std::nullptr_t) const { return IsNull(); }
    bool operator==(const T* object) const { return object ? m_Id == Ref(const_cast<T*>(object)).m_Id : IsNull(); }

private:
    template <class U>
    friend class Ref;

    T* m_Pointer = nullptr;
    uint32_t m_Slot = 0;
    uint32_t m_Id = 0;
};

} // namespace engine

template <class T>
struct std::hash<engine::Ref<T>> {
    size_t operator()(const engine::Ref<T>& ref) const noexcept { return ref.Id(); }
};
