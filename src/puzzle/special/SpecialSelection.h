#pragma once

#include "puzzle/PuzzleGame.h"
#include "puzzle/pieces/PieceRequests.h"

// Keeps track of the pieces that the player has selected by tapping, and fires special pieces.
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
    void Forget(const PuzzleObject* po); // call it when the piece leaves the board, since pieces are pooled
    void ActivateSPbyClick(PuzzleObject* po);

    // Marks the pieces that a booster can swap with the selected one.
    void UpdateChangeSelectEffect(Vector2Int pos, int32_t rangeLv);
    void ClearChangeTargetPO();
    static bool IsChangePO(Vector2Int pos, Vector2Int changePos, int32_t rangeLv);

    // After a win, these fire the special pieces one after the other. RemindSPPOWait returns true when none is left and
    // the board is at rest.
    void RemindSPPOWaitStart() { mRemindSPPOWaitTime = 0; }
    bool RemindSPPOWait(float deltatime);
    // Sets "left" to the next special piece that couldn't fire, or to null. Returns true when none is left and the
    // board is at rest.
    bool RemindNotCrushedSPPOWait(float deltatime, PuzzleObject*& left);

    // Fires a bomb that acts in every turn; returns false if it can't fire now.
    bool CheckBomb2Trigger(PuzzleObject* po);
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
