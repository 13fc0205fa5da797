#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"

// Makes the button on its object bounce at each click.
class PunchButton : public Component {
public:
    void OnStart() override;

private:
    void Punch();

    float Power = 0.1f, Duration = 0.8f;
    int32_t Vibrato = 3, Elasticity = 1;
    DESCRIBED(PunchButton);
};
