#pragma once

#include <cstdint>

// Groups of players by what they have paid in the last 30 days, from 0 (nothing) to 7. The server chooses sales by
// them.
namespace SpendSegments {

int32_t GetMySegment();      // by the total amount
int32_t GetMySegmentARPPU(); // by the average amount

} // namespace SpendSegments
