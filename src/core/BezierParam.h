#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"

// How an effect of the puzzle curves on its way, set in its template.
class BezierParam : public Component {
public:
    float Height = 0, HeightRate = 0;
    float PowerCurve = 0, PowerCurveRate = 0;
    DESCRIBED(BezierParam);
};
