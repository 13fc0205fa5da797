#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"
#include "engine/values/Vector2.h"

// Swings an object evenly around its place: it turns, moves or changes its size.
class Sway : public Component {
public:
    void OnEnable() override;
    void OnUpdate() override;

private:
    float Seconds = 4; // for one full swing
    float Begins = 0;  // start as a part of a full swing, so that neighbours don't move in sync
    float Angle = 0;
    float Greeting = 0; // the angle of an additional wave when the object appears
    Vector2 Way, Growth;
    Vector2 m_Moved; // the present offset, which is taken back before the next one is added
    double m_Appeared = 0;
    DESCRIBED(Sway);
};
