#pragma once

#include "puzzle/pieces/PuzzleObjectGO.h"

namespace engine {
class ParticleSystem;
}

// Rockets, bombs, boomerangs and horns: they are never quite still, and sparkle as long as nothing lies over them.
class PuzzleObjectGOSpecial : public PuzzleObjectGO {
public:
    void Init() override; // it pops up
    void ResetDisplay() override;
    void Cover(bool covered) override;

protected:
    const PieceAnime* FindAnime(int32_t animidx) const override;

private:
    Ref<ParticleSystem> mPSRs; // with all below it
    DESCRIBED(PuzzleObjectGOSpecial);
};
