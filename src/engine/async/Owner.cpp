#include "engine/async/Owner.h"

namespace engine {

Owner::Owner(Object* object) : m_Object(object) {
    if (!object) ThrowAbsent("an owner");
}

Object* Owner::ProcessObject() {
    // Never destroyed, because handlers are still called while other statics are being destroyed.
    static Object* const process = new Object;
    return process;
}

std::string Owner::Describe() const {
    if (m_Object.IsGone()) return "a destroyed object";
    if (*this == Owner(Process)) return "the process";
    return ClassName(typeid(*m_Object));
}

} // namespace engine
