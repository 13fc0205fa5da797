#pragma once

#include <cstdint>
#include <string>
#include <typeinfo>

namespace engine {

namespace detail {

// The state of an object. It is stored in one table, where it outlives the object, so that references can check it.
enum class ObjectState : uint8_t { Live, Leaving, Gone };
struct ObjectSlot {
    uint32_t Id;
    ObjectState State;
};
extern ObjectSlot* g_ObjectSlots;

} // namespace detail

// The base class of everything that a Ref can refer to, and that can own callbacks, subscriptions and tasks: scene
// objects, components, and other classes derived from it. Main thread only.
class Object {
public:
    Object();
    virtual ~Object();
    Object(const Object&) = delete;
    Object& operator=(const Object&) = delete;

    // A positive number that is unique during a run.
    uint32_t Id() const { return m_Id; }
    // False as soon as its destruction was requested.
    bool IsLive() const { return detail::g_ObjectSlots[m_Slot].State == detail::ObjectState::Live; }

    // Ends the coroutines that are methods of this object, while the destructors of their locals can still use it.
    // Called automatically for components, scene objects and objects created by New.
    void EndMethods() const;

protected:
    // From now on references to the object are null, but its memory is still valid.
    void MarkLeaving() { detail::g_ObjectSlots[m_Slot].State = detail::ObjectState::Leaving; }
    // From now on access through references throws.
    void MarkGone() { detail::g_ObjectSlots[m_Slot].State = detail::ObjectState::Gone; }

private:
    friend class Lifecycle;
    template <class T>
    friend class Ref;

    uint32_t m_Slot;
    uint32_t m_Id;
};

// Returns the name of a class with dots for namespaces, such as "Parts.Door". The engine's namespace is omitted.
std::string ClassName(const std::type_info& type);

} // namespace engine
