#pragma once

#include "engine/describe/Describe.h"
#include "engine/ui/LayoutController.h"

namespace engine {

class RectTransform;

// The position of content in an area that is larger.
ENUM(Alignment, int32_t, UpperLeft = 0, UpperCenter, UpperRight, MiddleLeft, MiddleCenter, MiddleRight, LowerLeft,
     LowerCenter, LowerRight);

// The distances from the edges.
struct Padding {
    int32_t Left = 0;
    int32_t Right = 0;
    int32_t Top = 0;
    int32_t Bottom = 0;

    friend bool operator==(const Padding& a, const Padding& b) = default;
    DESCRIBED(Padding);
};

// The base class of components that arrange the active children. A derived class computes the size of the group and the
// position of each child:
//     void SpiralGroup::PlaceChildren(Axis axis) {
//         for (int i = 0; i < Children().Count(); ++i) Place(*Children()[i], axis, Turn(axis, i));
//     }
class LayoutGroup : public LayoutController {
public:
    static constexpr uint8_t Roles = IsLayoutItem | IsLayoutController | IsLayoutGroup;

    const Padding& GetPadding() const { return m_Padding; }
    void SetPadding(const Padding& padding) { Set(m_Padding, padding); }
    Alignment ChildAlignment() const { return m_ChildAlignment; }
    void SetChildAlignment(Alignment alignment) { Set(m_ChildAlignment, alignment); }

    // The size of the children, including the padding.
    LayoutSize Measure(Axis axis) const override { return m_Totals[static_cast<int>(axis)]; }

    void OnDisable() override;

protected:
    // Finds the children that take part. Derived classes also measure them, and pass the sum to SetTotal.
    void MeasureChildren(Axis axis) override;
    void SetTotal(Axis axis, const LayoutSize& total) { m_Totals[static_cast<int>(axis)] = total; }

    // The children that take part in the layout, in order.
    const List<Ref<RectTransform>>& Children() const { return m_Children; }
    float OwnSize(Axis axis) const;
    // The padding on the left or at the top.
    float PaddingBefore(Axis axis) const;
    // The padding on both sides.
    float PaddingSum(Axis axis) const;
    // 0 for left and top, 1 for right and bottom.
    float AlignmentOn(Axis axis) const;
    // Returns where content of this size begins, from the left or upper edge.
    float StartOffset(Axis axis, float size) const;
    // Places a child at this distance from the left or upper edge. "scale" is the child's scale if it counts.
    static void Place(RectTransform& child, Axis axis, float start, float scale = 1);
    // The same, and sets the child's size.
    static void PlaceSized(RectTransform& child, Axis axis, float start, float size, float scale = 1);

    template <class T>
    void Set(T& field, const T& value) {
        if (field == value) return;
        field = value;
        MeasureChanged();
    }

private:
    Padding m_Padding;
    Alignment m_ChildAlignment = Alignment::UpperLeft;
    LayoutSize m_Totals[2];
    List<Ref<RectTransform>> m_Children;

    DESCRIBED(LayoutGroup);
};

} // namespace engine
