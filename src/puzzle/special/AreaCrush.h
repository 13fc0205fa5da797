#pragma once

#include "puzzle/PuzzleGame.h"
#include "puzzle/pieces/PieceRequests.h"

// Carries out the effects of special pieces, which clear lines, squares, colours or the whole board.
class AreaCrush : public PuzzleConcern {
public:
    using PO_KIND = Define::Puzzle::PO_KIND;

    // The parameters that all effects share.
    struct Shot {
        Trigger By;
        PuzzleObject* ignoresppo = nullptr; // the piece that fires
        float delaytime = 0, fallwaittime = 0;
        bool carpet = false;
    };
    struct HornMix {
        PO_KIND colorkind{};
        const List<PO_KIND>& kinds; // the special kinds that the pieces of this colour turn into
        float afterdelaytime = 0;
        bool mirrorballeffect = false, se = false;
        int32_t sekey = 0;
    };
    static constexpr float MISSILE_ADDTIME = 0.028f; // delay from one cell to the next

    using PuzzleConcern::PuzzleConcern;

    // Hits one cell.
    void CrushSPEffect(const Shot& shot, Vector2Int cell, int32_t crushoption = 0, int32_t crushdamage = 1,
                       bool fullcrush = false);
    void CrushSP_StripeH(const Shot& shot, Vector2Int pos, float addtime, bool cutoff, int32_t crushdamage) {
        Stripe(shot, pos, false, addtime, cutoff, crushdamage);
    }
    void CrushSP_StripeV(const Shot& shot, Vector2Int pos, float addtime, bool cutoff, int32_t crushdamage) {
        Stripe(shot, pos, true, addtime, cutoff, crushdamage);
    }
    void CrushSP_Bomb(const Shot& shot, Vector2Int pos, int32_t dist, bool cameraeffect);
    void CrushSP_Horn(const Shot& shot);
    void CrushSP_ColorAll(const Shot& shot, PO_KIND tgkind, bool mirrorballeffect);
    void CrushSP_HornxOther(const Shot& shot, const HornMix& mix);
    void CrushSP_HornxHorn(const Shot& shot, Vector2Int startPos);
    void CrushSPMix_StripexStripe(const Shot& shot, Vector2Int pos);
    void CrushSPMix_BombxStripeH(const Shot& shot, Vector2Int pos);
    void CrushSPMix_BombxStripeV(const Shot& shot, Vector2Int pos);

    // Counts special pieces that fire, for events and for the log of the stage.
    void MakeCrushSPCount(PO_KIND kind, Vector3 pos);
    void MakeCrushSPCount(const PieceList& pieces);
    void ColorPieceCountUpEffect(PO_KIND kind, Vector3 pos);

    PuzzleObject* LeavesAt(Vector2Int cell) const; // returns the dead leaves on this cell, or null
    bool SpreadsCarpet(Vector2Int cell) const;     // true if a piece that isn't held or covered lies on carpet

private:
    void Stripe(const Shot& shot, Vector2Int pos, bool isVertical, float addtime, bool cutoff, int32_t crushdamage);
    void CrushLeavesBeside(const Shot& shot, Vector2Int cell, Vector2Int across, int32_t option, int32_t damage);
};
