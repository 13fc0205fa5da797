#pragma once

#include "puzzle/PuzzleGame.h"
#include "puzzle/pieces/PieceRequests.h"

// Pieces that a tap has chosen, and special pieces that fire by themselves.
class SpecialSelection : public PuzzleConcern {
public:
    using PO_LAYER = Define::Puzzle::PO_LAYER;

    using PuzzleConcern::PuzzleConcern;

    PuzzleObject *mSelectSPPO = nullptr, *mSelectColorPO = nullptr, *mSelectChangePO = nullptr;

    void Reset();
    void SelectSP(PuzzleObject* po);
    void TapSelectColor(PuzzleObject* po);
    void TapSelectChange(PuzzleObject* po);
    void ClearSPSelect() { Clear(mSelectSPPO); }
    void ClearColorSelect() { Clear(mSelectColorPO); }
    void ClearChangeSelect() { Clear(mSelectChangePO); }
    void Forget(const PuzzleObject* po); // it has left the board, and comes again as another piece
    void ActivateSPbyClick(PuzzleObject* po);

    // The pieces that a booster may exchange with a chosen one.
    void UpdateChangeSelectEffect(Vector2Int pos, int32_t rangeLv);
    void ClearChangeTargetPO();
    static bool IsChangePO(Vector2Int pos, Vector2Int changePos, int32_t rangeLv);

    // After a win: fires one special piece after another, and tells when none is left and the board rests.
    void RemindSPPOWaitStart() { mRemindSPPOWaitTime = 0; }
    bool RemindSPPOWait(float deltatime);
    // Those that could not fire are given back one by one.
    bool RemindNotCrushedSPPOWait(float deltatime, PuzzleObject*& left);

    bool CheckBomb2Trigger(PuzzleObject* po); // a bomb that fires by turns
    bool CanSPStart(PuzzleObject* po, bool initial, bool checkOnBoard) const;
    PieceList GetSPPuzzleObjects(PO_LAYER layer) const;
    PuzzleObject* GetCrushableFirstSPPuzzleObject(PO_LAYER layer) const { return FirstSpecial(layer, true); }
    PuzzleObject* GetNotCrushedFirstSPPuzzleObject(PO_LAYER layer) const { return FirstSpecial(layer, false); }
    PieceList GetCanUseSPPOs() const;

private:
    void Select(PuzzleObject*& slot, PuzzleObject* po);
    void Clear(PuzzleObject*& slot);
    void AddFiring(PuzzleObject* po, bool isOwnMove);
    bool IsTimeToRemind(float deltatime);
    bool HasBoardSettled() const;
    PuzzleObject* FirstSpecial(PO_LAYER layer, bool isResting) const;

    PieceList mBoosterChangeTargetPO;
    float mRemindSPPOWaitTime = 0;
};
