#pragma once

#include "core/Prelude.h"

namespace Extensions {

// Collects the items whose numbers are farthest from a value.
template <class N, class Item>
class FarthestItems {
public:
    explicit FarthestItems(N value) : m_Value(value) {}

    void Offer(const N& number, const Item& item) {
        // Uses the number's own type, so a large distance may overflow.
        const N distance = static_cast<N>(number > m_Value ? number - m_Value : m_Value - number);
        if (m_Farthest.HasValue()) {
            if (!(distance >= m_Farthest.Value())) return;
            if (distance > m_Farthest.Value()) Items.Clear();
        }
        Items.Add(item);
        m_Farthest = distance;
    }

    List<Item> Items = List<Item>::Empty();

private:
    N m_Value;
    Nullable<N> m_Farthest;
};

// Returns the numbers that are farthest from the value, in spite of the name. For a dictionary, returns the values of
// the farthest keys.
template <class N>
List<N> FindClosest(const List<N>& arg, std::type_identity_t<N> value) {
    FarthestItems<N, N> found(value);
    for (const N& number : arg) found.Offer(number, number);
    return found.Items;
}
template <class N, class TValue>
List<TValue> FindClosest(const Dict<N, TValue>& arg, std::type_identity_t<N> value) {
    FarthestItems<N, TValue> found(value);
    for (const auto& [key, item] : arg) found.Offer(key, item);
    return found.Items;
}

// Returns all numbers from min to max, both included. For a dictionary, returns the values of the keys in this range.
template <class N>
List<N> FindRange(const List<N>& arg, std::type_identity_t<N> min, std::type_identity_t<N> max) {
    List<N> found = List<N>::Empty();
    for (const N& number : arg)
        if (min <= number && number <= max) found.Add(number);
    return found;
}
template <class N, class TValue>
List<TValue> FindRange(const Dict<N, TValue>& arg, std::type_identity_t<N> min, std::type_identity_t<N> max) {
    List<TValue> found = List<TValue>::Empty();
    for (const auto& [key, item] : arg)
        if (min <= key && key <= max) found.Add(item);
    return found;
}

} // namespace Extensions
