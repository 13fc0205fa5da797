#pragma once

#include "engine/objects/Ref.h"

namespace engine {

struct ProcessMark {};
// The owner of the few handlers and tasks that live as long as the program.
inline constexpr ProcessMark Process;

// The owner of a stored handler, a task or a delayed call, which end when it is destroyed.
class Owner {
public:
    Owner(Object* object);
    Owner(ProcessMark) : Owner(ProcessObject()) {}
    template <class T>
    Owner(const Ref<T>& object) : m_Object(object) {}

    bool IsPresent() const { return !m_Object.IsNull(); }
    const Ref<Object>& GetObject() const { return m_Object; }
    uint32_t Id() const { return m_Object.Id(); }
    // For messages: the class of the object.
    std::string Describe() const;

    friend bool operator==(const Owner& a, const Owner& b) { return a.m_Object == b.m_Object; }

private:
    static Object* ProcessObject();

    Ref<Object> m_Object;
};

} // namespace engine
