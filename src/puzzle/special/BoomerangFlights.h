#pragma once

#include "engine/async/Callback.h"
#include "puzzle/PuzzleGame.h"
#include "puzzle/pieces/PieceRequests.h"

// What is seen of boomerangs in the air. The board doesn't wait for it, and without a picture nothing flies.
class BoomerangFlights : public PuzzleConcern {
public:
    using PO_SIZE = Define::Puzzle::PO_SIZE;

    using PuzzleConcern::PuzzleConcern;

    // The key tells what the boomerang carries.
    void MakeBoomerangFlyEffect(int32_t key, Vector2Int birthpos, Vector2Int distpos, PO_SIZE distsize);
    // It is drawn in; those that follow each other take different ways.
    void MakeBoomerangVortexEffect(int32_t key, Vector2Int birthpos, Vector2Int distpos, PO_SIZE distsize,
                                   int32_t counter);
    // A light that becomes a special piece. The call comes in any case.
    void MakeFlySPPOPaticle(Vector3 birthposition, Vector2Int targetboardpos, PO_SIZE size, float waittime,
                            float flytime, const Callback<>& hitcb);
};
