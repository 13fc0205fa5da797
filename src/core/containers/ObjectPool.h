#pragma once

#include "core/Prelude.h"

#include <mutex>

// A thread-safe pool of reusable objects. The oldest one is taken first.
template <class T>
class ObjectPool {
public:
    void Init(int initialCapacity) {
        const std::lock_guard lock(m_Lock);
        mObjects = List<T>::Empty();
        mObjects.Reserve(initialCapacity);
    }
    int Count() const {
        const std::lock_guard lock(m_Lock);
        return mObjects.Count();
    }
    // Returns an empty value if the pool is empty.
    T GetObject() {
        const std::lock_guard lock(m_Lock);
        if (mObjects.IsEmpty()) return T();
        T oldest = std::move(mObjects[0]);
        mObjects.RemoveAt(0);
        return oldest;
    }
    void PutObject(T item) {
        const std::lock_guard lock(m_Lock);
        mObjects.Add(std::move(item));
    }

private:
    List<T> mObjects;
    mutable std::mutex m_Lock;
};
