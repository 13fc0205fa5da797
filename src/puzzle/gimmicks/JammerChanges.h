#pragma once

#include "engine/async/Steps.h"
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

    // Each red bird that gets out brings a charge. At the end of the turn the player's cat turns as many pieces into
    // special ones.
    void SetUp(); // for each phase; charges are lost with the one before
    void AddChangePower();
    bool HasCharges() const { return changePowerCount > 0; }
    void StartSpChange();
    bool IsChanging() const { return m_IsChanging; }
    bool IsCasting() const { return m_IsCasting; } // the cat, while nothing flies yet

    // A piece with a material is left alone.
    bool CanJammerChangeForm(int32_t x, int32_t y, bool isSPOK) const;
    // For larger sizes the lowest left pieces of blocks that may change as a whole. These may overlap.
    PieceList GetCanChangeJammerPOs(Define::Puzzle::PO_SIZE size, bool isSPOK, bool containSP) const;
    List<ChangeJammerColumnData> GetCanChangeJammerColumnDatas() const;

private:
    Steps<float> ReleseEffect();

    int32_t changePowerCount = 0, m_ChargesOnTheWay = 0;
    bool m_IsChanging = false, m_IsCasting = false;
};
