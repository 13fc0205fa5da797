#pragma once

#include "engine/values/HashIndex.h"
#include "engine/values/List.h"

#include <functional>

namespace engine {

// Compares keys. Floats are compared exactly, so NaN finds nothing.
template <class K>
struct KeyRule {
    static size_t Hash(const K& key) { return std::hash<K>()(key); }
    static bool Equal(const K& a, const K& b) { return a == b; }
};

// A map that keeps its entries in the order in which they were added. May be null; adding to a null map creates it.
//     dict[key]            throws when the key is unknown
//     dict.Find(key)       the value's address or none
//     dict.Add(key, v)     throws when the key exists
//     dict.Put(key, v)     adds, or replaces: then the entry keeps its place
// Addresses and references are valid until the next change. Loops go by index, as for List.
template <class K, class V>
class Dict {
public:
    struct Entry {
        K Key;
        V Value;
        friend bool operator==(const Entry& a, const Entry& b) { return a.Key == b.Key && a.Value == b.Value; }
    };

    Dict() = default;
    Dict(std::nullptr_t) {}
    Dict(std::initializer_list<Entry> entries) : m_Entries(List<Entry>::Empty()) {
        for (const Entry& entry : entries) Add(entry.Key, entry.Value);
    }
    static Dict Empty() {
        Dict dict;
        dict.m_Entries = List<Entry>::Empty();
        return dict;
    }

    bool IsAbsent() const { return m_Entries.IsAbsent(); }
    bool IsEmpty() const { return m_Entries.IsEmpty(); }
    int Count() const { return m_Entries.Count(); }

    V& operator[](const K& key) {
        V* value = Find(key);
        if (!value) UnknownKey(key);
        return *value;
    }
    const V& operator[](const K& key) const { return const_cast<Dict&>(*this)[key]; }
    V* Find(const K& key) {
        const size_t position = Position(key);
        return position == HashIndex::None ? nullptr : &m_Entries.Data()[position].Value;
    }
    const V* Find(const K& key) const { return const_cast<Dict&>(*this).Find(key); }
    V Get(const K& key, V otherwise = V()) const {
        const V* value = Find(key);
        return value ? *value : otherwise;
    }
    bool Contains(const K& key) const { return Position(key) != HashIndex::None; }

    V& Add(K key, V value) {
        if (!TryAdd(key, std::move(value))) ThrowError(ErrorKind::DuplicateKey, "the key exists already");
        return m_Entries.Last().Value;
    }
    // Adds an entry. If the key exists, changes nothing and returns false.
    bool TryAdd(K key, V value) {
        if (Contains(key)) return false;
        const size_t hash = KeyRule<K>::Hash(key);
        m_Entries.Add({std::move(key), std::move(value)});
        m_Index.Append(hash);
        return true;
    }
    V& Put(K key, V value) {
        if (V* present = Find(key)) return *present = std::move(value);
        return Add(std::move(key), std::move(value));
    }
    // Returns the value of the key. If the key is new, adds it with an empty value.
    V& GetOrAdd(const K& key) {
        V* present = Find(key);
        return present ? *present : Add(key, V());
    }

    bool Remove(const K& key) {
        const size_t position = Position(key);
        if (position == HashIndex::None) return false;
        m_Entries.RemoveAt(position);
        m_Index.Remove(position);
        return true;
    }
    void Clear() {
        m_Entries.Clear();
        m_Index.Clear();
    }
    void Reserve(size_t count) {
        m_Entries.Reserve(count);
        m_Index.Reserve(count);
    }

    List<K> Keys() const {
        List<K> keys = List<K>::Empty();
        for (const Entry& entry : m_Entries) keys.Add(entry.Key);
        return keys;
    }
    List<V> Values() const {
        List<V> values = List<V>::Empty();
        for (const Entry& entry : m_Entries) values.Add(entry.Value);
        return values;
    }
    // Returns the entry at this position, in the order of adding.
    Entry& At(long long index) { return m_Entries[index]; }
    const Entry& At(long long index) const { return m_Entries[index]; }
    Dict Snapshot() const { return *this; }

    // Values may be changed during iteration, keys must not.
    auto begin() { return m_Entries.begin(); }
    auto begin() const { return m_Entries.begin(); }
    EndMark end() const { return {}; }

    // Maps are equal only if their entries are in the same order.
    friend bool operator==(const Dict& a, const Dict& b) { return a.m_Entries == b.m_Entries; }

private:
    size_t Position(const K& key) const {
        return m_Index.Find(KeyRule<K>::Hash(key),
                            [&](size_t i) { return KeyRule<K>::Equal(m_Entries.Data()[i].Key, key); });
    }
    [[noreturn]] static void UnknownKey(const K& key) {
        if constexpr (std::is_integral_v<K>) ThrowKey(std::to_string(key));
        else if constexpr (std::is_convertible_v<const K&, std::string_view>) ThrowKey(key);
        else ThrowKey("not in the dictionary");
    }

    List<Entry> m_Entries;
    HashIndex m_Index;
};

} // namespace engine
