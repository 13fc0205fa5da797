#pragma once

#include "engine/tween/Ease.h"
#include "engine/ui/LayoutGroup.h"
#include "engine/values/Vector2.h"

// The children stand on an arc. Angles are degrees: 0 is up, and they grow clockwise.
class RadialLayoutGroup : public engine::LayoutGroup {
private:
    void PlaceChildren(engine::Axis axis) override;

    bool Clockwise = true;
    engine::Ease Ease = engine::Ease::Linear; // how the children share the arc
    float Radius = 500, StartAngle = 180;
    float StepAngle = 10;        // from one child to the next
    Vector2 MinMaxAngle{0, 360}; // of the whole arc
    // What the children get; 0 leaves them as they are.
    Vector2 ChildSize, ChildScale;
    float ChildAngle = 0;
    DESCRIBED(RadialLayoutGroup);
};
