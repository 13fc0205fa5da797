#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"

// Leans towards the finger that touches the screen, and back when it is lifted.
class FingerFollower : public Component {
public:
    void OnUpdate() override;

private:
    float Reach = 16; // the distance when the finger is at the edge
    float m_Shift = 0;
    DESCRIBED(FingerFollower);
};
