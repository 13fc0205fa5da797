#pragma once

#include "puzzle/pieces/PuzzleObjectGO.h"

namespace engine {
class ParticleSystem;
}

// Shows rockets, bombs, boomerangs and horns. They always move a little, and sparkle unless they are covered.
class PuzzleObjectGOSpecial : public PuzzleObjectGO {
public:
    void Init() override; // makes the piece pop up
    void ResetDisplay() override;
    void Cover(bool covered) override;

protected:
    const PieceAnime* FindAnime(int32_t animidx) const override;

private:
    Ref<ParticleSystem> mPSRs; // the parent of further particle systems
    DESCRIBED(PuzzleObjectGOSpecial);
};
