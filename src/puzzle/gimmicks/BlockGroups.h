#pragma once

#include "puzzle/PuzzleGame.h"
#include "puzzle/pieces/PuzzleObject.h"

// Blocks that belong together and go together.
class BlockGroups : public PuzzleConcern {
public:
    using PuzzleConcern::PuzzleConcern;

    void AddBlockGroup(PuzzleObject* po) { m_Groups.GetOrAdd(po->mGroup).Add(po); }
    bool IsValidBlockGroup(int32_t group) const { return m_Groups.Contains(group); }
    void CrushBlockGroup(const PuzzleObject* po) { m_Groups.Remove(po->mGroup); }
    void Reset() { m_Groups.Clear(); }

private:
    Dict<int32_t, PieceList> m_Groups;
};
