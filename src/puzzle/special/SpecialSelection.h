#pragma once

#include "puzzle/PuzzleGame.h"
#include "puzzle/pieces/PieceRequests.h"

// Pieces that a tap has chosen, and special pieces that fire by themselves.
class SpecialSelection : public PuzzleConcern {
public:
    using PuzzleConcern::PuzzleConcern;

    PuzzleObject *mSelectSPPO = nullptr, *mSelectColorPO = nullptr, *mSelectChangePO = nullptr;

    void SelectSP(PuzzleObject* po);
    void TapSelectColor(PuzzleObject* po);
    void TapSelectChange(PuzzleObject* po);
    void ClearSPSelect();
    void ClearColorSelect();
    void ClearChangeSelect();
    void ActivateSPbyClick(PuzzleObject* po);
    bool CanSPStart(PuzzleObject* po, bool initial, bool checkOnBoard) const;
    bool CheckBomb2Trigger(PuzzleObject* po);
};
