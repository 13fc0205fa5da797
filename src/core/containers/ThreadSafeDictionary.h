#pragma once

#include "core/Prelude.h"

#include <mutex>

// A thread-safe dictionary. Each call locks it; two calls in a row aren't atomic. A loop iterates over a copy that is
// made when it starts.
template <class K, class V>
class ThreadSafeDictionary {
public:
    using Entry = typename Dict<K, V>::Entry;

    // Returns a copy, since the entry may change at any time. Throws if there is no such key.
    V operator[](const K& key) const {
        const std::lock_guard lock(_lock);
        return _interalDict[key];
    }
    // Adds or replaces.
    void Set(K key, V value) {
        const std::lock_guard lock(_lock);
        _interalDict.Put(std::move(key), std::move(value));
    }
    // Throws if the key exists.
    void Add(K key, V value) {
        const std::lock_guard lock(_lock);
        _interalDict.Add(std::move(key), std::move(value));
    }
    void Add(const Entry& item) { Add(item.Key, item.Value); }
    bool Remove(const K& key) {
        const std::lock_guard lock(_lock);
        return _interalDict.Remove(key);
    }
    void Clear() {
        const std::lock_guard lock(_lock);
        _interalDict.Clear();
    }

    bool TryGetValue(const K& key, V& value) const {
        const std::lock_guard lock(_lock);
        const V* found = _interalDict.Find(key);
        value = found ? *found : V();
        return found != nullptr;
    }
    bool ContainsKey(const K& key) const {
        const std::lock_guard lock(_lock);
        return _interalDict.Contains(key);
    }
    bool Contains(const Entry& item) const {
        const std::lock_guard lock(_lock);
        const V* found = _interalDict.Find(item.Key);
        return found && *found == item.Value;
    }
    int Count() const {
        const std::lock_guard lock(_lock);
        return _interalDict.Count();
    }
    List<K> Keys() const { return Clone().Keys(); }
    List<V> Values() const { return Clone().Values(); }
    Dict<K, V> Clone() const {
        const std::lock_guard lock(_lock);
        return _interalDict;
    }

    class Iterator {
    public:
        explicit Iterator(Dict<K, V> entries) : m_Entries(std::move(entries)) {}
        const Entry& operator*() const { return m_Entries.At(m_Index); }
        void operator++() { ++m_Index; }
        bool operator!=(EndMark) const { return m_Index < m_Entries.Count(); }

    private:
        Dict<K, V> m_Entries;
        int m_Index = 0;
    };
    Iterator begin() const { return Iterator(Clone()); }
    EndMark end() const { return {}; }

private:
    Dict<K, V> _interalDict = Dict<K, V>::Empty();
    mutable std::mutex _lock;
};
