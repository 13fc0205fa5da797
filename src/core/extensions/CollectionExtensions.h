#pragma once

#include "core/types/RefArrayEnumerable.h"
#include "engine/objects/Ref.h"

#include <map>
#include <queue>
#include <stack>

namespace engine {
void Destroy(Ref<Object> target);
}

namespace Extensions {

// Returns an empty container, a new shared object, or the default value of any other type.
template <class V>
V MakeNew() {
    if constexpr (requires { V::Empty(); }) return V::Empty();
    else if constexpr (requires(V value) { value.Pointer(); }) return New<typename V::Element>();
    else return V();
}

// These add an item or key only if it is missing. AddNewIfNeed adds an empty value for the key.
template <class K, class V>
void AddIfNeed(Dict<K, V>& dict, std::type_identity_t<K> key, std::type_identity_t<V> value) {
    dict.TryAdd(std::move(key), std::move(value));
}
template <class K, class V>
void AddIfNeed(std::map<K, V>& dict, std::type_identity_t<K> key, std::type_identity_t<V> value) {
    dict.emplace(std::move(key), std::move(value));
}
template <class K, class V>
void AddIfNeed(Dict<K, V>& dict, const typename Dict<K, V>::Entry& pair) {
    AddIfNeed(dict, pair.Key, pair.Value);
}
template <class T>
void AddIfNeed(List<T>& list, std::type_identity_t<T> value) {
    if (!list.Contains(value)) list.Add(std::move(value));
}
template <class T>
void AddIfNeed(Set<T>& set, std::type_identity_t<T> key) {
    set.Add(std::move(key));
}
template <class T, class Values>
void AddRangeIfNeeded(List<T>& list, const Values& value) {
    for (const T& item : value) AddIfNeed(list, item);
}
template <class K, class V>
void AddNewIfNeed(Dict<K, V>& dict, const std::type_identity_t<K>& key) {
    if (!dict.Contains(key)) dict.Add(key, MakeNew<V>());
}
template <class K, class V>
void AddNewIfNeed(std::map<K, V>& dict, const std::type_identity_t<K>& key) {
    if (!dict.contains(key)) dict.emplace(key, MakeNew<V>());
}

template <class K, class V>
void AddOrReplace(Dict<K, V>& dict, std::type_identity_t<K> key, std::type_identity_t<V> value) {
    dict.Put(std::move(key), std::move(value));
}
template <class K, class V>
void AddOrReplace(std::map<K, V>& dict, std::type_identity_t<K> key, std::type_identity_t<V> value) {
    dict.insert_or_assign(std::move(key), std::move(value));
}
template <class K, class V>
void AddOrReplace(Dict<K, V>& dict, const typename Dict<K, V>::Entry& pair) {
    dict.Put(pair.Key, pair.Value);
}
// Sets the value of a key, and destroys the object that the key had before.
template <class K, class T>
void AddBeforeDestroy(Dict<K, Ref<T>>& dict, std::type_identity_t<K> key, std::type_identity_t<Ref<T>> value) {
    if (const Ref<T> old = dict.Get(key)) Destroy(old);
    dict.Put(std::move(key), value);
}

// Sets the value of the key `to` to the value of the key `from`, or to a clone of it.
template <class K, class V>
void Substitute(Dict<K, V>& dict, const std::type_identity_t<K>& from, std::type_identity_t<K> to) {
    dict.Put(std::move(to), V(dict[from]));
}
template <class K, class V>
void Clone(Dict<K, V>& dict, const std::type_identity_t<K>& from, std::type_identity_t<K> to) {
    dict.Put(std::move(to), dict[from]->Clone());
}
// Sets each value to func(key, value). The function may change the dictionary.
template <class K, class V, class Func>
void ForEachRef(Dict<K, V>& dict, Func func) {
    for (const K& key : dict.Keys()) {
        V value = func(key, dict[key]);
        dict.Put(key, std::move(value));
    }
}
template <class Dictionary>
const Dictionary& AsReadOnly(const Dictionary& dict) {
    return dict;
}

template <class T>
void ClearAndDestroy(List<Ref<T>>& list) {
    for (const Ref<T>& item : list.Snapshot()) Destroy(item);
    list.Clear();
}
// Replaces count items, from the index on, by other items.
template <class T>
void DiffRange(List<T>& list, int index, int count, const std::type_identity_t<List<T>>& collection) {
    if (index < 0) ThrowError(ErrorKind::Index, "index is " + std::to_string(index) + ".");
    if (int64_t(index) + count > list.Count()) ThrowError(ErrorKind::Argument, "index to count is out of range");
    if (count < 0) ThrowIndex(count, list.Count());
    List<T> changed = List<T>::Empty();
    for (int i = 0; i < index; ++i) changed.Add(list[i]);
    changed.AddAll(collection);
    for (int i = index + count; i < list.Count(); ++i) changed.Add(list[i]);
    list = std::move(changed);
}
template <class T>
void Diff(List<T>& list, int index, int count, std::type_identity_t<T> item) {
    DiffRange(list, index, count, {std::move(item)});
}
template <class T>
int GetIndex(const List<T>& array, const std::type_identity_t<T>& content) {
    return array.IndexOf(content);
}
template <class T>
Types::RefArrayEnumerable<T> AsRef(List<T>& array) {
    return Types::RefArrayEnumerable<T>(array);
}

template <class T, class... Values>
void Remove(Set<T>& set, const Values&... values) {
    (set.Remove(values), ...);
}
// Returns the number of removed items.
template <class T, class Values>
int RemoveAll(Set<T>& set, const Values& values) {
    int removed = 0;
    for (const T& value : values) removed += set.Remove(value);
    return removed;
}

// Adds an item and returns the oldest one of the queue, or replaces and returns the top of the stack. If the container
// is empty, it stays empty, and the new item is returned.
template <class T>
T Exchange(std::queue<T>& queue, std::type_identity_t<T> item) {
    if (queue.empty()) return item;
    queue.push(std::move(item));
    T oldest = std::move(queue.front());
    queue.pop();
    return oldest;
}
template <class T>
T Exchange(std::stack<T>& stack, std::type_identity_t<T> item) {
    return stack.empty() ? item : std::exchange(stack.top(), std::move(item));
}

// Functions for lists of bits.
bool Any(const std::vector<bool>& bits);
bool All(const std::vector<bool>& bits);
inline bool None(const std::vector<bool>& bits) { return !Any(bits); }
void Flip(std::vector<bool>& bits, int index);
// Packs the bits into integers, the first bit lowest.
List<uint32_t> ToInt32(const std::vector<bool>& bits);
List<uint64_t> ToInt64(const std::vector<bool>& bits);

} // namespace Extensions
