/*
 * Does the work of List that needs no element type: it chooses capacities and sorts index numbers,
 * by which List then moves its entries.
 */
#include "engine/values/List.h"

#include <vector>

namespace engine::detail {

uint32_t GrownCapacity(const RawList& list, size_t count) {
    constexpr size_t most = 0x7FFFFFFF;
    if (count > most) ThrowError(ErrorKind::Overflow, "a list of " + std::to_string(count) + " entries");
    // Doubling keeps repeated adding cheap: a full list of 4 gets 8 for a fifth entry, but a
    // request for 20 gets 20. The cap fits the 31 bits of Capacity.
    return static_cast<uint32_t>(std::min(most, std::max(count, static_cast<size_t>(list.Capacity) * 2)));
}

void SortNumbers(uint32_t* numbers, size_t count, bool (*less)(void* context, uint32_t a, uint32_t b), void* context) {
    // A merge sort. Every index is bounded by the loops, so that an inconsistent comparison can't lead out of bounds.
    std::vector<uint32_t> order(count), merged(count);
    for (size_t i = 0; i < count; ++i) order[i] = static_cast<uint32_t>(i);
    for (size_t width = 1; width < count; width *= 2) {
        for (size_t start = 0, to = 0; start < count; start += 2 * width) {
            size_t left = start, right = std::min(start + width, count);
            const size_t leftEnd = right, rightEnd = std::min(start + 2 * width, count);
            // The right entry goes first only if it is strictly less, which keeps the sort stable.
            while (left < leftEnd && right < rightEnd)
                merged[to++] = order[less(context, order[right], order[left]) ? right++ : left++];
            while (left < leftEnd) merged[to++] = order[left++];
            while (right < rightEnd) merged[to++] = order[right++];
        }
        // The merged runs are the input of the next pass.
        order.swap(merged);
    }
    std::copy(order.begin(), order.end(), numbers);
}

} // namespace engine::detail
