#pragma once

#include "puzzle/PuzzleGame.h"
#include "puzzle/pieces/PuzzleObject.h"

// Blocks that belong together and go together.
class BlockGroups : public PuzzleConcern {
public:
    using PuzzleConcern::PuzzleConcern;

    void Reset() { m_Groups.Clear(); }
    void AddBlockGroup(PuzzleObject* po) { m_Groups.GetOrAdd(po->mGroup).Add(po); }
    void InitBlocks(); // once the board is full: they cover what lies below them
    bool IsValidBlockGroup(int32_t group) const { return m_Groups.Contains(group); }
    void CrushBlockGroup(const PuzzleObject* po); // with the one that is broken; the others follow by themselves

private:
    Dict<int32_t, PieceList> m_Groups;
};
