#pragma once

#include "engine/describe/Describe.h"
#include "engine/objects/Component.h"

namespace engine {

// Binds an event of a widget, in a template, to an operation of a component. The operation gets the event's own value
// if PassesEvent is set, and otherwise the values given here.
struct AuthoredCall {
    Ref<Component> Target;
    Text Operation;
    bool PassesEvent = false;
    int32_t Integer = 0;
    float Float = 0;
    bool Flag = false;
    Text String;
    Ref<Object> Argument;

    // Calls the operation. If the target doesn't have it, that is logged and nothing happens.
    void Call(const OperationValue& event) const;

    friend bool operator==(const AuthoredCall&, const AuthoredCall&) = default;
    DESCRIBED(AuthoredCall);
};

} // namespace engine
