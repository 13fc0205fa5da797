#pragma once

#include "puzzle/effects/PuzzlePoolObject.h"

namespace engine {
class Animator;
}

// An effect that plays one state of its animator and then ends.
class PuzzleEffectAnimator : public PuzzlePoolObject {
public:
    void Init(int32_t key, const Shared<PuzzleEffectPool>& pool, const Finish& finishcb) override;

private:
    Ref<Animator> mAnim;
    int32_t mAnimRequestNo = 0;
    DESCRIBED(PuzzleEffectAnimator);
};

class PuzzleEffectSmokeDrubbo : public PuzzleEffectAnimator {
    DESCRIBED(PuzzleEffectSmokeDrubbo);
};
