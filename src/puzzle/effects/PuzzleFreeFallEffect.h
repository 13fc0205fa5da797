#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"

// Throws an object up, lets it fall off the board and destroys it. Speeds are per 1/30 second.
class PuzzleFreeFallEffect : public Component {
public:
    void FallStart();
    void OnUpdate() override;

private:
    float mStartXBottom = 0, mStartXRandomRangeMin = -0.13f, mStartXRandomRangeMax = 0.13f;
    float mStartYBottom = 0.43f, mStartYRandomRangeMin = 0, mStartYRandomRangeMax = 0.43f;
    float mStartRotZBottom = 0, mStartRotZRandomRangeMin = -20, mStartRotZRandomRangeMax = 20;
    float mDestroyTimer = 2, mGravity = 0.086f;
    float speedX = 0, speedY = 0, speedrotZ = 0;
    bool m_IsFalling = false;
    DESCRIBED(PuzzleFreeFallEffect);
};
