#pragma once

#include "engine/ui/LayoutGroup.h"

namespace engine {

// Base of the groups whose children stand in one row or one column.
class RowLayoutGroup : public LayoutGroup {
public:
    void SetSpacing(float spacing) { Set(m_Spacing, spacing); }
    // Whether the group gives the children their widths and heights, by what they want.
    void SetControlsSize(bool width, bool height) { SetBoth(m_ControlsWidth, width, m_ControlsHeight, height); }
    // Whether the children share the width or height that is left over.
    void SetExpands(bool width, bool height) { SetBoth(m_ExpandsWidth, width, m_ExpandsHeight, height); }
    bool ControlsSize(Axis axis) const { return axis == Axis::Horizontal ? m_ControlsWidth : m_ControlsHeight; }
    bool Expands(Axis axis) const { return axis == Axis::Horizontal ? m_ExpandsWidth : m_ExpandsHeight; }
    // Whether a child that is scaled takes more or less room.
    bool UsesScale(Axis axis) const { return axis == Axis::Horizontal ? m_UsesScaleX : m_UsesScaleY; }
    // The last child comes first.
    void SetReversed(bool reversed) { Set(m_IsReversed, reversed); }

protected:
    explicit RowLayoutGroup(Axis along) : m_Along(along) {}

    void MeasureChildren(Axis axis) override;
    void PlaceChildren(Axis axis) override;

    // What a child counts with, before it is scaled.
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

// The children stand side by side.
class HorizontalLayoutGroup : public RowLayoutGroup {
public:
    HorizontalLayoutGroup() : RowLayoutGroup(Axis::Horizontal) {}
    DESCRIBED(HorizontalLayoutGroup);
};

// The children stand below each other.
class VerticalLayoutGroup : public RowLayoutGroup {
public:
    VerticalLayoutGroup() : RowLayoutGroup(Axis::Vertical) {}
    DESCRIBED(VerticalLayoutGroup);
};

} // namespace engine
