#pragma once

#include "core/Prelude.h"

#include <mutex>

// A thread-safe list. Each call locks it; two calls in a row aren't atomic. A loop iterates over a copy that is made
// when it starts.
template <class T>
class ThreadSafeList {
public:
    explicit ThreadSafeList(int initialCapacity = 0) {
        if (initialCapacity < 0) ThrowError(ErrorKind::Argument, "a list of negative capacity");
        _interalList.Reserve(initialCapacity);
    }

    // Returns a copy, since the element may change at any time.
    T operator[](int index) const {
        const std::lock_guard lock(_lock);
        return _interalList[index];
    }
    void Set(int index, T value) {
        const std::lock_guard lock(_lock);
        _interalList[index] = std::move(value);
    }
    void Add(T item) {
        const std::lock_guard lock(_lock);
        _interalList.Add(std::move(item));
    }
    void AddRange(const List<T>& collection) {
        const std::lock_guard lock(_lock);
        _interalList.AddAll(collection);
    }
    void Insert(int index, T item) {
        const std::lock_guard lock(_lock);
        _interalList.Insert(index, std::move(item));
    }
    void RemoveAt(int index) {
        const std::lock_guard lock(_lock);
        _interalList.RemoveAt(index);
    }
    // Removes the first equal item. Returns false if there is none.
    bool Remove(const T& item) {
        const std::lock_guard lock(_lock);
        return _interalList.Remove(item);
    }
    void Clear() {
        const std::lock_guard lock(_lock);
        _interalList.Clear();
    }

    int IndexOf(const T& item) const {
        const std::lock_guard lock(_lock);
        return _interalList.IndexOf(item);
    }
    bool Contains(const T& item) const { return IndexOf(item) >= 0; }
    int Count() const {
        const std::lock_guard lock(_lock);
        return _interalList.Count();
    }
    List<T> Clone() const {
        const std::lock_guard lock(_lock);
        return _interalList;
    }

    class Iterator {
    public:
        explicit Iterator(List<T> items) : m_Items(std::move(items)) {}
        const T& operator*() const { return m_Items[m_Index]; }
        void operator++() { ++m_Index; }
        bool operator!=(EndMark) const { return m_Index < m_Items.Count(); }

    private:
        List<T> m_Items;
        int m_Index = 0;
    };
    Iterator begin() const { return Iterator(Clone()); }
    EndMark end() const { return {}; }

private:
    List<T> _interalList = List<T>::Empty();
    mutable std::mutex _lock;
};
