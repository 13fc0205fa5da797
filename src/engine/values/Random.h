#pragma once

#include "engine/values/List.h"
#include "engine/values/Text.h"

#include <cstdint>

namespace engine {

// A generator of its own sequence.
class RandomSource {
public:
    // Starts anywhere.
    RandomSource();
    explicit RandomSource(uint64_t seed) : m_State(seed) {}

    // Every bit is random.
    uint64_t Next();
    // From min up to, but not, end; min when nothing lies between.
    int32_t Range(int32_t min, int32_t end);
    // Both ends can come, and may be given in any order.
    float Range(float min, float max);
    // 0 to 1, both ends included.
    float Value();

private:
    uint64_t m_State;
};

// The engine's one generator, which all of the game draws from unless it needs a sequence of its own.
class Random {
public:
    static void Seed(uint64_t seed);
    static int32_t Range(int32_t min, int32_t end);
    static float Range(float min, float max);
    static float Value();
};

// From the system's secure source, so that they shift no sequence.
Bytes SecureBytes(size_t count);
// 32 lower-case hexadecimal digits that nobody else has.
Text NewIdentifier();

} // namespace engine
