#include "puzzle/board/Hints.h"

#include "BoardTest.h"
#include "puzzle/board/BoardPlacement.h"
#include "puzzle/board/MoveSearch.h"
#include "puzzle/pieces/PuzzleObject.h"
#include "puzzle/stage/StageFlow.h"

namespace {

using namespace Define::Puzzle;
using Kind = MATCH_KIND;

struct HintsTest : BoardTest {};

// Weaker moves are there too.
TEST_F(HintsTest, ThePlayerIsShownTheBestMove) {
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
        ASSERT_EQ(Drawing(), board);
        const auto& hint = Game->Appeals->mAppealInfoBackup;
        ASSERT_TRUE(hint);
        EXPECT_EQ(hint->MatchKind, kind);
        const Vector2Int start = hint->TriggerPO->mBoardPos, end = hint->TriggerPOSwapPos;
        EXPECT_TRUE((start == from && end == to) || (kind == Kind::SPMIX && start == to && end == from))
            << start.x << ", " << start.y << " to " << end.x << ", " << end.y;
    }
}

// Five colours in turn, each row two farther on: no two that are alike come near each other.
TEST_F(HintsTest, ABoardWithoutAMoveIsShuffled) {
    for (const bool isShown : {false, true}) {
        if (isShown) Show();
        Draw("....\n....\n....\n....");
        Rest();
        for (int32_t x = 1; x <= 4; ++x)
            for (int32_t y = 1; y <= 4; ++y) {
                At(x, y)->SetKind(static_cast<PO_KIND>((x + 2 * y) % 5));
                At(x, y)->ResetDisplay();
            }
        const Text before = Drawing();
        Game->Appeals->ResetAppealSpHint(true);
        ASSERT_TRUE(Game->Moves->CheckShuffle(false, true)) << before.View();
        Game->Placement->SetBoardDirty();
        Rest();
        EXPECT_NE(Drawing(), before);
        EXPECT_FALSE(Game->Moves->CheckShuffle(false, true));
        EXPECT_EQ(Faults(), "");
        Game = nullptr;
    }
}

} // namespace
