#pragma once

#include "core/hooks/StageHooks.h"
#include "engine/values/Random.h"

// The growable list of per-frame work. It keeps its storage when cleared, and the loops read its members directly:
//     for (int i = 0; i < pieces.size; ++i) pieces[i]->Fall();
// Slots from size on keep old items: Clear leaves them, Remove and Pop empty the slot they give up.
template <class T>
class BetterList {
public:
    // Answers above 0 when left must come behind right.
    using CompareFunc = std::function<int(const T& left, const T& right)>;

    // The storage, none until something is added. Its length is the capacity.
    Shared<List<T>> buffer;
    int size = 0;

    BetterList() = default;
    // A copy has slots of its own.
    BetterList(const BetterList& other)
        : buffer(other.buffer ? New<List<T>>(*other.buffer) : nullptr), size(other.size) {}
    BetterList(BetterList&& other) noexcept
        : buffer(std::exchange(other.buffer, nullptr)), size(std::exchange(other.size, 0)) {}
    BetterList& operator=(BetterList other) noexcept {
        std::swap(buffer, other.buffer);
        std::swap(size, other.size);
        return *this;
    }

    // Any slot of the storage, also behind size.
    T& operator[](int i) { return (*buffer)[i]; }
    const T& operator[](int i) const { return (*buffer)[i]; }

    void Add(T item) {
        if (size == Capacity()) AllocateMore();
        (*buffer)[size++] = std::move(item);
    }
    // An index outside the items adds to the end.
    void Insert(int index, T item) {
        if (index < 0 || index >= size) return Add(std::move(item));
        if (size == Capacity()) AllocateMore();
        T* slots = buffer->Data();
        std::move_backward(slots + index, slots + size, slots + size + 1);
        slots[index] = std::move(item);
        ++size;
    }

    bool Contains(const T& item) const { return IndexOf(item) >= 0; }
    int IndexOf(const T& item) const {
        for (int i = 0; i < size; ++i)
            if (KeyEqual((*buffer)[i], item)) return i;
        return -1;
    }
    // Removes the first one and tells whether there was one.
    bool Remove(const T& item) {
        const int index = IndexOf(item);
        RemoveAt(index);
        return index >= 0;
    }
    // Does nothing outside the items.
    void RemoveAt(int index) {
        if (index < 0 || index >= size) return;
        T* slots = buffer->Data();
        std::move(slots + index + 1, slots + size, slots + index);
        slots[--size] = T();
    }
    // An empty value when the list is empty.
    T Pop() { return size > 0 ? std::exchange((*buffer)[--size], T()) : T(); }

    void Clear() { size = 0; }
    void Release() {
        buffer = nullptr;
        size = 0;
    }
    // The storage itself, cut to the items; none when there are no items. The list writes to it until it grows.
    Shared<List<T>> ToArray() {
        if (size == 0) buffer = nullptr;
        else if (size < Capacity()) Reallocate(size);
        return buffer;
    }
    // Makes room before the play begins, and empties the list.
    void ReadyBuffer(int wanted, const T& fill) {
        for (int missing = wanted - Capacity(); missing > 0; --missing) Add(fill);
        size = 0;
    }

    // Exchanges neighbours only, so equal items keep their order. A comparison that contradicts itself gives some
    // order.
    void Sort(const CompareFunc& comparer) {
        const int last = size - 1;
        int start = 0;
        bool changed = true;
        for (int passes = 2 * size; changed && start < last && passes > 0; --passes) {
            changed = false;
            for (int i = start; i < last; ++i) {
                T* slots = buffer->Data();
                if (comparer(slots[i], slots[i + 1]) > 0) {
                    std::swap((*buffer)[i], (*buffer)[i + 1]);
                    changed = true;
                } else if (!changed) {
                    start = std::max(i - 1, 0);
                }
            }
        }
    }

    void Shuffle() {
        Exchange([](int n) { return Random::Range(0, n); });
    }
    // With the puzzle's seeded generator, one draw for each item but the last.
    void PuzzleShuffle() {
        Exchange([](int n) { return StageHooks::PuzzleRandom(0, n); });
    }

    // A loop reads the list anew at each step, so its body may change it; what it holds is a copy of the item.
    class Iterator {
    public:
        explicit Iterator(const BetterList& list) : m_List(list) {}
        const T& operator*() const { return m_Item; }
        void operator++() { ++m_Index; }
        bool operator!=(EndMark) {
            if (m_Index >= m_List.size) return false;
            m_Item = m_List[m_Index];
            return true;
        }

    private:
        const BetterList& m_List;
        int m_Index = 0;
        T m_Item = T();
    };
    Iterator begin() const { return Iterator(*this); }
    EndMark end() const { return {}; }

private:
    int Capacity() const { return buffer ? buffer->Count() : 0; }
    void AllocateMore() { Reallocate(std::max(32, 2 * Capacity())); }
    void Reallocate(int capacity) {
        const Shared<List<T>> old = buffer;
        buffer = New<List<T>>(List<T>::OfSize(capacity));
        if (old) std::copy_n(old->Data(), std::min(capacity, old->Count()), buffer->Data());
    }
    void Exchange(int (*draw)(int end)) {
        for (int n = size; n > 1; --n) std::swap((*buffer)[draw(n)], (*buffer)[n - 1]);
    }
    static bool KeyEqual(const T& a, const T& b) {
        if constexpr (std::is_floating_point_v<T>) return a == b || (a != a && b != b);
        else return a == b;
    }
};
