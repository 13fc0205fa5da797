#pragma once

#include <cstdint>
#include <string_view>
#include <type_traits>

namespace engine {

class Text;

// Identifies a state or a parameter by its name, or by its number, which is the signed CRC-32 of the name. States also
// have a full name "Base Layer.Walk" and its number. 0 is invalid.
//     animator->Play("Walk");
//     animator->Play(AnimatorParameter::EF_Clear::State::EF_Open);
struct AnimationId {
    AnimationId(int32_t id) : Value(id) {}
    AnimationId(std::string_view name);
    AnimationId(const char* name) : AnimationId(std::string_view(name)) {}
    AnimationId(const Text& name);
    template <class E>
    requires std::is_enum_v<E> AnimationId(E id) : Value(static_cast<int32_t>(id)) {}

    int32_t Value;
    std::string_view Name; // for messages; empty if only the number is known
};

} // namespace engine
