#pragma once

#include "puzzle/effects/PuzzleEffectNumber.h"

// Shows the damage that a piece has taken, with at most two digits.
class PuzzleDamageTxt : public PuzzleEffectNumber {
public:
    void SetNums(int32_t damage);

protected:
    void Fade(float alpha) override;

private:
    Ref<SpriteRenderer> Ones, Tens;
    DESCRIBED(PuzzleDamageTxt);
};
