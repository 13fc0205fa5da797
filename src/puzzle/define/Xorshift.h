#pragma once

#include <cstdint>

// A 128-bit random number generator. The same seed gives the same numbers.
class Xorshift {
public:
    int32_t nowseed = 0, count = 0; // the number of draws since the seed was set

    Xorshift(); // takes the seed from the clock
    explicit Xorshift(int32_t seed) { SetSeed(seed); }
    void SetSeed(int32_t seed);
    uint32_t Next();
    friend bool operator==(const Xorshift&, const Xorshift&) = default;

private:
    uint32_t x = 0, y = 0, z = 0, w = 0;
};
