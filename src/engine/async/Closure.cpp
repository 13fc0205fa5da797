/*
 * Keeps the captures of a function object either as bytes in the closure or behind m_Far, where
 * m_Destroy is set and frees them.
 */
#include "engine/async/Closure.h"

#include <cstring>

namespace engine::detail {

// The unused bytes are zeroed, because IsSame compares the whole buffer.
Closure::Closure(void (*code)(), const void* captured, size_t size) : m_Code(code), m_Captured{} {
    std::memcpy(m_Captured, captured, size);
}

Closure::Closure(void (*code)(), void* captured, void (*destroy)(void*))
    : m_Code(code), m_Destroy(destroy), m_Far(captured) {}

Closure::Closure(Closure&& other) noexcept : m_Code(other.m_Code), m_Destroy(std::exchange(other.m_Destroy, nullptr)) {
    // Copies the buffer or the far pointer, whichever is in use; other has lost m_Destroy, so the
    // captures are freed once.
    std::memcpy(m_Captured, other.m_Captured, sizeof(m_Captured));
}

Closure& Closure::operator=(Closure&& other) noexcept {
    if (this == &other) return *this;
    Release();
    m_Code = other.m_Code;
    m_Destroy = std::exchange(other.m_Destroy, nullptr);
    std::memcpy(m_Captured, other.m_Captured, sizeof(m_Captured));
    return *this;
}

void Closure::Release() {
    if (const auto destroy = std::exchange(m_Destroy, nullptr)) destroy(m_Far);
}

bool Closure::IsSame(const Closure& other) const {
    return m_Code == other.m_Code && !m_Destroy && std::memcmp(m_Captured, other.m_Captured, sizeof(m_Captured)) == 0;
}

} // namespace engine::detail
