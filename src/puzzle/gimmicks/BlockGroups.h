#pragma once

#include "puzzle/PuzzleGame.h"
#include "puzzle/pieces/PuzzleObject.h"

// Groups of blocks that are destroyed together.
class BlockGroups : public PuzzleConcern {
public:
    using PuzzleConcern::PuzzleConcern;

    void Reset() { m_Groups.Clear(); }
    void AddBlockGroup(PuzzleObject* po) { m_Groups.GetOrAdd(po->mGroup).Add(po); }
    void InitBlocks(); // call when the board is full; the blocks cover the pieces below them
    bool IsValidBlockGroup(int32_t group) const { return m_Groups.Contains(group); }
    // Removes the group of a broken block; its other blocks then break by themselves.
    void CrushBlockGroup(const PuzzleObject* po);

private:
    Dict<int32_t, PieceList> m_Groups;
};
