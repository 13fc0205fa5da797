#pragma once

#include "engine/values/Error.h"

#include <algorithm>
#include <cstdint>
#include <cstring>
#include <initializer_list>
#include <new>
#include <type_traits>
#include <utility>

namespace engine {

struct EndMark {};

// The memory layout of every list, for code that doesn't know the element type.
struct RawList {
    void* Entries = nullptr;
    int32_t Count = 0;
    uint32_t Capacity : 31 = 0;
    uint32_t IsPresent : 1 = 0;
};

// A growable array that may be null; adding to a null list creates it. Loops go by index and read the size again at
// each step, so the body may change the list: take entries by value there, or iterate over a Snapshot().
template <class T>
class List {
public:
    using Element = T;

    List() = default;
    List(std::nullptr_t) {}
    List(std::initializer_list<T> values) : List(Copy(values.begin(), values.size())) {}
    List(const List& other) : List(Copy(other.Data(), other.m_Raw.Count)) { m_Raw.IsPresent = other.m_Raw.IsPresent; }
    List(List&& other) noexcept : m_Raw(other.m_Raw) { other.m_Raw = RawList(); }
    List& operator=(List other) noexcept {
        std::swap(m_Raw, other.m_Raw);
        return *this;
    }
    ~List() {
        if constexpr (!std::is_trivially_destructible_v<T>) Destroy(0);
        ::operator delete(m_Raw.Entries);
    }
    static List Empty() {
        List list;
        list.m_Raw.IsPresent = true;
        return list;
    }
    static List OfSize(size_t count, const T& value = T()) {
        List list = Empty();
        list.Reserve(count);
        if constexpr (std::is_trivially_copyable_v<T>) {
            std::fill_n(list.Data(), count, value); // a fast path for images
            list.m_Raw.Count = static_cast<int32_t>(count);
        } else {
            while (list.m_Raw.Count < static_cast<int64_t>(count)) list.Append(value);
        }
        return list;
    }

    bool IsAbsent() const { return !m_Raw.IsPresent; }
    bool IsEmpty() const { return m_Raw.Count == 0; }
    int Count() const { return m_Raw.Count; }

    T& operator[](long long index) {
        if (static_cast<unsigned long long>(index) >= static_cast<unsigned long long>(m_Raw.Count))
            ThrowIndex(index, m_Raw.Count);
        return Data()[index];
    }
    const T& operator[](long long index) const { return const_cast<List&>(*this)[index]; }
    T& First() { return (*this)[0]; }
    T& Last() { return (*this)[Count() - 1]; }
    const T& First() const { return (*this)[0]; }
    const T& Last() const { return (*this)[Count() - 1]; }

    T& Add(T value) {
        if (m_Raw.Count == static_cast<int32_t>(m_Raw.Capacity)) Reserve(static_cast<size_t>(m_Raw.Count) + 1);
        m_Raw.IsPresent = true;
        return Append(std::move(value));
    }
    void AddAll(const List& more) {
        const int32_t count = more.m_Raw.Count; // "more" may be this list
        Reserve(static_cast<size_t>(m_Raw.Count) + count);
        for (int32_t i = 0; i < count; ++i) Append(more.Data()[i]);
        m_Raw.IsPresent = true;
    }
    void Insert(long long index, T value) {
        if (static_cast<unsigned long long>(index) > static_cast<unsigned long long>(m_Raw.Count))
            ThrowIndex(index, m_Raw.Count);
        Add(std::move(value));
        for (T* at = &Last(); at > Data() + index; --at) std::swap(at[-1], at[0]);
    }
    void RemoveAt(long long index) {
        T* at = &(*this)[index];
        for (T* last = &Last(); at < last; ++at) at[0] = std::move(at[1]);
        Destroy(m_Raw.Count - 1);
    }
    // Removes the first entry that is equal to value. Returns false if there was none.
    bool Remove(const T& value) {
        const int index = IndexOf(value);
        if (index >= 0) RemoveAt(index);
        return index >= 0;
    }
    template <class Test>
    int RemoveIf(Test test) {
        int32_t kept = 0;
        for (int32_t i = 0; i < m_Raw.Count; ++i) {
            if (test(static_cast<const T&>(Data()[i]))) continue;
            if (kept != i) Data()[kept] = std::move(Data()[i]);
            ++kept;
        }
        const int removed = m_Raw.Count - kept;
        Destroy(kept);
        return removed;
    }
    void Clear() { Destroy(0); }
    void Resize(size_t count) {
        Reserve(count);
        m_Raw.IsPresent = true;
        if (static_cast<int64_t>(count) < m_Raw.Count) Destroy(static_cast<int32_t>(count));
        while (m_Raw.Count < static_cast<int32_t>(count)) Append(T());
    }
    void Reserve(size_t count);

