/*
 * Draws the border of a block by showing the parts of the frame at the sides where no block of the
 * same group is next to it.
 */
#include "puzzle/pieces/views/PuzzleObjectGOBlock.h"

#include "core/define/PieceKind.h"
#include "engine/objects/Transform.h"
#include "puzzle/board/BoardCells.h"
#include "puzzle/define/Motion.h"
#include "puzzle/pieces/PuzzleObject.h"

using namespace Define::Puzzle;

COMPONENT(PuzzleObjectGOBlock, BASE(PuzzleObjectGOGimmick), FIELD_AS(m_Frame, "Frame"));

void PuzzleObjectGOBlock::ResetDisplay() {
    PuzzleObjectGOGimmick::ResetDisplay();
    if (!mLogic || !m_Frame) return;
    for (int32_t side = 0; side < std::min(m_Frame->ChildCount(), 4); ++side) {
        const Vector2Int beside = mLogic->mBoardPos + StepOf(static_cast<GRAVITY_DIR>(side));
        const PuzzleObject* other = mLogic->mPG.Cells->GetPuzzleObject(beside, PO_LAYER::OVERLAY2);
        // A side without a neighbour counts as outside the group, so its border is shown, as it is
        // beside a block of another group.
        const bool isOfGroup = other && other->GetKind() == PO_KIND::BLOCK && other->mGroup == mLogic->mGroup;
        m_Frame->Child(side)->GetSceneObject()->SetActive(!isOfGroup);
    }
}
