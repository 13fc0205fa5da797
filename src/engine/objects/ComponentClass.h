#pragma once

#include "engine/objects/Object.h"

#include <type_traits>

namespace engine {

class Component;

// The handlers that a class overrides; the others are never called.
enum Handler : uint16_t {
    HandlesStart = 1,
    HandlesUpdate = 2,
    HandlesLateUpdate = 4,
    HandlesPause = 8,
    HandlesFocus = 16,
    HandlesQuit = 32,
    HandlesWillDraw = 64,
};

// What the engine knows of a component class; one for each class.
struct ComponentClass {
    std::string Name; // without namespaces and enclosing classes
    uint16_t Handlers;
    int UpdateOrder;
    Component* (*Make)();
};

namespace detail {

// A handler that is private in T counts as overridden.
#define ENGINE_OVERRIDES(Name) (!requires { requires std::is_same_v<decltype(&T::Name), decltype(&Base::Name)>; })
template <class T, class Base = Component>
constexpr uint16_t HandlersOf() {
    return (ENGINE_OVERRIDES(OnStart) ? HandlesStart : 0) | (ENGINE_OVERRIDES(OnUpdate) ? HandlesUpdate : 0) |
           (ENGINE_OVERRIDES(OnLateUpdate) ? HandlesLateUpdate : 0) | (ENGINE_OVERRIDES(OnPause) ? HandlesPause : 0) |
           (ENGINE_OVERRIDES(OnFocus) ? HandlesFocus : 0) | (ENGINE_OVERRIDES(OnQuit) ? HandlesQuit : 0) |
           (ENGINE_OVERRIDES(OnWillDraw) ? HandlesWillDraw : 0);
}
#undef ENGINE_OVERRIDES

} // namespace detail

template <class T>
const ComponentClass& ClassOf() {
    static const ComponentClass made = {ShortClassName(typeid(T)), detail::HandlersOf<T>(), T::UpdateOrder,
                                        []() -> Component* { return new T; }};
    return made;
}

} // namespace engine
