#pragma once

#include "engine/ui/LayoutGroup.h"

namespace engine {

// The base class of groups that place their children in a row or a column.
class RowLayoutGroup : public LayoutGroup {
public:
    void SetSpacing(float spacing) { Set(m_Spacing, spacing); }
    // Whether the group sets the children's widths and heights to their preferred sizes.
    void SetControlsSize(bool width, bool height) { SetBoth(m_ControlsWidth, width, m_ControlsHeight, height); }
    // Whether the children share the remaining room. They are only stretched if the group also controls their size.
    void SetExpands(bool width, bool height) { SetBoth(m_ExpandsWidth, width, m_ExpandsHeight, height); }
    bool ControlsSize(Axis axis) const { return axis == Axis::Horizontal ? m_ControlsWidth : m_ControlsHeight; }
    bool Expands(Axis axis) const { return axis == Axis::Horizontal ? m_ExpandsWidth : m_ExpandsHeight; }
    // Whether the scale of a child changes the room that it takes.
    bool UsesScale(Axis axis) const { return axis == Axis::Horizontal ? m_UsesScaleX : m_UsesScaleY; }
    // Places the last child first.
    void SetReversed(bool reversed) { Set(m_IsReversed, reversed); }

protected:
    explicit RowLayoutGroup(Axis along) : m_Along(along) {}

    void MeasureChildren(Axis axis) override;
    void PlaceChildren(Axis axis) override;

    // The size of a child before it is scaled.
    LayoutSize ChildSize(const RectTransform& child, Axis axis) const;
    float ChildScale(const RectTransform& child, Axis axis) const;

private:
    void SetBoth(bool& first, bool a, bool& second, bool b) {
        Set(first, a);
        Set(second, b);
    }
    void PlaceAlong(Axis axis);
    void PlaceAcross(Axis axis);

    const Axis m_Along;
    float m_Spacing = 0;
    bool m_ControlsWidth = false, m_ControlsHeight = false;
    bool m_ExpandsWidth = true, m_ExpandsHeight = true;
    bool m_UsesScaleX = false, m_UsesScaleY = false;
    bool m_IsReversed = false;

    DESCRIBED(RowLayoutGroup);
};

// Places the children side by side.
class HorizontalLayoutGroup : public RowLayoutGroup {
public:
    HorizontalLayoutGroup() : RowLayoutGroup(Axis::Horizontal) {}
    DESCRIBED(HorizontalLayoutGroup);
};

// Places the children below each other.
class VerticalLayoutGroup : public RowLayoutGroup {
public:
    VerticalLayoutGroup() : RowLayoutGroup(Axis::Vertical) {}
    DESCRIBED(VerticalLayoutGroup);
};

} // namespace engine
