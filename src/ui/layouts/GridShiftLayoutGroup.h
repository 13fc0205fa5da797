#pragma once

#include "engine/ui/GridLayoutGroup.h"
#include "engine/values/Vector2Int.h"

// A grid whose rows are moved sideways, and its columns up or down, such as a honeycomb.
class GridShiftLayoutGroup : public engine::GridLayoutGroup {
private:
    void PlaceChildren(engine::Axis axis) override;

    Vector2 Shift;            // of each row and column against the one before
    Vector2 Multiple{1, 1};   // from one repetition to the next
    engine::Vector2Int Count; // after so many more it begins anew; never for 0
    DESCRIBED(GridShiftLayoutGroup);
};
