#pragma once

#include "engine/objects/Object.h"

#include <type_traits>

namespace engine {

class Component;
class Drawable;
struct RecordInfo;

// The handlers that are only called if a class overrides them. OnAwake, OnEnable, OnDisable and OnDestroy are always
// called.
enum Handler : uint16_t {
    HandlesStart = 1,
    HandlesUpdate = 2,
    HandlesLateUpdate = 4,
    HandlesPause = 8,
    HandlesFocus = 16,
    HandlesQuit = 32,
    HandlesWillDraw = 64,
    HandlesDraw = 128, // set for every Drawable
};

// Roles that the engine often searches for. A class sets them by defining its own Component::Roles.
enum ComponentRole : uint8_t {
    IsRect = 1,
    IsGraphic = 2,
    IsCanvasPart = 4, // canvases, groups and masks
    IsLayoutItem = 8,
    IsLayoutController = 16, // computes sizes
    IsLayoutGroup = 32,      // also places the children
};

// The engine's information about a component class.
struct ComponentClass {
    std::string Name;
    uint16_t Handlers;
    uint8_t Roles;
    int UpdateOrder;
    Component* (*Make)();
    void* (*ToRecord)(Component* component); // converts to the type that the description uses
    // The fields and operations, if the class is registered with COMPONENT.
    const RecordInfo* Description = nullptr;

    // Returns the fields as the type of a record, to be used with ToRecord. Only for registered classes.
    TypeInfo Fields() const;

    // Finds a class by its exact name, with dots for namespaces: "Parts.Door". Returns null if it is unknown.
    static const ComponentClass* Find(std::string_view name);
    static void Register(ComponentClass& type, const RecordInfo& description);
};

// Registers a component class by its name, with its fields and operations as in DESCRIBE. Belongs in the source of the
// class.
//     COMPONENT(Door, BASE(Gate), FIELD(m_Hinge), OPERATION(Open));
#define COMPONENT(Class, ...)     \
    DESCRIBE(Class, __VA_ARGS__); \
    [[maybe_unused]] static const bool ENGINE_NAME(s_Registered, __COUNTER__) = ::engine::detail::Register<Class>()

namespace detail {

// A handler that is private in T counts as overridden.
#define ENGINE_OVERRIDES(Name) (!requires { requires std::is_same_v<decltype(&T::Name), decltype(&Base::Name)>; })
template <class T, class Base = Component>
constexpr uint16_t HandlersOf() {
    return (ENGINE_OVERRIDES(OnStart) ? HandlesStart : 0) | (ENGINE_OVERRIDES(OnUpdate) ? HandlesUpdate : 0) |
           (ENGINE_OVERRIDES(OnLateUpdate) ? HandlesLateUpdate : 0) | (ENGINE_OVERRIDES(OnPause) ? HandlesPause : 0) |
           (ENGINE_OVERRIDES(OnFocus) ? HandlesFocus : 0) | (ENGINE_OVERRIDES(OnQuit) ? HandlesQuit : 0) |
           (ENGINE_OVERRIDES(OnWillDraw) ? HandlesWillDraw : 0) | (std::is_base_of_v<Drawable, T> ? HandlesDraw : 0);
}
#undef ENGINE_OVERRIDES

} // namespace detail

namespace detail {

template <class T>
ComponentClass& MutableClassOf() {
    static ComponentClass type = {ClassName(typeid(T)),
                                  HandlersOf<T>(),
                                  T::Roles,
                                  T::UpdateOrder,
                                  []() -> Component* { return new T; },
                                  [](Component* component) -> void* { return static_cast<T*>(component); }};
    return type;
}

template <class T>
bool Register() {
    ComponentClass::Register(MutableClassOf<T>(), DescriptionOf<T>());
    return true;
}

} // namespace detail

template <class T>
const ComponentClass& ClassOf() {
    return detail::MutableClassOf<T>();
}

} // namespace engine
