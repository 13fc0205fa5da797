/*
 * Lays out children in a row or column, one axis at a time. MeasureChildren adds up their sizes
 * along m_Along, or takes the largest across it, and stores the total. PlaceAlong compares the
 * group's own size with that total to share out the room, while PlaceAcross fits the children one
 * by one. Both passes use ChildSize and ChildScale, so they agree on what a child needs.
 */
#include "engine/ui/RowLayoutGroup.h"

#include "engine/ui/Layout.h"
#include "engine/values/Numbers.h"

namespace engine {

DESCRIBE(RowLayoutGroup, BASE(LayoutGroup), FIELD_AS(m_Spacing, "Spacing"), FIELD_AS(m_ControlsWidth, "ControlsWidth"),
         FIELD_AS(m_ControlsHeight, "ControlsHeight"), FIELD_AS(m_ExpandsWidth, "ExpandsWidth"),
         FIELD_AS(m_ExpandsHeight, "ExpandsHeight"), FIELD_AS(m_UsesScaleX, "UsesScaleX"),
         FIELD_AS(m_UsesScaleY, "UsesScaleY"), FIELD_AS(m_IsReversed, "IsReversed"));
COMPONENT(HorizontalLayoutGroup, BASE(RowLayoutGroup));
COMPONENT(VerticalLayoutGroup, BASE(RowLayoutGroup));

LayoutSize RowLayoutGroup::ChildSize(const RectTransform& child, Axis axis) const {
    const float present = Layout::Along(axis, child.Size());
    // A child whose size isn't controlled counts with its present size as minimum and preferred
    // size, so it isn't squeezed.
    LayoutSize size = ControlsSize(axis) ? Layout::Measure(child, axis) : LayoutSize{present, present, 0};
    // Gives a child without a flexible size of its own a part of the surplus, too.
    if (Expands(axis)) size.Flexible = std::max(size.Flexible, 1.0f);
    return size;
}

float RowLayoutGroup::ChildScale(const RectTransform& child, Axis axis) const {
    const Vector3 scale = child.LocalScale();
    return !UsesScale(axis) ? 1 : axis == Axis::Horizontal ? scale.x : scale.y;
}

void RowLayoutGroup::MeasureChildren(Axis axis) {
    LayoutGroup::MeasureChildren(axis);
    LayoutSize total;
    for (const Ref<RectTransform>& child : Children()) {
        LayoutSize size = ChildSize(*child, axis);
        const float scale = ChildScale(*child, axis);
        size = {size.Min * scale, size.Preferred * scale, size.Flexible * scale};
        if (axis == m_Along)
            total = {total.Min + size.Min, total.Preferred + size.Preferred, total.Flexible + size.Flexible};
        else
            total = {std::max(total.Min, size.Min), std::max(total.Preferred, size.Preferred),
                     std::max(total.Flexible, size.Flexible)};
    }
    float room = PaddingSum(axis);
    // Three children have two gaps. Without children the count would be -1.
    if (axis == m_Along && !Children().IsEmpty()) room += m_Spacing * static_cast<float>(Children().Count() - 1);
    total.Min += room;
    // Keeps the preferred total from falling below the minimum, so the range in PlaceAlong isn't
    // negative.
    total.Preferred = std::max(total.Min, total.Preferred + room);
    SetTotal(axis, total);
}

void RowLayoutGroup::PlaceChildren(Axis axis) {
    if (axis == m_Along) PlaceAlong(axis);
    else PlaceAcross(axis);
}

void RowLayoutGroup::PlaceAlong(Axis axis) {
    const LayoutSize total = Measure(axis);
    const float size = OwnSize(axis), surplus = size - total.Preferred;
    float place = PaddingBefore(axis), growth = 0;
    // A surplus of 60 and flexible sizes 1 and 2 give a growth of 20, so the children get 20 and
    // 40 more. If nothing is flexible, the children are aligned as a block instead.
    if (surplus > 0) {
        if (total.Flexible == 0) place = StartOffset(axis, total.Preferred - PaddingSum(axis));
        else if (total.Flexible > 0) growth = surplus / total.Flexible;
    }
    const float range = total.Preferred - total.Min;
    // With a minimum of 100, a preferred size of 200 and a real size of 150, the share is 0.5 and
    // children get half of what they want beyond their minimum.
    const float share = range == 0 ? 0 : Clamp01((size - total.Min) / range);

    const int count = Children().Count();
    for (int i = 0; i < count; ++i) {
        RectTransform& child = *Children()[m_IsReversed ? count - 1 - i : i];
        const LayoutSize wish = ChildSize(child, axis);
        const float scale = ChildScale(child, axis);
        const float room = wish.Min + share * (wish.Preferred - wish.Min) + wish.Flexible * growth;
        if (ControlsSize(axis)) {
            PlaceSized(child, axis, place, room, scale);
        } else {
            // The child keeps its size and is aligned within its room.
            const float slack = room - Layout::Along(axis, child.Size());
            Place(child, axis, place + slack * AlignmentOn(axis), scale);
        }
        place += room * scale + m_Spacing;
    }
}

void RowLayoutGroup::PlaceAcross(Axis axis) {
    const float size = OwnSize(axis), inner = size - PaddingSum(axis);
    for (const Ref<RectTransform>& child : Children()) {
        const LayoutSize wish = ChildSize(*child, axis);
        const float scale = ChildScale(*child, axis);
        // With 80 units inside the padding, a child that prefers 50 gets 50, but a flexible one
        // gets 80.
        const float room = Clamp(inner, wish.Min, wish.Flexible > 0 ? size : wish.Preferred);
        const float start = StartOffset(axis, room * scale);
        if (ControlsSize(axis)) {
            PlaceSized(*child, axis, start, room, scale);
        } else {
            const float slack = room - Layout::Along(axis, child->Size());
            Place(*child, axis, start + slack * AlignmentOn(axis), scale);
        }
    }
}

} // namespace engine
