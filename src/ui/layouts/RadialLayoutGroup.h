#pragma once

#include "engine/tween/Ease.h"
#include "engine/ui/LayoutGroup.h"
#include "engine/values/Vector2.h"

// Places its children on an arc. Angles are in degrees, clockwise from the top.
class RadialLayoutGroup : public engine::LayoutGroup {
private:
    void PlaceChildren(engine::Axis axis) override;

    bool Clockwise = true;
    engine::Ease Ease = engine::Ease::Linear; // distributes the children along the arc
    float Radius = 500, StartAngle = 180;
    float StepAngle = 10;        // what each child adds to the arc
    Vector2 MinMaxAngle{0, 360}; // limits of the whole arc
    // The size and scale of the children. 0 keeps their own.
    Vector2 ChildSize, ChildScale;
    float ChildAngle = 0;
    DESCRIBED(RadialLayoutGroup);
};
