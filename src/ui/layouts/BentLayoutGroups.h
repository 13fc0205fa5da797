#pragma once

#include "engine/tween/Ease.h"
#include "engine/ui/GridLayoutGroup.h"
#include "engine/ui/RowLayoutGroup.h"

// Rows and columns whose children are shifted away from the line.

// A wave of offsets from 0 to MaxDistance and back, in the shape of the ease function.
struct RowWave {
    float MaxDistance = 0;
    engine::Ease Ease = engine::Ease::Linear;
    int32_t LoopCount = 0;        // waves after the first one; every second wave goes to the other side
    bool IsAbsolute = false;      // all waves go to the same side
    bool ForceShowHalfway = true; // continues with an incomplete wave after the last one
    bool IsFloating = false;      // waves may end between two children

    float OffsetOf(int32_t index, int32_t count) const;
    DESCRIBED(RowWave);
};

// Offsets that grow by Shift with each child, multiplied by Multiple from child to child.
struct RowSlope {
    float Shift = 0, Multiple = 1;

    float OffsetOf(int32_t index, int32_t count) const;
    DESCRIBED(RowSlope);
};

class HorizontalEaseLayoutGroup : public engine::HorizontalLayoutGroup {
    void PlaceChildren(engine::Axis axis) override;
    RowWave Wave;
    DESCRIBED(HorizontalEaseLayoutGroup);
};
class VerticalEaseLayoutGroup : public engine::VerticalLayoutGroup {
    void PlaceChildren(engine::Axis axis) override;
    RowWave Wave;
    DESCRIBED(VerticalEaseLayoutGroup);
};
class HorizontalShiftLayoutGroup : public engine::HorizontalLayoutGroup {
    void PlaceChildren(engine::Axis axis) override;
    RowSlope Slope;
    DESCRIBED(HorizontalShiftLayoutGroup);
};
class VerticalShiftLayoutGroup : public engine::VerticalLayoutGroup {
    void PlaceChildren(engine::Axis axis) override;
    RowSlope Slope;
    DESCRIBED(VerticalShiftLayoutGroup);
};
