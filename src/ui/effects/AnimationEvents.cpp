/*
 * Registers the handlers as operations, so that clips can call them by name.
 */
#include "ui/effects/AnimationEvents.h"

COMPONENT(AnimationEvents, OPERATION(OnAnimationFinish), OPERATION(OnAnimationEvent1), OPERATION(OnAnimationEvent2),
          OPERATION(OnAnimationEvent3), OPERATION(OnAnimationEvent4), OPERATION(OnAnimationEvent5));
