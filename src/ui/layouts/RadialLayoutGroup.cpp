/*
 * Spreads the children over an arc around the middle of the parent. The number of children gives
 * the arc's length, the ease function gives each child its share of it, and the resulting point is
 * kept within the padding before the alignment moves the whole circle.
 */
#include "ui/layouts/RadialLayoutGroup.h"

#include "engine/objects/RectTransform.h"

#include <cmath>
#include <numbers>

COMPONENT(RadialLayoutGroup, BASE(LayoutGroup), FIELD(Clockwise), FIELD(Ease), FIELD(Radius), FIELD(StartAngle),
          FIELD(StepAngle), FIELD(MinMaxAngle), FIELD(ChildSize), FIELD(ChildScale), FIELD(ChildAngle));

void RadialLayoutGroup::PlaceChildren(Axis axis) {
    const int32_t count = Children().Count();
    if (axis == Axis::Vertical || count == 0) return; // both axes are handled in one pass
    // Five children with a step of 10 give an arc of 50 degrees. As the first and last child sit
    // on its ends, linear gaps are 50 / 4 = 12.5 degrees, not 10.
    const float sweep = std::min(std::max(StepAngle * static_cast<float>(count), MinMaxAngle.x), MinMaxAngle.y);
    const Padding& padding = GetPadding();
    for (int32_t i = 0; i < count; ++i) {
        // A single child sits at StartAngle, which also avoids a division by 0.
        const float share = count > 1 ? Eased(Ease, static_cast<float>(i) / static_cast<float>(count - 1)) : 0;
        const float angle = (StartAngle + (Clockwise ? sweep : -sweep) * share) * std::numbers::pi_v<float> / 180;
        const auto within = [&](float value, int32_t low, int32_t high) {
            return std::max(std::min(value, Radius - static_cast<float>(high)), static_cast<float>(low) - Radius);
        };
        // Sine for x and cosine for y put angle 0 at the top. With a radius of 500 and a right
        // padding of 20, x ends at 480.
        const Vector2 place(within(Radius * std::sin(angle), padding.Left, padding.Right),
                            within(Radius * std::cos(angle), padding.Bottom, padding.Top));
        // The alignment decides which edge of the circle is in the middle.
        const Vector2 middle((1 - 2 * AlignmentOn(Axis::Horizontal)) * Radius,
                             (2 * AlignmentOn(Axis::Vertical) - 1) * Radius);
        RectTransform& child = *Children()[i];
        child.SetAnchorMin({0.5f, 0.5f});
        child.SetAnchorMax({0.5f, 0.5f});
        child.SetAnchoredPosition(place + middle);
        if (ChildAngle != 0) child.SetLocalEulerAngles({0, 0, ChildAngle});
        const Vector2 size = child.Size();
        if (ChildSize.x > 0 || ChildSize.y > 0)
            child.SetSize({ChildSize.x > 0 ? ChildSize.x : size.x, ChildSize.y > 0 ? ChildSize.y : size.y});
        const Vector3 scale = child.LocalScale();
        child.SetLocalScale({ChildScale.x > 0 ? ChildScale.x : scale.x, ChildScale.y > 0 ? ChildScale.y : scale.y, 1});
    }
}
