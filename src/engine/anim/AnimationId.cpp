/*
 * Turns a name into its number by hashing; Name only views the caller's characters, which must
 * outlive it.
 */
#include "engine/anim/AnimationId.h"

#include "engine/crypto/Digest.h"
#include "engine/values/Text.h"

namespace engine {

AnimationId::AnimationId(std::string_view name) : Value(static_cast<int32_t>(Digest::Crc32(name))), Name(name) {}
AnimationId::AnimationId(const Text& name) : AnimationId(name.View()) {}

} // namespace engine
