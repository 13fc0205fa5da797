#pragma once

#include "engine/values/Dict.h"

namespace engine {

// A set that keeps its values in the order in which they were added. May be null. Loops go by index, as for List.
template <class T>
class Set {
public:
    using Element = T;

    Set() = default;
    Set(std::nullptr_t) {}
    Set(std::initializer_list<T> values) : m_Values(List<T>::Empty()) {
        for (const T& value : values) Add(value);
    }
    static Set Empty() {
        Set set;
        set.m_Values = List<T>::Empty();
        return set;
    }

    bool IsAbsent() const { return m_Values.IsAbsent(); }
    bool IsEmpty() const { return m_Values.IsEmpty(); }
    int Count() const { return m_Values.Count(); }
    bool Contains(const T& value) const { return Position(value) != HashIndex::None; }

    // Returns false if the set had the value already.
    bool Add(T value) {
        if (Contains(value)) return false;
        m_Index.Append(KeyRule<T>::Hash(value));
        m_Values.Add(std::move(value));
        return true;
    }
    bool Remove(const T& value) {
        const size_t position = Position(value);
        if (position == HashIndex::None) return false;
        m_Values.RemoveAt(position);
        m_Index.Remove(position);
        return true;
    }
    void Clear() {
        m_Values.Clear();
        m_Index.Clear();
    }

    const List<T>& Values() const { return m_Values; }
    Set Snapshot() const { return *this; }
    auto begin() const { return m_Values.begin(); }
    EndMark end() const { return {}; }

    friend bool operator==(const Set& a, const Set& b) { return a.m_Values == b.m_Values; }

private:
    size_t Position(const T& value) const {
        return m_Index.Find(KeyRule<T>::Hash(value),
                            [&](size_t i) { return KeyRule<T>::Equal(m_Values.Data()[i], value); });
    }

    List<T> m_Values;
    HashIndex m_Index;
};

} // namespace engine
