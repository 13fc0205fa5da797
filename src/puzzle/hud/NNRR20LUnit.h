#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"

// A lamp that shows a hit or a miss.
class NNRR20LUnit : public Component {
public:
    void SetHitOrMiss(bool hit);
    void SetOnOff(bool on);

private:
    Ref<SceneObject> miss_off, miss_on, hit_off, hit_on;
    bool mHitUnit = false;
    DESCRIBED(NNRR20LUnit);
};
