/*
 * Steps four 32-bit words by shifts and XORs, and counts the draws.
 */
#include "puzzle/define/Xorshift.h"

#include "engine/values/DateTime.h"

Xorshift::Xorshift() : Xorshift(static_cast<int32_t>(engine::DateTime::LocalNow().Ticks())) {}

void Xorshift::SetSeed(int32_t seed) {
    constexpr uint32_t Base = 521288629;
    nowseed = seed;
    count = 0;
    x = Base;
    // 0, or all ones for a negative seed; x keeps the state from being all zero.
    y = static_cast<uint32_t>(seed >> 31);
    z = static_cast<uint32_t>(seed);
    w = z ^ Base;
}

uint32_t Xorshift::Next() {
    const uint32_t t = x ^ (x << 11);
    x = y;
    y = z;
    z = w;
    w = w ^ (w >> 19) ^ t ^ (t >> 8);
    ++count;
    return w;
}
