#pragma once

#include "core/Prelude.h"

namespace Types {

template <class T>
using RefArrayEnumerator = decltype(std::declval<List<T>&>().begin());

// Iterates over a list so that the loop can change the elements.
template <class T>
class RefArrayEnumerable {
public:
    explicit RefArrayEnumerable(List<T>& array) : m_Array(array) {}

    RefArrayEnumerator<T> begin() const { return m_Array.begin(); }
    EndMark end() const { return {}; }

private:
    List<T>& m_Array;
};

} // namespace Types
