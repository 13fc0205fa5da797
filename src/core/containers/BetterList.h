#pragma once

#include "core/hooks/StageHooks.h"
#include "engine/values/Random.h"

// A growable list for code that runs in every frame. Keeps its storage when cleared, and loops access its members
// directly:
//     for (int i = 0; i < pieces.size; ++i) pieces[i]->Fall();
// Slots from size on may hold old items: Clear keeps them, while Remove and Pop reset the slot that becomes free.
template <class T>
class BetterList {
public:
    // Returns a number above 0 if left belongs after right.
    using CompareFunc = std::function<int(const T& left, const T& right)>;

    // The storage, null until an item is added. Its length is the capacity.
    Shared<List<T>> buffer;
    int size = 0;

    BetterList() = default;
    // Copies the storage too.
    BetterList(const BetterList& other)
        : buffer(other.buffer ? New<List<T>>(*other.buffer) : nullptr), size(other.size) {}
    BetterList(BetterList&& other) noexcept
        : buffer(std::exchange(other.buffer, nullptr)), size(std::exchange(other.size, 0)) {}
    BetterList& operator=(BetterList other) noexcept {
        std::swap(buffer, other.buffer);
        std::swap(size, other.size);
        return *this;
    }

    // Returns any slot of the storage, also beyond size.
    T& operator[](int i) { return (*buffer)[i]; }
    const T& operator[](int i) const { return (*buffer)[i]; }

    void Add(T item) {
        if (size == Capacity()) AllocateMore();
        (*buffer)[size++] = std::move(item);
    }
    // Appends the item if the index is out of range.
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
    // Removes the first equal item. Returns false if there is none.
    bool Remove(const T& item) {
        const int index = IndexOf(item);
        RemoveAt(index);
        return index >= 0;
    }
    // Does nothing if the index is out of range.
    void RemoveAt(int index) {
        if (index < 0 || index >= size) return;
        T* slots = buffer->Data();
        std::move(slots + index + 1, slots + size, slots + index);
        slots[--size] = T();
    }
    // Removes and returns the last item, or returns an empty value if there is none.
    T Pop() { return size > 0 ? std::exchange((*buffer)[--size], T()) : T(); }

    void Clear() { size = 0; }
    void Release() {
        buffer = nullptr;
        size = 0;
    }
    // Shrinks the storage to the items and returns it, or null if the list is empty. It is no copy: the list keeps
    // writing to it until it grows.
    Shared<List<T>> ToArray() {
        if (size == 0) buffer = nullptr;
        else if (size < Capacity()) Reallocate(size);
        return buffer;
    }
    // Reserves storage before the puzzle starts, and clears the list.
    void ReadyBuffer(int wanted, const T& fill) {
        for (int missing = wanted - Capacity(); missing > 0; --missing) Add(fill);
        size = 0;
    }

    // Sorts by swapping neighbours, so equal items keep their order. Also ends if the comparison is inconsistent.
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
    // Shuffles with the puzzle's seeded generator. Draws one number for each item but the last.
    void PuzzleShuffle() {
        Exchange([](int n) { return StageHooks::PuzzleRandom(0, n); });
    }

    // Checks the list's size at each step, so the loop may change the list. The loop gets a copy of each item.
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
