#pragma once

#include "engine/assets/Asset.h"
#include "engine/describe/Describe.h"
#include "engine/values/Curve.h"

namespace engine {

// A curve that content defines. Without a file it is linear from 0 to 1.
struct CurveAsset : Asset {
    Curve Value = Curve::Linear(0, 0, 1, 1);

    DESCRIBED(CurveAsset);
};

} // namespace engine
