/*
 * Grows the word list only on writing, so reading a number past its end gives false.
 */
#include "core/containers/BigBitFlag.h"

DESCRIBE(BigBitFlag, POSITIONAL, FIELD(mFlags));

void BigBitFlag::Write(int32_t n, bool flg) {
    if (mFlags.IsAbsent()) Clear();
    if (n < 0 || n >= MAX_LENGTH * 32) return;
    while (mFlags.Count() <= n / 32) mFlags.Add(0);
    const uint32_t bit = 1u << n % 32;
    mFlags[n / 32] = flg ? mFlags[n / 32] | bit : mFlags[n / 32] & ~bit;
}

bool BigBitFlag::Read(int32_t n) const {
    if (mFlags.IsAbsent()) mFlags = List<uint32_t>::Empty();
    if (n < 0 || n >= MAX_LENGTH * 32 || n / 32 >= mFlags.Count()) return false;
    return mFlags[n / 32] >> n % 32 & 1;
}
