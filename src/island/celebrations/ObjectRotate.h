#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"
#include "engine/values/Vector3.h"

// Turns its object all the time, as wheels and propellers do.
class ObjectRotate : public Component {
public:
    void OnUpdate() override;

private:
    Vector3 pos; // degrees about each of its axes, in a sixtieth of a second
    DESCRIBED(ObjectRotate);
};
