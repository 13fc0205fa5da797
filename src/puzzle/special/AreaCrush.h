#pragma once

#include "puzzle/PuzzleGame.h"
#include "puzzle/pieces/PieceRequests.h"

// What special pieces clear: lines, squares, colours and the whole board.
class AreaCrush : public PuzzleConcern {
public:
    using PuzzleConcern::PuzzleConcern;

    using PO_KIND = Define::Puzzle::PO_KIND;

    // What all of them have in common.
    struct Shot {
        Trigger By;
        PuzzleObject* ignoresppo = nullptr; // the piece that fires
        float delaytime = 0, fallwaittime = 0;
        bool carpet = false;
    };
    void CrushSPEffect(const Shot& shot, int32_t x, int32_t y, int32_t crushoption, int32_t crushdamage,
                       bool fullcrush);
    void CrushSP_StripeH(const Shot& shot, Vector2Int pos, float addtime, bool cutoff, int32_t crushdamage);
    void CrushSP_StripeV(const Shot& shot, Vector2Int pos, float addtime, bool cutoff, int32_t crushdamage);
    void CrushSP_Bomb(const Shot& shot, Vector2Int pos, int32_t dist, bool cameraeffect);
    void CrushSP_Horn(const Shot& shot);
    void CrushSP_ColorAll(const Shot& shot, PO_KIND tgkind, bool mirrorballeffect);
    struct HornMix {
        PO_KIND colorkind{};
        const List<PO_KIND>& kinds;
        bool bonus = false;
        float afterdelaytime = 0;
        bool mirrorballeffect = false, se = false;
        int32_t sekey = 0;
    };
    void CrushSP_HornxOther(const Shot& shot, const HornMix& mix);
    void CrushSP_HornxHorn(const Shot& shot, Vector2Int startPos);
    void CrushSPMix_StripexStripe(const Shot& shot, Vector2Int pos);
    void CrushSPMix_BombxStripeH(const Shot& shot, Vector2Int pos);
    void CrushSPMix_BombxStripeV(const Shot& shot, Vector2Int pos);
    void ColorPieceCountUpEffect(PO_KIND kind, Vector3 pos);
};
