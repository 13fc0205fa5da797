#pragma once

#include "engine/async/Task.h"

namespace engine {
class SceneObject;
}

// Pops up a balloon over the home's buttons, and hides it after some seconds.
Task<> ShowNoticeBalloon(Ref<SceneObject> balloon, float seconds);
