/*
 * Keeps the mixed hash of each array position and, from the ninth entry on, a table of position +
 * 1 that is probed linearly instead of walking all hashes.
 */
#include "engine/values/HashIndex.h"

namespace engine {

namespace {
constexpr size_t WalkedCount = 8;
}

void HashIndex::Append(size_t hash) {
    m_Hashes.push_back(Mix(hash));
    const size_t count = m_Hashes.size();
    if (m_Slots.empty() && count <= WalkedCount) return;
    // At most half the slots are used, so a probe always meets a free one: the 17th hash makes 34
    // > 32 and doubles the table.
    if (count * 2 > m_Slots.size()) {
        Rebuild(m_Slots.empty() ? 32 : m_Slots.size() * 2);
        return;
    }
    const size_t mask = m_Slots.size() - 1;
    size_t slot = m_Hashes.back() & mask;
    while (m_Slots[slot]) slot = (slot + 1) & mask;
    m_Slots[slot] = static_cast<uint32_t>(count);
}

void HashIndex::Remove(size_t position) {
    m_Hashes.erase(m_Hashes.begin() + position);
    // The positions behind the gap have shifted, so the stored numbers are stale.
    if (!m_Slots.empty()) Rebuild(m_Slots.size());
}

void HashIndex::Clear() {
    m_Hashes.clear();
    m_Slots.clear();
}

void HashIndex::Rebuild(size_t slots) {
    m_Slots.assign(slots, 0);
    const size_t mask = slots - 1;
    for (size_t i = 0; i < m_Hashes.size(); ++i) {
        size_t slot = m_Hashes[i] & mask;
        while (m_Slots[slot]) slot = (slot + 1) & mask;
        m_Slots[slot] = static_cast<uint32_t>(i + 1);
    }
}

} // namespace engine
