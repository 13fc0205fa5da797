#pragma once

#include "core/Prelude.h"

namespace Data::Master {

// Groups the rows by the value of a field. Each group keeps the order of the rows.
template <class Row, class Key>
Dict<Key, List<Shared<Row>>> GroupBy(Key Row::*field, const List<Shared<Row>>& rows) {
    auto groups = Dict<Key, List<Shared<Row>>>::Empty();
    for (const Shared<Row>& row : rows) groups.GetOrAdd((*row).*field).Add(row);
    return groups;
}

// Indexes the rows by a field with unique values. If a value occurs twice, the first row is used.
template <class Row, class Key>
Dict<Key, Shared<Row>> IndexBy(Key Row::*field, const List<Shared<Row>>& rows) {
    auto index = Dict<Key, Shared<Row>>::Empty();
    for (const Shared<Row>& row : rows) index.TryAdd((*row).*field, row);
    return index;
}

// Returns the first row with this value, or null. For fields that are searched too rarely for an index.
template <class Row, class Key>
Shared<Row> FindBy(Key Row::*field, const List<Shared<Row>>& rows, const std::type_identity_t<Key>& value) {
    const Shared<Row>* found = rows.Find([&](const Shared<Row>& row) { return (*row).*field == value; });
    return found ? *found : nullptr;
}

} // namespace Data::Master
