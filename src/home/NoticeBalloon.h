#pragma once

#include "engine/async/Task.h"

namespace engine {
class SceneObject;
}

// A balloon that pops up over the home's buttons, and goes when it has been read.
Task<> ShowNoticeBalloon(Ref<SceneObject> balloon, float seconds);
