#pragma once

#include "puzzle/PuzzleGame.h"
#include "puzzle/pieces/PieceRequests.h"

// What a crush shows, and what it hits besides.
class CrushEffects : public PuzzleConcern {
public:
    using PuzzleConcern::PuzzleConcern;

    using PO_KIND = Define::Puzzle::PO_KIND;

    void MakeCrushEffect(PuzzleObject* po, int32_t crushOption);
    void CrushSide(const Trigger& by, Vector2Int pos, PuzzleObject* ignoresppo, PO_KIND crushkind, float delaytime,
                   float fallwaittime, bool carpet);
    void CrushOverlay(const Trigger& by, Vector2Int pos, PuzzleObject* ignoresppo, float delaytime, float fallwaittime,
                      int32_t crushdamage);
    void CrushOverlaySpringWater(const Trigger& by, Vector2Int pos, PuzzleObject* ignoresppo, float delaytime,
                                 float fallwaittime);
    void MakeStripeHEffect(Vector2Int pos, bool se, bool isMix);
    void MakeStripeVEffect(Vector2Int pos, bool se, bool isMix);
    void MakeBombEffect(Vector2Int pos);
};
