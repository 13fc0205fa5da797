#pragma once

#include "puzzle/PuzzleGame.h"
#include "puzzle/pieces/PieceRequests.h"

// Which pieces may be turned into others, and what turns them: bushes, makers of balloons, the red bird.
class JammerChanges : public PuzzleConcern {
public:
    using PuzzleConcern::PuzzleConcern;

    // What the column at x has to offer, from the lowest piece up.
    struct ChangeJammerColumnData {
        int32_t targetPOPosX = 0, canChangeSPCount = 0, canChangeNormalCount = 0;
        PieceList canChangePOs = PieceList::Empty();
    };

    void SetUp() {}
    bool HasCharges() const { return false; }
    void StartSpChange() {}
    bool IsChanging() const { return false; }

    // A piece with a material is left alone.
    bool CanJammerChangeForm(int32_t x, int32_t y, bool isSPOK) const;
    // For larger sizes the lowest left pieces of blocks that may change as a whole. These may overlap.
    PieceList GetCanChangeJammerPOs(Define::Puzzle::PO_SIZE size, bool isSPOK, bool containSP) const;
    List<ChangeJammerColumnData> GetCanChangeJammerColumnDatas() const;
};
