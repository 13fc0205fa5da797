#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"

// Shapes the curved flight of a puzzle effect. Sits on the effect's template.
class BezierParam : public Component {
public:
    float Height = 0, HeightRate = 0;
    float PowerCurve = 0, PowerCurveRate = 0;
    DESCRIBED(BezierParam);
};
