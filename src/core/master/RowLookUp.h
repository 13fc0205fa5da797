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

} // namespace Data::Master
