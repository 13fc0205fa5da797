#pragma once

#include "BoardTest.h"
#include "core/define/PieceKind.h"
#include "design/puzzle/PuzzleStageData.h"
#include "puzzle/board/BoardCells.h"
#include "puzzle/pieces/PuzzleObject.h"

// Base class for tests of pieces that move over the board by themselves.
struct ActorsTest : BoardTest {
    using PO_KIND = Define::Puzzle::PO_KIND;
    using PO_LAYER = Define::Puzzle::PO_LAYER;

    void Ask(Define::Puzzle::PO_CONDITION_KIND kind, int32_t number) {
        const auto phase = New<PuzzleStageData::ConditionListWrapper>();
        const auto goal = phase->mClearConditions.Add(New<PuzzleStageData::ClearConditionData>());
        goal->ConditionKind = kind;
        goal->NeedNum = number;
        Stage->mNewClearConditions = {phase};
    }

    PuzzleObject* First(PO_KIND kind) const {
        const auto* found = Game->Cells->mPObjList.Find(
            [kind](const PuzzleObject* piece) { return piece->GetKind() == kind && !piece->mDestroyed; });
        return found ? *found : nullptr;
    }
    // Returns a drawing of the board with # in the cells of this kind of piece, the highest row first.
    Text Where(PO_KIND kind) const {
        std::string drawing;
        for (int32_t y = Game->Cells->FieldArraySizeY - 2; y > 0; --y) {
            for (int32_t x = 1; x < Game->Cells->FieldArraySizeX - 1; ++x) {
                bool isThere = false;
                for (int32_t layer = 0; layer < BoardCells::Layers; ++layer) {
                    const PuzzleObject* piece = At(x, y, static_cast<PO_LAYER>(layer));
                    isThere = isThere || (piece && piece->GetKind() == kind);
                }
                drawing += isThere ? '#' : '.';
            }
            drawing += y > 1 ? "\n" : "";
        }
        return drawing;
    }
};
