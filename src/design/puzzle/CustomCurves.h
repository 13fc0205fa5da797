#pragma once

#include "core/Prelude.h"
#include "engine/assets/Asset.h"
#include "engine/values/Curve.h"

// How things move in the puzzle: eases from 0 to 1 that artists draw.
struct CustomCurves : Asset {
    ENUM(KIND, int32_t, PUZZLE_MATERIAL_MOVE, PUZZLE_SCORE_STAR_GET);

    struct CustomCurve {
        Text Name;
        KIND Kind = KIND::PUZZLE_MATERIAL_MOVE;
        engine::Curve Curve;
        DESCRIBED(CustomCurve);
    };

    List<CustomCurve> mCurves = List<CustomCurve>::Empty();
    Dict<KIND, Curve> mCurvesDict = Dict<KIND, Curve>::Empty(); // made by Initialize; of two curves the last counts

    void Initialize();
    DESCRIBED(CustomCurves);
};
