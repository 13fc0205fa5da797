#pragma once

#include "engine/describe/Describe.h"
#include "engine/ui/LayoutController.h"

namespace engine {

class RectTransform;

// Where things stand in an area that is larger than they are.
ENUM(Alignment, int32_t, UpperLeft = 0, UpperCenter, UpperRight, MiddleLeft, MiddleCenter, MiddleRight, LowerLeft,
     LowerCenter, LowerRight);

// What stays free at the edges.
struct Padding {
    int32_t Left = 0;
    int32_t Right = 0;
    int32_t Top = 0;
    int32_t Bottom = 0;

    friend bool operator==(const Padding& a, const Padding& b) = default;
    DESCRIBED(Padding);
};

// Base of what gives the active children their places. A derived class says how large the group wants to be and where
// each child stands:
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

    // What the children need, with the padding.
    LayoutSize Measure(Axis axis) const override { return m_Totals[static_cast<int>(axis)]; }

    void OnDisable() override;

protected:
    // Lists the children; then it is up to the derived class to set the total.
    void MeasureChildren(Axis axis) override;
    void SetTotal(Axis axis, const LayoutSize& total) { m_Totals[static_cast<int>(axis)] = total; }

    // Those that take part, in their order.
    const List<Ref<RectTransform>>& Children() const { return m_Children; }
    float OwnSize(Axis axis) const;
    // At the left or at the top, and with that on the other side.
    float PaddingBefore(Axis axis) const;
    float PaddingSum(Axis axis) const;
    // 0 at the left and at the top, 1 at the right and at the bottom.
    float AlignmentOn(Axis axis) const;
    // Where something of this size begins, from the left or upper edge.
    float StartOffset(Axis axis, float size) const;
    // The child begins there and keeps its size, or gets this one. Its scale counts when it is given.
    static void Place(RectTransform& child, Axis axis, float start, float scale = 1);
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
