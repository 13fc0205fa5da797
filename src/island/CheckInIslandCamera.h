#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"

// Tells whether the island's camera has drawn its object in this frame.
class CheckInIslandCamera : public Component {
public:
    bool IsDispIslandCamera = false;

    void OnUpdate() override { IsDispIslandCamera = false; }
    void OnWillDraw() override;

private:
    DESCRIBED(CheckInIslandCamera);
};
