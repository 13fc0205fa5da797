/*
 * Registers the times and the blend style, without logic.
 */
#include "island/field/IslandObjectVirtualCameraController.h"

COMPONENT(IslandObjectVirtualCameraController, FIELD(mStartDelayTime), FIELD(mMoveTime), FIELD(mEndDelayTime),
          FIELD(mEase));
