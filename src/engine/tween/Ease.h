#pragma once

#include "engine/describe/Enum.h"

namespace engine {

// Easing functions; content refers to them by number. Unset is the default, OutQuad.
ENUM(Ease, int32_t, Unset = 0, Linear, InSine, OutSine, InOutSine, InQuad, OutQuad, InOutQuad, InCubic, OutCubic,
     InOutCubic, InQuart, OutQuart, InOutQuart, InQuint, OutQuint, InOutQuint, InExpo, OutExpo, InOutExpo, InCirc,
     OutCirc, InOutCirc, InElastic, OutElastic, InOutElastic, InBack, OutBack, InOutBack, InBounce, OutBounce,
     InOutBounce, Flash, InFlash, OutFlash, InOutFlash);

// Returns the eased progress for the linear progress t. Exact for 0 and 1.
float Eased(Ease ease, float t);

} // namespace engine
