#include "engine/objects/Ref.h"

#include <cxxabi.h>

#include <cstdlib>
#include <cstring>

namespace engine {

namespace detail {
// Slot 0 means "no object".
static ObjectSlot g_NoSlots[1] = {{0, ObjectState::Gone}};
constinit ObjectSlot* g_ObjectSlots = g_NoSlots;
} // namespace detail

namespace {

using detail::g_ObjectSlots;
using detail::ObjectSlot;

// A plain variable, because objects are created before main and after the destruction of other statics.
constinit uint32_t g_Count = 1;
constinit uint32_t g_Capacity = 1;
constinit uint32_t g_FirstFree = 0;
constinit uint32_t g_LastId = 0;

void Grow() {
    const uint32_t capacity = g_Capacity < 1024 ? 1024 : g_Capacity * 2;
    auto* slots = static_cast<ObjectSlot*>(std::malloc(capacity * sizeof(ObjectSlot)));
    if (!slots) std::abort();
    std::memcpy(slots, g_ObjectSlots, g_Count * sizeof(ObjectSlot));
    if (g_Capacity > 1) std::free(g_ObjectSlots);
    g_ObjectSlots = slots;
    g_Capacity = capacity;
}

} // namespace

Object::Object() {
    if (g_FirstFree) {
        // A free slot stores the index of the next free one in place of an id, with the top bit set.
        m_Slot = g_FirstFree;
        g_FirstFree = g_ObjectSlots[m_Slot].Id & 0x7FFFFFFF;
    } else {
        if (g_Count == g_Capacity) Grow();
        m_Slot = g_Count++;
    }
    m_Id = ++g_LastId;
    g_ObjectSlots[m_Slot] = {m_Id, detail::ObjectState::Live};
}

Object::~Object() {
    g_ObjectSlots[m_Slot] = {g_FirstFree | 0x80000000, detail::ObjectState::Gone};
    g_FirstFree = m_Slot;
}

std::string ClassName(const std::type_info& type) {
    int status = 0;
    char* readable = abi::__cxa_demangle(type.name(), nullptr, nullptr, &status);
    std::string name = status == 0 ? readable : type.name();
    std::free(readable);
    name.resize(std::min(name.find('<'), name.size()));
    if (name.starts_with("engine::")) name.erase(0, 8);
    const std::string_view unnamed = "(anonymous namespace)::";
    for (size_t at; (at = name.find(unnamed)) != std::string::npos;) name.erase(at, unnamed.size());
    for (size_t at; (at = name.find("::")) != std::string::npos;) name.replace(at, 2, ".");
    return name;
}

void detail::ThrowGone(const std::type_info& type) { ThrowAbsent("a " + ClassName(type)); }

} // namespace engine
