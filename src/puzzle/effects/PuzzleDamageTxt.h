#pragma once

#include "puzzle/effects/PuzzleEffectNumber.h"

// The damage that a piece has taken, in two digits at most.
class PuzzleDamageTxt : public PuzzleEffectNumber {
public:
    void SetNums(int32_t damage);

protected:
    void Fade(float alpha) override;

private:
    Ref<SpriteRenderer> Ones, Tens;
    DESCRIBED(PuzzleDamageTxt);
};
