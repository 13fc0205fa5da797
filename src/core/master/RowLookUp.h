#pragma once

#include "core/Prelude.h"

namespace Data::Master {

// The rows by one of their fields, in the order of the rows.
template <class Row, class Key>
Dict<Key, List<Shared<Row>>> GroupBy(Key Row::*field, const List<Shared<Row>>& rows) {
    auto groups = Dict<Key, List<Shared<Row>>>::Empty();
    for (const Shared<Row>& row : rows) groups.GetOrAdd((*row).*field).Add(row);
    return groups;
}

// The same for a field that differs in every row; of equal ones the first counts.
template <class Row, class Key>
Dict<Key, Shared<Row>> IndexBy(Key Row::*field, const List<Shared<Row>>& rows) {
    auto index = Dict<Key, Shared<Row>>::Empty();
    for (const Shared<Row>& row : rows) index.TryAdd((*row).*field, row);
    return index;
}

// The first row with this value, for fields by which no index is worth it; or none.
template <class Row, class Key>
Shared<Row> FindBy(Key Row::*field, const List<Shared<Row>>& rows, const std::type_identity_t<Key>& value) {
    const Shared<Row>* found = rows.Find([&](const Shared<Row>& row) { return (*row).*field == value; });
    return found ? *found : nullptr;
}

} // namespace Data::Master
