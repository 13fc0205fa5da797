#pragma once

#include <cstddef>
#include <cstdint>
#include <vector>

namespace engine {

// Finds entries by hash, for containers that store their entries in an array.
class HashIndex {
public:
    static constexpr size_t None = static_cast<size_t>(-1);

    // Returns the position with this hash for which equal(position) is true, or None.
    template <class Equal>
    size_t Find(size_t hash, Equal equal) const {
        const uint32_t mixed = Mix(hash);
        if (m_Slots.empty()) {
            for (size_t i = 0; i < m_Hashes.size(); ++i)
                if (m_Hashes[i] == mixed && equal(i)) return i;
            return None;
        }
        const size_t mask = m_Slots.size() - 1;
        for (size_t slot = mixed & mask; m_Slots[slot]; slot = (slot + 1) & mask) {
            const size_t position = m_Slots[slot] - 1;
            if (m_Hashes[position] == mixed && equal(position)) return position;
        }
        return None;
    }

    // Adds the hash of a new entry at the last position.
    void Append(size_t hash);
    // Removes an entry; the positions behind it decrease by one.
    void Remove(size_t position);
    void Clear();
    size_t Count() const { return m_Hashes.size(); }
    void Reserve(size_t count) { m_Hashes.reserve(count); }

private:
    static uint32_t Mix(size_t hash) {
        const uint64_t product = static_cast<uint64_t>(hash) * 0x9E3779B97F4A7C15ull;
        return static_cast<uint32_t>(product >> 32);
    }
    void Rebuild(size_t slots);

    std::vector<uint32_t> m_Hashes; // by position
    // Position + 1, or 0 if free. Empty until there are so many hashes that a linear search would be slower.
    std::vector<uint32_t> m_Slots;
};

} // namespace engine
