#pragma once

#include "core/Prelude.h"
#include "engine/values/Random.h"

namespace Data::Master {

// Draws a random row by weight. Returns null if no row has a weight.
template <class Row>
Shared<Row> DrawBy(int32_t Row::*weight, const List<Shared<Row>>& rows) {
    int32_t total = 0;
    for (const Shared<Row>& row : rows) total += (*row).*weight;
    int32_t drawn = Random::Range(0, total);
    for (const Shared<Row>& row : rows) {
        if (drawn < (*row).*weight) return row;
        drawn -= (*row).*weight;
    }
    return nullptr;
}

} // namespace Data::Master
