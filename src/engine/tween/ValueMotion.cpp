/*
 * Blends a value from the start that its getter returns to its end, and passes the result to the
 * setter. Begin must run before Apply, and Length before Begin, because Begin turns a relative end
 * into an absolute one.
 */
#include "engine/tween/ValueMotion.h"

#include "engine/values/Color.h"
#include "engine/values/Vector4.h"

#include <cmath>

namespace engine::detail {

namespace {

template <class T>
T Between(const T& start, const T& end, float share) {
    if constexpr (std::is_integral_v<T>) {
        // Computes in double and rounds to the nearest integer: from 0 to 3, share 0.5 gives 2.
        return start + std::llround((static_cast<double>(end) - static_cast<double>(start)) * share);
    } else {
        return start + (end - start) * share;
    }
}

template <class T>
float LengthOf(const T& way) {
    if constexpr (std::is_arithmetic_v<T>) return std::abs(static_cast<float>(way));
    else if constexpr (std::is_same_v<T, Color>)
        return std::sqrt(way.r * way.r + way.g * way.g + way.b * way.b + way.a * way.a);
    else return way.Length();
}

} // namespace

template <class T>
void ValueMotion<T>::Begin(bool relative) {
    m_Start = Read();
    if (relative) m_End = m_Start + m_End;
}

template <class T>
void ValueMotion<T>::Apply(float share, int rounds) {
    // Uses the exact end value, without rounding errors.
    T value = share == 1 ? m_End : Between(m_Start, m_End, share);
    // Each finished round shifts the value by the whole way: from 10 to 15, round 2 starts at 20.
    if (rounds)
        value = value + (m_End - m_Start) * static_cast<std::conditional_t<std::is_arithmetic_v<T>, T, float>>(rounds);
    m_Set.Call<T>(value);
}

template <class T>
float ValueMotion<T>::Length(bool relative) {
    // A relative end is itself the way, as long as Begin hasn't added the start to it.
    return LengthOf<T>(relative ? m_End : m_End - Read());
}

// The members are defined in this source file, so another type needs its own line here to link.
template class ValueMotion<float>;
template class ValueMotion<double>;
template class ValueMotion<int32_t>;
template class ValueMotion<int64_t>;
template class ValueMotion<Vector2>;
template class ValueMotion<Vector3>;
template class ValueMotion<Vector4>;
template class ValueMotion<Color>;

} // namespace engine::detail
