#include "core/hooks/Hook.h"

namespace {
// Hooks register themselves before main.
constinit const AnyHook* s_First = nullptr;
} // namespace

AnyHook::AnyHook(std::source_location place) : m_Place(place), m_Next(std::exchange(s_First, this)) {}

const AnyHook* AnyHook::First() { return s_First; }
