/*
 * Checks which move the game suggests to the player and what it does when no move is left. The
 * tests draw a board as text, let it come to rest and then read the hint or draw the board again.
 * Several of them first build a board without a move, so that the shuffle has a reason to start.
 */
#include "puzzle/board/Hints.h"

#include "BoardTest.h"
#include "core/define/PieceKind.h"
#include "design/puzzle/PuzzleStageData.h"
#include "puzzle/board/BoardCells.h"
#include "puzzle/board/BoardPlacement.h"
#include "puzzle/board/Matching.h"
#include "puzzle/board/MoveSearch.h"
#include "puzzle/pieces/PuzzleObject.h"
#include "puzzle/stage/StageFlow.h"

namespace {

using namespace Define::Puzzle;
using Kind = MATCH_KIND;

struct HintsTest : BoardTest {
    static constexpr const char* Small =
        "gwbog\n"
        "wgbbw\n"
        "owogp\n"
        "gbwwo";

    // Draws five colours in turn, and shifts each row by two, so that equal pieces are never close to each other.
    Text DrawWithoutAMove() {
        Draw("....\n....\n....\n....");
        Rest();
        for (int32_t x = 1; x <= 4; ++x)
            for (int32_t y = 1; y <= 4; ++y) {
                // Neighbours in a row differ by 1 and those in a column by 2, modulo 5. The
                // nearest equal pieces are therefore a knight's move apart: 1,1 and 2,3 both get
                // 3.
                At(x, y)->SetKind(static_cast<PO_KIND>((x + 2 * y) % 5));
                At(x, y)->ResetDisplay();
            }
        Game->Appeals->ResetAppealSpHint(true);
        // Proves that the pattern really offers no move, which the tests using it rely on.
        EXPECT_TRUE(Game->Moves->CheckShuffle(false, true)) << Drawing().View();
        return Drawing();
    }
};

// Each board also has weaker moves.
TEST_F(HintsTest, ThePlayerIsShownTheBestMove) {
    // From and To count from the bottom left. In the first board, the g at 3,3 moves up into the
    // gap of "ggwgg". A special piece used alone has the same cell for both, and a move may also
    // go diagonally, as from 4,3 to 3,4.
    const struct {
        const char *What, *Board;
        Kind Is;
        Vector2Int From, To;
    } cases[] = {
        {"five in a row", "ggwgg\nobgob\nwpobp\nwopbb", Kind::FIFTH, {3, 3}, {3, 4}},
        {"four rather than three", "ggwg\nobgo\npopw\nwpbb\nbopb", Kind::FORTH_H, {3, 4}, {3, 5}},
        {"straight rather than across", "ggwo\nobgp\npwop\nwpbo", Kind::THREE, {3, 3}, {3, 4}},
        {"across if there is nothing else", "ggwo\nobpg\npwbp\nwpoo", Kind::THREE, {4, 3}, {3, 4}},
        {"two special pieces rather than three in a row", "ggwo\nobgp\np-!p\nwpbo", Kind::SPMIX, {2, 2}, {3, 2}},
        {"a special piece alone", "gowb\npbgo\nwp*w\nobpg", Kind::SP, {3, 2}, {3, 2}},
    };
    for (const auto& [what, board, kind, from, to] : cases) {
        SCOPED_TRACE(what);
        Draw(board);
        Rest();
        // The cells in the table hold only if the board didn't change while it came to rest.
        ASSERT_EQ(Drawing(), board);
        const auto& hint = Game->Appeals->mAppealInfoBackup;
        ASSERT_TRUE(hint);
        EXPECT_EQ(hint->MatchKind, kind);
        const Vector2Int start = hint->TriggerPO->mBoardPos, end = hint->TriggerPOSwapPos;
        // Two special pieces can be swapped from either side, so for them the reversed move is
        // accepted too.
        EXPECT_TRUE((start == from && end == to) || (kind == Kind::SPMIX && start == to && end == from))
            << start.x << ", " << start.y << " to " << end.x << ", " << end.y;
    }
}

TEST_F(HintsTest, ABoardWithoutAMoveIsShuffled) {
    for (const bool isShown : {false, true}) {
        if (isShown) Show();
        const Text before = DrawWithoutAMove();
        // The kinds were set directly on the pieces, so the board is marked as changed to have it
        // examined again.
        Game->Placement->SetBoardDirty();
        Rest();
        EXPECT_NE(Drawing(), before);
        EXPECT_FALSE(Game->Moves->CheckShuffle(false, true));
        EXPECT_EQ(Faults(), "");
        Leave();
    }
}

// An example is the rocket that the cat sends after an attack, which is a possible move itself.
TEST_F(HintsTest, APieceThatIsChangingIsNotShuffled) {
    const Text before = DrawWithoutAMove();
    Game->Placement->mNeedCheckShuffle = true;
    // The change is requested before any frame runs, so it is under way while the check for a
    // shuffle is pending.
    At(1, 4)->OnChangeKindRequest(
        {.Kind = PO_KIND::ROCKET_H, .mCrushReason = CRUSHREASON::MONSTER_QUEST_AVATER_ATTACK_BONUS});
    Rest();
    // Cell 1,4 is the top left one and thus the first character. It becomes a rocket, and every
    // other piece must stay as it was.
    EXPECT_EQ(Drawing().View(), "-" + before.Str().substr(1));
}

TEST_F(HintsTest, ShuffledPiecesCarryNoMaterialOfAnotherColor) {
    Draw(Small);
    Rest();
    Dict<int32_t, PO_KIND> before;
    for (PuzzleObject* piece : Game->Cells->mPObjList) {
        piece->mMaterialID = 500;
        before.Put(piece->mID, piece->GetKind());
    }
    Game->Moves->Shuffle(false, {}, false);
    Rest();
    int32_t changed = 0;
    for (const PuzzleObject* piece : Game->Cells->mPObjList) {
        // Pieces that are new or kept their kind say nothing about the material, so they are
        // skipped. The count makes sure that some piece was left to check.
        if (!before.Contains(piece->mID) || before[piece->mID] == piece->GetKind()) continue;
        ++changed;
        EXPECT_EQ(piece->mMaterialID, 0);
    }
    EXPECT_GT(changed, 0);
}

// With only a few colours, a piece may match something whatever colour it gets.
TEST_F(HintsTest, WhatCannotHelpToMatchGoes) {
    Stage->Colornum = 3;
    Draw(
        "wgbwg\n"
        "gwbgw\n"
        "wwogg\n"
        "bgwbw");
    Rest();
    PuzzleObject* piece = At(3, 2);
    piece->SetKind(PO_KIND::COLOR_W);
    Game->Matches->ClearMarks();
    // Cell 3,2 has two w on its left, two g on its right and two b above it, so each of the three
    // colours completes a row and no choice avoids a match.
    EXPECT_FALSE(Game->Moves->AvoidMatch(piece, false, true));
    Frames(30);
    Rest();
    // Just the pointers are compared, because the old piece may no longer exist.
    EXPECT_NE(At(3, 2), piece);
    EXPECT_EQ(Faults(), "");
}

} // namespace
