#pragma once

#include "engine/tween/Ease.h"
#include "engine/ui/GridLayoutGroup.h"
#include "engine/ui/RowLayoutGroup.h"

// Rows whose children stand off the line.

// A wave that the ease draws, from 0 to the distance and back.
struct RowWave {
    float MaxDistance = 0;
    engine::Ease Ease = engine::Ease::Linear;
    int32_t LoopCount = 0;        // waves after the first; every other one lies on the other side
    bool IsAbsolute = false;      // all on the same side
    bool ForceShowHalfway = true; // also waves after the last one
    bool IsFloating = false;      // they may end between two children

    float OffsetOf(int32_t index, int32_t count) const;
    DESCRIBED(RowWave);
};

// So much more for each child, which may grow on the way.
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
