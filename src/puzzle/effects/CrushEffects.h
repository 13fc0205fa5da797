#pragma once

#include "engine/values/Dict.h"
#include "puzzle/PuzzleGame.h"
#include "puzzle/pieces/PieceRequests.h"

#include <unordered_map>

// What a crush shows, and what it hits besides.
class CrushEffects : public PuzzleConcern {
public:
    using PO_KIND = Define::Puzzle::PO_KIND;

    explicit CrushEffects(PuzzleGame& game);

    // The four neighbours, which may be hit by a match beside them.
    void CrushSide(const Trigger& by, Vector2Int pos, PuzzleObject* ignoresppo, PO_KIND crushkind, float delaytime,
                   float fallwaittime, bool carpet);
    // What lies over a piece, or else closely under it.
    void CrushOverlay(const Trigger& by, Vector2Int pos, PuzzleObject* ignoresppo, float delaytime, float fallwaittime,
                      int32_t crushdamage);
    void CrushOverlaySpringWater(const Trigger& by, Vector2Int pos, PuzzleObject* ignoresppo, float delaytime,
                                 float fallwaittime);
    // To which side a piece flies that is hit from there: 0 for left, 1 for right.
    static int32_t SideOf(Vector2Int from, Vector2Int cell);

    // What is seen and heard; nothing while the stage runs without a picture.
    void MakeCrushEffect(PuzzleObject* po, int32_t crushOption);
    void MakeCrushExplosion(PuzzleObject& piece, bool isMeteor); // it flies off, hit by a monster
    void MakeBoardSurfaceShineEffect(Vector2Int cell, float delaytime);
    // Matches wait for the rockets of a mix.
    void MakeStripeHEffect(Vector2Int pos, bool se, bool isMix);
    void MakeStripeVEffect(Vector2Int pos, bool se, bool isMix);
    void MakeCrossEffect(Vector2Int pos); // of rockets that nothing stops
    void MakeStripeBallistaEffect(const PuzzleObject* po);
    void MakeBombEffect(Vector2Int pos);
    // From a horn to a piece, which it crushes or changes.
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
    // How many cells away a rocket is stopped; 0 when it flies off the board.
    int32_t DistanceToStopper(Vector2Int pos, Vector2Int step) const;

    Dict<Text, int32_t> m_Keys;                    // by address, as far as pieces name them
    std::unordered_map<int32_t, double> m_HeardAt; // when each sound began last
};
