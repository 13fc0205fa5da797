#pragma once

#include "engine/describe/Describe.h"
#include "engine/objects/Component.h"

namespace engine {

// What a template binds to an event of a widget: an operation of a component, with the value that is given here or
// with the event's own.
struct AuthoredCall {
    Ref<Component> Target;
    Text Operation;
    bool PassesEvent = false;
    int32_t Integer = 0;
    float Float = 0;
    bool Flag = false;
    Text String;
    Ref<Object> Argument;

    // An operation that the target does not have is logged and ignored.
    void Call(const OperationValue& event) const;

    friend bool operator==(const AuthoredCall&, const AuthoredCall&) = default;
    DESCRIBED(AuthoredCall);
};

} // namespace engine
