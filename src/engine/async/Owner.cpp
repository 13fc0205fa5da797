#include "engine/async/Owner.h"

#include <cxxabi.h>

#include <cstdlib>

namespace engine {

Owner::Owner(Object* object) : m_Object(object) {
    if (!object) ThrowAbsent("an owner");
}

Object* Owner::ProcessObject() {
    // Never freed: handlers are still called while other statics end.
    static Object* const process = new Object;
    return process;
}

std::string Owner::Describe() const {
    if (m_Object.IsGone()) return "a destroyed object";
    if (*this == Owner(Process)) return "the process";
    const char* name = typeid(*m_Object).name();
    char* readable = abi::__cxa_demangle(name, nullptr, nullptr, nullptr);
    const std::string result = readable ? readable : name;
    std::free(readable);
    return result;
}

} // namespace engine
