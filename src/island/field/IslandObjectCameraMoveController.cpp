/*
 * Registers the camera's distance type, offset and times as fields, without logic.
 */
#include "island/field/IslandObjectCameraMoveController.h"

COMPONENT(IslandObjectCameraMoveController, FIELD(mCameraDistanceType), FIELD(mPerformPositionOffset),
          FIELD(mStartDelayTime), FIELD(mMoveTime), FIELD(mEndDelayTime));
