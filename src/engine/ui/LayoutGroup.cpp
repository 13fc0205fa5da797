/*
 * Supplies what layout groups share: the list of children that take part, the padding and
 * alignment, and the placing of a child. MeasureChildren must have run for the horizontal axis
 * before the list is used. All placing assumes anchors in the parent's upper left corner, so
 * positions count from there.
 */
#include "engine/ui/LayoutGroup.h"

#include "engine/ui/Layout.h"
#include "engine/ui/LayoutElement.h"

namespace engine {

DESCRIBE(Padding, FIELD(Left), FIELD(Right), FIELD(Top), FIELD(Bottom));
DESCRIBE(LayoutGroup, FIELD_AS(m_Padding, "Padding"), FIELD_AS(m_ChildAlignment, "ChildAlignment"));

void LayoutGroup::MeasureChildren(Axis axis) {
    // The horizontal pass comes first and has already collected the children, so the vertical one
    // uses the same list.
    if (axis == Axis::Vertical) return;
    m_Children.Clear();
    const Ref<Transform> place = GetTransform();
    for (int i = 0; i < place->ChildCount(); ++i) {
        const Ref<Transform> child = place->Child(i);
        // Only the child's own switch counts here, not whether its parents are active.
        if (!child->AsRect() || !child->GetSceneObject()->IsActive()) continue;
        bool takesPart = true;
        child->GetSceneObject()->EachWith(IsLayoutItem, [&](Component& item) {
            // A disabled layout element has no say, so its child takes part.
            if (&item.Class() == &ClassOf<LayoutElement>() && item.IsOn())
                takesPart = !static_cast<LayoutElement&>(item).IgnoresLayout();
        });
        if (!takesPart) continue;
        RectTransform& rect = *child->AsRect();
        m_Children.Add(&rect);
        // Fixes the anchors, since otherwise the child's size would depend on the group's.
        if (rect.AnchorMin() == rect.AnchorMax()) continue;
        // Must be read before the anchors move, because the size depends on them while they are
        // apart.
        const Vector2 size = rect.Size();
        rect.SetAnchorMin({0, 1});
        rect.SetAnchorMax({0, 1});
        rect.SetSizeDelta(size);
    }
}

void LayoutGroup::OnDisable() {
    // The children may determine their own sizes again.
    for (const Ref<RectTransform>& child : m_Children)
        if (child) Layout::Mark(*child);
}

float LayoutGroup::OwnSize(Axis axis) const { return Layout::Along(axis, GetTransform()->AsRect()->Size()); }

float LayoutGroup::PaddingBefore(Axis axis) const {
    return static_cast<float>(axis == Axis::Horizontal ? m_Padding.Left : m_Padding.Top);
}

float LayoutGroup::PaddingSum(Axis axis) const {
    return static_cast<float>(axis == Axis::Horizontal ? m_Padding.Left + m_Padding.Right
                                                       : m_Padding.Top + m_Padding.Bottom);
}

float LayoutGroup::AlignmentOn(Axis axis) const {
    const int alignment = static_cast<int>(m_ChildAlignment);
    // Splits the number into a column and a row of three each: 5 gives 2 * 0.5 = 1 horizontally,
    // the far end, and 1 * 0.5 = 0.5 vertically, the middle.
    return static_cast<float>(axis == Axis::Horizontal ? alignment % 3 : alignment / 3) * 0.5f;
}

float LayoutGroup::StartOffset(Axis axis, float size) const {
    // Shares out the spare room: content of 200 in a group of 300 with a padding of 10 on both
    // sides leaves 80, so centred content starts at 10 + 40 = 50. Content that is too large gives
    // a negative share and sticks out according to the alignment.
    return PaddingBefore(axis) + (OwnSize(axis) - size - PaddingSum(axis)) * AlignmentOn(axis);
}

void LayoutGroup::Place(RectTransform& child, Axis axis, float start, float scale) {
    // Keeps the child's size and only moves it.
    PlaceSized(child, axis, start, Layout::Along(axis, child.Size()), scale);
}

void LayoutGroup::PlaceSized(RectTransform& child, Axis axis, float start, float size, float scale) {
    // Read before the anchors change, so that the size on the other axis can be written back
    // unchanged.
    const Vector2 full = child.Size(), pivot = child.Pivot();
    Vector2 place = child.AnchoredPosition();
    child.SetAnchorMin({0, 1});
    child.SetAnchorMax({0, 1});
    if (axis == Axis::Horizontal) {
        child.SetSizeDelta({size, full.y});
        // The position refers to the pivot: with a start of 20, a width of 100 and a pivot of 0.5,
        // x is 70. The scale only enters this distance and isn't applied to the child.
        place.x = start + pivot.x * size * scale;
    } else {
        child.SetSizeDelta({full.x, size});
        // The y axis points upwards while start counts downwards, hence the signs. A start of 20,
        // a height of 40 and a pivot of 0.5 give -20 - 20 = -40.
        place.y = -start - (1 - pivot.y) * size * scale;
    }
    child.SetAnchoredPosition(place);
}

} // namespace engine
