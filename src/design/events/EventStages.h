#pragma once

#include "core/Prelude.h"

// Functions for the list of an event's stages, which are played in order.
namespace EventStages {

// Returns null if the index is out of range.
template <class Row>
Shared<Row> Get(const List<Shared<Row>>& stages, int32_t index) {
    return index >= 0 && index < stages.Count() ? stages[index] : nullptr;
}
template <class Row>
int32_t GetId(const List<Shared<Row>>& stages, int32_t index) {
    const Shared<Row> stage = Get(stages, index);
    return stage ? stage->StageID : -1;
}

} // namespace EventStages
