#pragma once

#include "core/Prelude.h"
#include "engine/cameras/CameraBrain.h"

// Stands among the things that a step changes. The virtual camera beside it takes over before the next thing changes,
// and stays until the step is done.
class IslandObjectVirtualCameraController : public Component {
public:
    float mStartDelayTime = 0.5f, mMoveTime = 0.5f, mEndDelayTime = 0;
    CameraBlendStyle mEase = CameraBlendStyle::Cut;
    DESCRIBED(IslandObjectVirtualCameraController);
};
