#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"

// The shadow of its parent object. Lies on the slope of the ground, so that the ground hides no part of it.
class GroundShadow : public Component {
public:
    void OnLateUpdate() override;

private:
    DESCRIBED(GroundShadow);
};
