#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"

// Beside the picture of a shadow: it lies below its parent on the slope of the ground, which hides no part of it then.
class GroundShadow : public Component {
public:
    void OnLateUpdate() override;

private:
    DESCRIBED(GroundShadow);
};
