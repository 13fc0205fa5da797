/*
 * Layout groups whose rows or columns are bent into a wave or a slope. The base class first puts
 * the children at their regular places, then Move adds an offset that RowWave or RowSlope computes
 * from a child's index. This happens only in the pass for the axis across the row, after the base
 * class has placed the children on that axis, so that offsets don't add up over repeated layouts.
 */
#include "ui/layouts/BentLayoutGroups.h"

#include "engine/objects/RectTransform.h"

#include <cmath>

DESCRIBE(RowWave, FIELD(MaxDistance), FIELD(Ease), FIELD(LoopCount), FIELD(IsAbsolute), FIELD(ForceShowHalfway),
         FIELD(IsFloating));
DESCRIBE(RowSlope, FIELD(Shift), FIELD(Multiple));
COMPONENT(HorizontalEaseLayoutGroup, BASE(HorizontalLayoutGroup), FIELD(Wave));
COMPONENT(VerticalEaseLayoutGroup, BASE(VerticalLayoutGroup), FIELD(Wave));
COMPONENT(HorizontalShiftLayoutGroup, BASE(HorizontalLayoutGroup), FIELD(Slope));
COMPONENT(VerticalShiftLayoutGroup, BASE(VerticalLayoutGroup), FIELD(Slope));

namespace {

// Moves the children to the right or up, from their regular positions.
void Move(const List<Ref<RectTransform>>& children, Axis axis, const auto& offsets) {
    for (int32_t i = 0; i < children.Count(); ++i) {
        const float offset = offsets.OffsetOf(i, children.Count());
        const Vector2 by = axis == Axis::Horizontal ? Vector2(offset, 0) : Vector2(0, offset);
        children[i]->SetAnchoredPosition(children[i]->AnchoredPosition() + by);
    }
}

} // namespace

float RowWave::OffsetOf(int32_t index, int32_t count) const {
    // The period is the number of steps in one wave. 9 children with LoopCount 1 give 8 / 2 = 4,
    // so index 2 is at a peak and index 4 is back at zero.
    float period = static_cast<float>(count - 1) / static_cast<float>(LoopCount + 1);
    if (!IsFloating) period = std::floor(period);
    // This also protects the division below: a single child gives a period of 0.
    if (period <= 0) return 0; // too few children for a wave
    const float waves = static_cast<float>(index) / period, phase = waves - std::floor(waves);
    // Rounding the period down can leave children after the last wave. With 10 children and
    // LoopCount 1 the period is 4, and index 9 is 2.25 waves along, so it stays in line unless
    // ForceShowHalfway is set.
    if (!ForceShowHalfway && waves - 1 > static_cast<float>(LoopCount)) return 0;
    // The phase becomes a ramp from 0 to 1 and back, which the ease then shapes.
    const float height = MaxDistance * Eased(Ease, 2 * std::min(phase, 1 - phase));
    // Every second wave bends the other way unless IsAbsolute is set.
    return !IsAbsolute && static_cast<int32_t>(waves) % 2 != 0 ? -height : height;
}

float RowSlope::OffsetOf(int32_t index, int32_t) const {
    // With Shift 10 and Multiple 2 the offsets are 0, 10, 40 and 120. Index 0 is handled apart
    // because its exponent would be -1, which for a Multiple of 0 gives no usable number.
    return index == 0 ? 0 : Shift * static_cast<float>(index) * std::pow(Multiple, static_cast<float>(index - 1));
}

void HorizontalEaseLayoutGroup::PlaceChildren(Axis axis) {
    HorizontalLayoutGroup::PlaceChildren(axis);
    if (axis == Axis::Vertical) Move(Children(), axis, Wave);
}
void VerticalEaseLayoutGroup::PlaceChildren(Axis axis) {
    VerticalLayoutGroup::PlaceChildren(axis);
    if (axis == Axis::Horizontal) Move(Children(), axis, Wave);
}
void HorizontalShiftLayoutGroup::PlaceChildren(Axis axis) {
    HorizontalLayoutGroup::PlaceChildren(axis);
    if (axis == Axis::Vertical) Move(Children(), axis, Slope);
}
void VerticalShiftLayoutGroup::PlaceChildren(Axis axis) {
    VerticalLayoutGroup::PlaceChildren(axis);
    if (axis == Axis::Horizontal) Move(Children(), axis, Slope);
}
