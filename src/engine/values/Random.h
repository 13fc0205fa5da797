#pragma once

#include "engine/values/List.h"
#include "engine/values/Text.h"

#include <cstdint>

namespace engine {

// A random number generator with its own sequence.
class RandomSource {
public:
    // Seeds itself randomly.
    RandomSource();
    explicit RandomSource(uint64_t seed) : m_State(seed) {}

    // Returns 64 random bits.
    uint64_t Next();
    // Returns a number from min up to, but not including, end; min if the range is empty.
    int32_t Range(int32_t min, int32_t end);
    // Returns a number between both limits, inclusive, in any order.
    float Range(float min, float max);
    // Returns a number from 0 to 1, inclusive.
    float Value();

private:
    uint64_t m_State;
};

// The shared generator of the game. Code that needs its own sequence uses a RandomSource.
class Random {
public:
    static void Seed(uint64_t seed);
    static int32_t Range(int32_t min, int32_t end);
    static float Range(float min, float max);
    static float Value();
};

// Returns bytes from the system's secure generator; they don't affect other sequences.
Bytes SecureBytes(size_t count);
// Returns a unique identifier of 32 lower-case hexadecimal digits.
Text NewIdentifier();

} // namespace engine
