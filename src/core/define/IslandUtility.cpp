/*
 * Turns a mask with one bit into that bit's number: 8 gives 3, while 0 and 6 give -1.
 */
#include "core/define/IslandUtility.h"

#include <bit>

namespace Define::IslandUtility {

int32_t GetIndexFromMask(int32_t mask) {
    // The bit functions accept only unsigned types; the cast also lets the sign bit count, as 31.
    const uint32_t bits = static_cast<uint32_t>(mask);
    return std::has_single_bit(bits) ? std::countr_zero(bits) : -1;
}

} // namespace Define::IslandUtility
