#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"

// A lamp that stands for a hit or for a miss.
class NNRR20LUnit : public Component {
public:
    void SetHitOrMiss(bool hit);
    void SetOnOff(bool on);

private:
    Ref<SceneObject> miss_off, miss_on, hit_off, hit_on;
    bool mHitUnit = false;
    DESCRIBED(NNRR20LUnit);
};
