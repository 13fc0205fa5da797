#pragma once

#include <cstdint>
#include <string>
#include <typeinfo>

namespace engine {

namespace detail {

// Objects are known by their number in one table, so that a reference can tell what became of its object.
enum class ObjectState : uint8_t { Live, Leaving, Gone };
struct ObjectSlot {
    uint32_t Id;
    ObjectState State;
};
extern ObjectSlot* g_ObjectSlots;

} // namespace detail

// Base of all that can be referred to by Ref and can own callbacks, subscriptions and tasks: scene objects,
// components, and plain objects that derive from it. Main thread only.
class Object {
public:
    Object();
    virtual ~Object();
    Object(const Object&) = delete;
    Object& operator=(const Object&) = delete;

    // Positive, and never given twice in a run.
    uint32_t Id() const { return m_Id; }
    // False from the moment in which its destruction was asked for.
    bool IsLive() const { return detail::g_ObjectSlots[m_Slot].State == detail::ObjectState::Live; }

    // Ends the coroutines that are methods of this object, whoever runs them, while what they clean up is still there.
    // Components, scene objects and what New made do so by themselves before they are freed.
    void EndMethods() const;

protected:
    // From now on every test says that this object is absent; its memory still holds.
    void MarkLeaving() { detail::g_ObjectSlots[m_Slot].State = detail::ObjectState::Leaving; }
    // Access through references throws from now on.
    void MarkGone() { detail::g_ObjectSlots[m_Slot].State = detail::ObjectState::Gone; }

private:
    friend class Lifecycle;
    template <class T>
    friend class Ref;

    uint32_t m_Slot;
    uint32_t m_Id;
};

// "Parts.Door" for Parts::Door; the engine's namespace is left out.
std::string ClassName(const std::type_info& type);

} // namespace engine
