/*
 * Plays swaps and finger movements on drawn boards and checks what the pieces, the selection and
 * the hint timer do afterwards. A test draws a board, lets it rest and then acts either through
 * Swap or through raw Input presses at screen positions. Frames is used to look into a movement
 * under way, Rest to see its outcome.
 */
#include "BoardTest.h"
#include "core/define/PieceKind.h"
#include "engine/input/Input.h"
#include "puzzle/board/BoardPlacement.h"
#include "puzzle/board/Hints.h"
#include "puzzle/pieces/PuzzleObject.h"
#include "puzzle/special/SpecialSelection.h"

namespace {

using namespace Define::Puzzle;

struct BoardInputTest : BoardTest {
    static constexpr const char* Small =
        "gwbog\n"
        "wgbbw\n"
        "owogp\n"
        "gbwwo";
};

TEST_F(BoardInputTest, WhatClingsToTwoPiecesChangesPlacesWithThem) {
    Draw(Small);
    Rest();
    // Cells count from 1 at the lower left, so in this drawing of four rows {1, 3} is the w that
    // starts the second line. The step {0, -1} leads from there down to {1, 2}.
    const Vector2Int cells[] = {{1, 3}, {1, 2}};
    for (const Vector2Int cell : cells)
        Game->Placement->Follow(
            Game->Placement->CreatePuzzleObject(PO_KIND::POISON, PO_FORM::NORMAL, cell, PO_LAYER::OVERLAY, 0, false),
            At(cell.x, cell.y));
    Rest();
    ASSERT_TRUE(Swap(cells[0], {0, -1}));
    Rest();
    // The swap makes no match and is undone. The overlays must have gone there and back too, each
    // still following the piece in its own cell.
    EXPECT_EQ(Drawing(), Small);
    for (const Vector2Int cell : cells) {
        const PuzzleObject* poison = At(cell.x, cell.y, PO_LAYER::OVERLAY);
        ASSERT_TRUE(poison);
        EXPECT_EQ(poison->mFollowPuzzleObject, At(cell.x, cell.y));
    }
    EXPECT_EQ(Faults(), "");
}

TEST_F(BoardInputTest, AHornTakesAColourAndGoesToItsPlace) {
    Draw(
        "Wbog\n"
        "bogp\n"
        "gowb");
    Rest();
    const PuzzleObject* horn = At(1, 3);
    const float from = horn->localPosition.x;
    ASSERT_TRUE(Swap({1, 3}, {1, 0}));
    // The colour comes from the b at {2, 3} and is there at once, before a frame has passed.
    EXPECT_EQ(horn->GetKind(), PO_KIND::HORN_B);
    Frames(2);
    EXPECT_GT(horn->localPosition.x, from);
    // After two frames the horn must be on its way, neither still at its start nor already a full
    // unit further.
    EXPECT_LT(horn->localPosition.x, from + 1);
}

// This also applies if the finger stays on the piece until the board rests.
TEST_F(BoardInputTest, ASwipedPieceIsNotTapped) {
    Show();
    Draw(
        "wwgop\n"
        "gbwpo\n"
        "opbgw");
    Rest();
    const PuzzleObject* piece = At(3, 3);
    Input::Press(0, OnScreen({3, 3}));
    Frames();
    Input::Move(0, OnScreen({3, 2}));
    Rest();
    // The g from {3, 3} changes places with the w below and completes www in the top row, so the
    // swap isn't undone.
    EXPECT_EQ(At(3, 2), piece);
    Input::Release(0);
    Frames(2);
    EXPECT_FALSE(Game->Selection->mSelectColorPO);
}

// The delay before a hint starts again after each move, however long the player took for the last one.
TEST_F(BoardInputTest, AMoveGivesTimeToThink) {
    Draw(Small);
    Rest();
    Frames(90);
    EXPECT_LT(Game->Appeals->mAppealTimer, 0.5f);
    ASSERT_TRUE(Swap({1, 3}, {0, -1}));
    Rest();
    // The timer runs down and was below 0.5 before the swap, so a value above 1.5 shows that it
    // was set anew. This swap makes no match, and even so it counts as a move here.
    EXPECT_GT(Game->Appeals->mAppealTimer, 1.5f);
}

} // namespace
