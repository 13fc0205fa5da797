#pragma once

#include <cstdint>

// Groups of players by what they have paid in the last 30 days, from 0 for nothing to 7. Sales are chosen by them.
namespace SpendSegments {

int32_t GetMySegment();      // in all
int32_t GetMySegmentARPPU(); // on average

} // namespace SpendSegments
