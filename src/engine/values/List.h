#pragma once

#include "engine/values/Error.h"

#include <algorithm>
#include <cstdint>
#include <initializer_list>
#include <type_traits>
#include <vector>

namespace engine {

namespace detail {
struct BoolCell {
    bool Value;
    BoolCell(bool value = false) : Value(value) {}
    operator bool&() { return Value; }
    operator const bool&() const { return Value; }
};
} // namespace detail

struct EndMark {};

// A growable row of values that may be absent. Adding makes an absent list present.
// Loops go by index and read the size again at each step, so a body may change the list it walks;
// take entries by value there, or walk a Snapshot().
template <class T>
class List {
    // std::vector<bool> has no addressable entries.
    using Cell = std::conditional_t<std::is_same_v<T, bool>, detail::BoolCell, T>;

public:
    using Element = T;

    List() = default;
    List(std::nullptr_t) {}
    List(std::initializer_list<T> values) : m_Cells(values.begin(), values.end()), m_Present(true) {}
    static List Empty() {
        List list;
        list.m_Present = true;
        return list;
    }
    static List OfSize(size_t count, const T& value = T()) {
        List list = Empty();
        list.m_Cells.assign(count, value);
        return list;
    }

    bool IsAbsent() const { return !m_Present; }
    bool IsEmpty() const { return m_Cells.empty(); }
    int Count() const { return static_cast<int>(m_Cells.size()); }

    T& operator[](long long index) {
        if (static_cast<unsigned long long>(index) >= m_Cells.size()) ThrowIndex(index, m_Cells.size());
        return m_Cells[index];
    }
    const T& operator[](long long index) const { return const_cast<List&>(*this)[index]; }
    T& First() { return (*this)[0]; }
    T& Last() { return (*this)[Count() - 1]; }
    const T& First() const { return (*this)[0]; }
    const T& Last() const { return (*this)[Count() - 1]; }

    T& Add(T value) {
        m_Present = true;
        m_Cells.push_back(std::move(value));
        return m_Cells.back();
    }
    void AddAll(const List& more) {
        const size_t count = more.m_Cells.size(); // more may be this list
        Reserve(m_Cells.size() + count);
        for (size_t i = 0; i < count; ++i) m_Cells.push_back(more.m_Cells[i]);
        m_Present = true;
    }
    void Insert(long long index, T value) {
        if (static_cast<unsigned long long>(index) > m_Cells.size()) ThrowIndex(index, m_Cells.size());
        m_Cells.insert(m_Cells.begin() + index, std::move(value));
        m_Present = true;
    }
    void RemoveAt(long long index) {
        (*this)[index];
        m_Cells.erase(m_Cells.begin() + index);
    }
    // Removes the first entry equal to value and tells whether there was one.
    bool Remove(const T& value) {
        const int index = IndexOf(value);
        if (index >= 0) RemoveAt(index);
        return index >= 0;
    }
    template <class Test>
    int RemoveIf(Test test) {
        return static_cast<int>(std::erase_if(m_Cells, [&](const Cell& cell) { return test(static_cast<const T&>(cell)); }));
    }
    void Clear() { m_Cells.clear(); }
    void Resize(size_t count) {
        m_Cells.resize(count);
        m_Present = true;
    }
    void Reserve(size_t count) {
        if (count > m_Cells.capacity()) m_Cells.reserve(std::max(count, m_Cells.capacity() * 2));
    }

    int IndexOf(const T& value) const {
        for (size_t i = 0; i < m_Cells.size(); ++i)
            if (static_cast<const T&>(m_Cells[i]) == value) return static_cast<int>(i);
        return -1;
    }
    bool Contains(const T& value) const { return IndexOf(value) >= 0; }
    // The first entry that passes, or none.
    template <class Test>
    T* Find(Test test) {
        for (T& value : *this)
            if (test(value)) return &value;
        return nullptr;
    }
    template <class Test>
    const T* Find(Test test) const {
        return const_cast<List&>(*this).Find(test);
    }

    // Stable, and in bounds whatever the comparison answers.
    template <class Less>
    void Sort(Less less);
    void Sort() {
        Sort([](const T& a, const T& b) { return a < b; });
    }

    List Snapshot() const { return *this; }

    // Contiguous, Count() entries.
    T* Data() { return reinterpret_cast<T*>(m_Cells.data()); }
    const T* Data() const { return reinterpret_cast<const T*>(m_Cells.data()); }

    template <class Owner, class Value>
    struct Iterator {
        Owner* Of;
        size_t Index;
        Value& operator*() const { return Of->m_Cells[Index]; }
        Iterator& operator++() {
            ++Index;
            return *this;
        }
        bool operator!=(EndMark) const { return Index < Of->m_Cells.size(); }
    };
    auto begin() { return Iterator<List, T>{this, 0}; }
    auto begin() const { return Iterator<const List, const T>{this, 0}; }
    EndMark end() const { return {}; }

    friend bool operator==(const List& a, const List& b) {
        if (a.m_Present != b.m_Present || a.m_Cells.size() != b.m_Cells.size()) return false;
        for (size_t i = 0; i < a.m_Cells.size(); ++i)
            if (!(static_cast<const T&>(a.m_Cells[i]) == static_cast<const T&>(b.m_Cells[i]))) return false;
        return true;
    }

private:
    std::vector<Cell> m_Cells;
    bool m_Present = false;
};

using Bytes = List<uint8_t>;

template <class T>
template <class Less>
void List<T>::Sort(Less less) {
    // Merges runs of growing width. Every index is bounded by the loops, never by an answer of less,
    // and the entries move only when all comparisons are done, since one may throw.
    const size_t count = m_Cells.size();
    std::vector<uint32_t> order(count), merged(count);
    for (size_t i = 0; i < count; ++i) order[i] = static_cast<uint32_t>(i);
    for (size_t width = 1; width < count; width *= 2) {
        for (size_t start = 0, to = 0; start < count; start += 2 * width) {
            size_t left = start, right = std::min(start + width, count);
            const size_t leftEnd = right, rightEnd = std::min(start + 2 * width, count);
            while (left < leftEnd && right < rightEnd) {
                const T& first = m_Cells[order[left]];
                const T& second = m_Cells[order[right]];
                merged[to++] = order[less(second, first) ? right++ : left++];
            }
            while (left < leftEnd) merged[to++] = order[left++];
            while (right < rightEnd) merged[to++] = order[right++];
        }
        order.swap(merged);
    }
    std::vector<Cell> sorted;
    sorted.reserve(count);
    for (uint32_t index : order) sorted.push_back(std::move(m_Cells[index]));
    m_Cells.swap(sorted);
}

} // namespace engine
