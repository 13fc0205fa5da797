#pragma once

#include "engine/async/Steps.h"
#include "puzzle/PuzzleGame.h"
#include "puzzle/pieces/PieceRequests.h"

// Finds pieces that can be turned into others, for bushes and makers of balloons, and carries out the changes of the
// red bird.
class JammerChanges : public PuzzleConcern {
public:
    using PuzzleConcern::PuzzleConcern;

    // The pieces of one column that can be changed, from the lowest up.
    struct ChangeJammerColumnData {
        int32_t targetPOPosX = 0, canChangeSPCount = 0, canChangeNormalCount = 0;
        PieceList canChangePOs = PieceList::Empty();
    };

    // Each red bird that gets out adds a charge. At the end of the turn, the player's cat turns one piece into a
    // special piece for each charge.
    void SetUp(); // for each phase; the charges of the last phase are lost
    void AddChangePower();
    bool HasCharges() const { return changePowerCount > 0; }
    void StartSpChange();
    bool IsChanging() const { return m_IsChanging; }
    bool IsCasting() const { return m_IsCasting; } // true while the cat casts its spell, before anything flies

    // True if the piece in this cell can be changed. Excludes pieces that carry a material.
    bool CanJammerChangeForm(int32_t x, int32_t y, bool isSPOK) const;
    // Returns the pieces that can be changed, also with a material, or for larger sizes the lower left pieces of blocks
    // that can be changed as a whole, and may overlap. With containSP, only returns those with a special piece.
    PieceList GetCanChangeJammerPOs(Define::Puzzle::PO_SIZE size, bool isSPOK, bool containSP) const;
    List<ChangeJammerColumnData> GetCanChangeJammerColumnDatas() const;

private:
    Steps<float> ReleseEffect();

    int32_t changePowerCount = 0, m_ChargesOnTheWay = 0;
    bool m_IsChanging = false, m_IsCasting = false;
};
