#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"
#include "engine/values/Vector2.h"

// Lets a thing swing evenly about its place: it turns, wanders or breathes.
class Sway : public Component {
public:
    void OnEnable() override;
    void OnUpdate() override;

private:
    float Seconds = 4; // there and back
    float Begins = 0;  // a part of that, so that neighbours don't move in step
    float Angle = 0;
    float Greeting = 0; // the angle by which it also waves when it appears
    Vector2 Way, Growth;
    Vector2 m_Moved; // since others have placed it
    double m_Appeared = 0;
    DESCRIBED(Sway);
};