    int IndexOf(const T& value) const {
        for (int32_t i = 0; i < m_Raw.Count; ++i)
            if (Data()[i] == value) return i;
        return -1;
    }
    bool Contains(const T& value) const { return IndexOf(value) >= 0; }
    // Returns the first entry that passes the test, or null.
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

    // A stable sort, which stays in bounds even if the comparison is inconsistent.
    template <class Less>
    void Sort(Less less);
    void Sort() {
        Sort([](const T& a, const T& b) { return a < b; });
    }

    List Snapshot() const { return *this; }

    // The entries as an array of Count() elements.
    T* Data() { return static_cast<T*>(m_Raw.Entries); }
    const T* Data() const { return static_cast<const T*>(m_Raw.Entries); }

    template <class Owner, class Value>
    struct Iterator {
        Owner* Of;
        int32_t Index;
        Value& operator*() const { return Of->Data()[Index]; }
        Iterator& operator++() {
            ++Index;
            return *this;
        }
        bool operator!=(EndMark) const { return Index < Of->Count(); }
    };
    auto begin() { return Iterator<List, T>{this, 0}; }
    auto begin() const { return Iterator<const List, const T>{this, 0}; }
    EndMark end() const { return {}; }

    friend bool operator==(const List& a, const List& b) {
        if (a.IsAbsent() != b.IsAbsent() || a.Count() != b.Count()) return false;
        for (int32_t i = 0; i < a.Count(); ++i)
            if (!(a.Data()[i] == b.Data()[i])) return false;
        return true;
    }

private:
    // Not inline, because copies of nested lists would bloat the program.
    [[gnu::noinline]] static List Copy(const T* from, size_t count) {
        List list = Empty();
        list.Reserve(count);
        if constexpr (std::is_trivially_copyable_v<T>) {
            if (count) std::memcpy(list.m_Raw.Entries, from, count * sizeof(T));
            list.m_Raw.Count = static_cast<int32_t>(count);
        } else {
            for (size_t i = 0; i < count; ++i) list.Append(from[i]);
        }
        return list;
    }
    // Appends a value. The capacity must suffice.
    template <class Value>
    T& Append(Value&& value) {
        T* entry = new (Data() + m_Raw.Count) T(std::forward<Value>(value));
        ++m_Raw.Count;
        return *entry;
    }
    // Destroys all entries from this one on.
    [[gnu::noinline]] void Destroy(int32_t from) {
        if constexpr (!std::is_trivially_destructible_v<T>)
            for (int32_t i = from; i < m_Raw.Count; ++i) Data()[i].~T();
        m_Raw.Count = from;
    }

    RawList m_Raw;
};

using Bytes = List<uint8_t>;

namespace detail {

// Returns the capacity to allocate for this many entries.
uint32_t GrownCapacity(const RawList& list, size_t count);
// Sorts the numbers 0 to count - 1 by less. The sort is stable.
void SortNumbers(uint32_t* numbers, size_t count, bool (*less)(void* context, uint32_t a, uint32_t b), void* context);

} // namespace detail

template <class T>
void List<T>::Reserve(size_t count) {
    if (count <= m_Raw.Capacity) return;
    List grown;
    grown.m_Raw.Capacity = detail::GrownCapacity(m_Raw, count);
    grown.m_Raw.Entries = ::operator new(grown.m_Raw.Capacity * sizeof(T));
    if constexpr (std::is_trivially_copyable_v<T>) {
        if (m_Raw.Count) std::memcpy(grown.m_Raw.Entries, m_Raw.Entries, m_Raw.Count * sizeof(T));
        grown.m_Raw.Count = m_Raw.Count;
    } else {
        for (int32_t i = 0; i < m_Raw.Count; ++i) grown.Append(std::move(Data()[i]));
    }
    grown.m_Raw.IsPresent = m_Raw.IsPresent;
    std::swap(m_Raw, grown.m_Raw);
}

template <class T>
template <class Less>
void List<T>::Sort(Less less) {
    // Moves the entries only after all comparisons, since a comparison may throw.
    struct Context {
        const T* Entries;
        Less& Compare;
    } context{Data(), less};
    const auto compare = [](void* at, uint32_t a, uint32_t b) -> bool {
        const auto& [entries, call] = *static_cast<Context*>(at);
        return call(entries[a], entries[b]);
    };
    List<uint32_t> order = List<uint32_t>::OfSize(m_Raw.Count);
    detail::SortNumbers(order.Data(), m_Raw.Count, compare, &context);
    List sorted;
    sorted.Reserve(m_Raw.Count);
    for (const uint32_t index : order) sorted.Append(std::move(Data()[index]));
    sorted.m_Raw.IsPresent = m_Raw.IsPresent;
    std::swap(m_Raw, sorted.m_Raw);
}

} // namespace engine
