/*
 * Keeps blocks by group number, covers the cells below them at the start, and uncovers the cells
 * of a whole group when one of its blocks breaks.
 */
#include "puzzle/gimmicks/BlockGroups.h"

#include "puzzle/board/BoardCells.h"
#include "puzzle/board/BoardPlacement.h"
#include "puzzle/pieces/PieceGimmick.h"
#include "puzzle/stage/StageClock.h"

using namespace Define::Puzzle;

void BlockGroups::InitBlocks() {
    PieceList covered = PieceList::Empty(); // ignored, since the look of these pieces doesn't change
    for (const auto& [group, blocks] : m_Groups)
        for (PuzzleObject* block : blocks) {
            const Vector2Int at = block->mBoardPos;
            mPG.Placement->CoverLayer(at.x, at.y, PO_SIZE::X1Y1, &covered);
            block->ResetDisplay(); // the block's border depends on the other blocks
        }
}

void BlockGroups::CrushBlockGroup(const PuzzleObject* po) {
    const PieceList* group = m_Groups.Find(po->mGroup);
    if (!group || !group->Contains(const_cast<PuzzleObject*>(po))) return;
    // Copied, because removing the entry from the dictionary ends the life of the list that group
    // points to.
    const PieceList blocks = *group;
    m_Groups.Remove(po->mGroup);
    PieceList free = PieceList::Empty();
    for (const PuzzleObject* block : blocks) {
        const Vector2Int at = block->mBoardPos, away = at - po->mBoardPos;
        // The break spreads outwards by 0.05 s per cell: a block two columns and one row away
        // follows after 0.15 s.
        const float delay = 0.05f * static_cast<float>(std::abs(away.x) + std::abs(away.y));
        // The callback keeps the cell and not the block, which may be gone by then.
        if (block->mHp > 0)
            mPG.Clock->AddPuzzleInvoke(delay, {&mPG, [this, at] { PieceGimmick::ShowBlockBreak(mPG, at); }});
        mPG.Placement->UnCoverLayer(at.x, at.y, PO_SIZE::X1Y1, &free);
    }
}
