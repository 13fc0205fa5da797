#pragma once

#include "engine/async/Callback.h"
#include "puzzle/PuzzleGame.h"
#include "puzzle/pieces/PieceRequests.h"

// Shows boomerangs in flight. The board doesn't wait for these effects. Without graphics, nothing is shown.
class BoomerangFlights : public PuzzleConcern {
public:
    using PO_SIZE = Define::Puzzle::PO_SIZE;

    using PuzzleConcern::PuzzleConcern;

    // key is the asset key of the effect, which depends on what the boomerang carries.
    void MakeBoomerangFlyEffect(int32_t key, Vector2Int birthpos, Vector2Int distpos, PO_SIZE distsize);
    // Shows a boomerang that a water vortex draws in. Consecutive values of counter give different paths.
    void MakeBoomerangVortexEffect(int32_t key, Vector2Int birthpos, Vector2Int distpos, PO_SIZE distsize,
                                   int32_t counter);
    // Shows a light that turns into a special piece. Calls hitcb on its arrival, also without graphics.
    void MakeFlySPPOPaticle(Vector3 birthposition, Vector2Int targetboardpos, PO_SIZE size, float waittime,
                            float flytime, const Callback<>& hitcb);
};
