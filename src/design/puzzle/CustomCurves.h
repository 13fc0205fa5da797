#pragma once

#include "core/Prelude.h"
#include "engine/assets/Asset.h"
#include "engine/values/Curve.h"

// The puzzle's own easing curves, from 0 to 1, which artists have drawn.
struct CustomCurves : Asset {
    ENUM(KIND, int32_t, PUZZLE_MATERIAL_MOVE, PUZZLE_SCORE_STAR_GET);

    struct CustomCurve {
        Text Name; // not used
        KIND Kind = KIND::PUZZLE_MATERIAL_MOVE;
        engine::Curve Curve;
        DESCRIBED(CustomCurve);
    };

    List<CustomCurve> mCurves = List<CustomCurve>::Empty();
    // Made by Initialize; if a kind occurs twice, the last curve is used.
    Dict<KIND, Curve> mCurvesDict = Dict<KIND, Curve>::Empty();

    void Initialize();
    DESCRIBED(CustomCurves);
};
