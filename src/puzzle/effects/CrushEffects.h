#pragma once

#include "engine/values/Dict.h"
#include "puzzle/PuzzleGame.h"
#include "puzzle/pieces/PieceRequests.h"

#include <unordered_map>

// Shows the effects of a crush, and hits the pieces around it.
class CrushEffects : public PuzzleConcern {
public:
    using PO_KIND = Define::Puzzle::PO_KIND;

    explicit CrushEffects(PuzzleGame& game);

    // Hits the four neighbours, as far as a match beside them can hit them.
    void CrushSide(const Trigger& by, Vector2Int pos, PuzzleObject* ignoresppo, PO_KIND crushkind, float delaytime,
                   float fallwaittime, bool carpet);
    // Hits the piece that lies over this cell or, if there is none, the one directly below its normal layer.
    void CrushOverlay(const Trigger& by, Vector2Int pos, PuzzleObject* ignoresppo, float delaytime, float fallwaittime,
                      int32_t crushdamage);
    void CrushOverlaySpringWater(const Trigger& by, Vector2Int pos, PuzzleObject* ignoresppo, float delaytime,
                                 float fallwaittime);
    // Returns the side to which a piece flies when it is hit from a certain cell: 0 for left, 1 for right. Within a
    // column, draws it at random.
    static int32_t SideOf(Vector2Int from, Vector2Int cell);

    // Shows and plays the effects of a crush. Does nothing while the stage runs without graphics.
    void MakeCrushEffect(PuzzleObject* po, int32_t crushOption);
    // Lets a piece that a monster has hit fly off the board.
    void MakeCrushExplosion(PuzzleObject& piece, bool isMeteor);
    void MakeBoardSurfaceShineEffect(Vector2Int cell, float delaytime);
    // Show two rockets. For a mix of special pieces, new matches wait until the rockets have flown off.
    void MakeStripeHEffect(Vector2Int pos, bool se, bool isMix);
    void MakeStripeVEffect(Vector2Int pos, bool se, bool isMix);
    void MakeCrossEffect(Vector2Int pos); // shows four rockets that nothing stops
    void MakeStripeBallistaEffect(const PuzzleObject* po);
    void MakeBombEffect(Vector2Int pos);
    // Shows a light that flies from a horn to the piece that it crushes or changes.
    void MakeHornLinkEffect(const PuzzleObject* horn, const PuzzleObject* piece, float delay, float moveTime,
                            bool isChange);

private:
    void RequestCrushSide(const Trigger& by, Vector2Int cell, PuzzleObject* ignoresppo, float delaytime,
                          float fallwaittime, PO_KIND crushkind, bool carpet);
    struct Throw;
    void CrushExplosion(PuzzleObject& piece, const Throw& how);
    int32_t KeyOf(const Text& address);
    void MakeStripeEffectSingle(Vector2Int pos, Define::Puzzle::ROCKET_DIR dir, bool isMix, bool isBallista,
                                bool isStoppable = true);
    // Returns how many cells away a rocket is stopped, or 0 if it flies off the board.
    int32_t DistanceToStopper(Vector2Int pos, Vector2Int step) const;

    Dict<Text, int32_t> m_Keys;                    // asset keys by address, for the effects that pieces name
    std::unordered_map<int32_t, double> m_HeardAt; // when each sound last started
};
