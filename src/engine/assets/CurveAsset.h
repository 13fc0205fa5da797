#pragma once

#include "engine/assets/Asset.h"
#include "engine/describe/Describe.h"
#include "engine/values/Curve.h"

namespace engine {

// A curve that content draws; straight from 0 to 1 when it has no file.
struct CurveAsset : Asset {
    Curve Value = Curve::Linear(0, 0, 1, 1);

    DESCRIBED(CurveAsset);
};

} // namespace engine
