#pragma once

#include "engine/ui/GridLayoutGroup.h"
#include "engine/values/Vector2Int.h"

// A grid whose rows are shifted sideways and whose columns are shifted up or down, as in a honeycomb.
class GridShiftLayoutGroup : public engine::GridLayoutGroup {
private:
    void PlaceChildren(engine::Axis axis) override;

    Vector2 Shift;            // x: of each row against the one before; y: of each column
    Vector2 Multiple{1, 1};   // factor for the shift, from one repetition to the next
    engine::Vector2Int Count; // the shift starts again from 0 after this many shifted rows or columns; 0 for never
    DESCRIBED(GridShiftLayoutGroup);
};
