#pragma once

#include <cstdint>

// A generator of 128 bits whose numbers repeat with its seed.
class Xorshift {
public:
    int32_t nowseed = 0, count = 0; // the numbers drawn since

    Xorshift(); // by the clock
    explicit Xorshift(int32_t seed) { SetSeed(seed); }
    void SetSeed(int32_t seed);
    uint32_t Next();
    friend bool operator==(const Xorshift&, const Xorshift&) = default;

private:
    uint32_t x = 0, y = 0, z = 0, w = 0;
};
