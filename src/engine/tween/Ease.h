#pragma once

#include "engine/describe/Enum.h"

namespace engine {

// How a tween's speed changes on its way; the numbers stand in content. Unset is the default, OutQuad.
ENUM(Ease, int32_t, Unset = 0, Linear, InSine, OutSine, InOutSine, InQuad, OutQuad, InOutQuad, InCubic, OutCubic,
     InOutCubic, InQuart, OutQuart, InOutQuart, InQuint, OutQuint, InOutQuint, InExpo, OutExpo, InOutExpo, InCirc,
     OutCirc, InOutCirc, InElastic, OutElastic, InOutElastic, InBack, OutBack, InOutBack, InBounce, OutBounce,
     InOutBounce, Flash, InFlash, OutFlash, InOutFlash);

// The share of the way that is done when the share t of the time has passed. 0 gives 0 and 1 gives 1, exactly.
float Eased(Ease ease, float t);

} // namespace engine
