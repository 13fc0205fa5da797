#pragma once

#include "engine/describe/TypeInfo.h"

// A method that templates, clip events and messages can call by its name, with at most one parameter:
//     COMPONENT(Door, FIELD(m_Hinge), OPERATION(Open), OPERATION(SetAngle));
#define OPERATION(Method)                                                                                 \
    ::engine::Field {                                                                                     \
        #Method, &::engine::detail::OperationType<DescribedClass, &DescribedClass::Method>                \
    }

namespace engine {

// The argument of an operation. It contains several values, and the operation takes the one that fits its parameter, or
// all of them.
struct OperationValue {
    int32_t Integer = 0;
    float Float = 0;
    bool Flag = false;
    Text String;
    Ref<Object> Target;
};

namespace detail {

template <class Parameter>
Parameter TakeValue(const OperationValue& value) {
    if constexpr (std::is_same_v<Parameter, OperationValue>) return value;
    else if constexpr (std::is_same_v<Parameter, bool>) return value.Flag;
    else if constexpr (std::is_integral_v<Parameter> || std::is_enum_v<Parameter>) return Parameter(value.Integer);
    else if constexpr (std::is_floating_point_v<Parameter>) return value.Float;
    else if constexpr (std::is_constructible_v<Parameter, const Text&>) return value.String;
    else return value.Target.As<typename Parameter::Element>();
}

template <class T, class Return, class... Parameters>
void CallWithValue(T& object, auto method, const OperationValue& value) {
    static_assert(sizeof...(Parameters) <= 1, "an operation has one parameter or none");
    const auto call = [&]() -> Return { return (object.*method)(TakeValue<std::remove_cvref_t<Parameters>>(value)...); };
    // Coroutines are started on their component.
    if constexpr (requires { object.StartRoutine(call()); }) object.StartRoutine(call());
    else call();
}
template <class T, class C, class Return, class... Parameters>
void CallOperation(T& object, Return (C::*method)(Parameters...), const OperationValue& value) {
    CallWithValue<T, Return, Parameters...>(object, method, value);
}
template <class T, class C, class Return, class... Parameters>
void CallOperation(T& object, Return (C::*method)(Parameters...) const, const OperationValue& value) {
    CallWithValue<T, Return, Parameters...>(object, method, value);
}

template <class T, auto Method>
inline constexpr TypeInfo OperationType{
    .Kind = TypeKind::Operation, .Size = 0, .Call = [](void* object, const OperationValue& value) {
        CallOperation(*static_cast<T*>(object), Method, value);
    }};

} // namespace detail

} // namespace engine
