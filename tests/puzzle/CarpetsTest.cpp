/*
 * Checks that carpet spreads along a match made on it, and how a stage goal counts carpeted cells.
 * The tests draw a board as text, let it rest, act on it and compare the floor, which the fixture
 * renders as text too.
 */
#include "puzzle/gimmicks/Carpets.h"

#include "ActorsTest.h"
#include "core/define/PieceKind.h"
#include "puzzle/stage/StageGoals.h"

using namespace Define::Puzzle;

namespace {

struct CarpetsTest : ActorsTest {
    Text Carpet() const {
        std::string drawing;
        // Rows run from the top down to 1 and the border is left out, so the text begins with the
        // top row of the board.
        for (int32_t y = Game->Cells->FieldArraySizeY - 2; y > 0; --y) {
            for (int32_t x = 1; x < Game->Cells->FieldArraySizeX - 1; ++x)
                drawing += Game->Carpet->IsOnCarpet(x, y) ? '#' : '.';
            drawing += y > 1 ? "\n" : "";
        }
        return drawing;
    }
};

TEST_F(CarpetsTest, SpreadWithTheMatchesOnThem) {
    const struct {
        const char *What, *Board;
        Vector2Int Cell, Step;
        const char* Then;
    } cases[] = {
        {"a match on it", "gogg|C\nwgow\nogwo\n\nC = carpet", {2, 2}, {0, 1}, "####"},
        {"a match beside it", "gogg\nwgow|   C\nogwo\n\nC = carpet", {2, 2}, {0, 1}, "...."},
    };
    for (const auto& [what, board, cell, step, then] : cases) {
        SCOPED_TRACE(what);
        Draw(board);
        Rest();
        // The swap lifts the g at {2, 2} into the gap of the top row, which then reads gggg in
        // both cases; only the carpet lies elsewhere.
        Swap(cell, step);
        Rest();
        EXPECT_TRUE(Carpet().View().starts_with(then)) << Carpet().View();
    }
}

// The cells below pots don't count.
TEST_F(CarpetsTest, AStageMayAskForAllOfTheFloor) {
    Ask(PO_CONDITION_KIND::CARPET, 0);
    Draw("ogg\nwSo\nogw| C\n\nC = carpet\nS = seed_maker");
    Rest();
    // Nine cells, less the one below the pot and the one that has carpet from the start, make 7.
    EXPECT_EQ(Game->Goals->Needed(PO_CONDITION_KIND::CARPET), 7);
    Game->Carpet->SpawnCarpet({1, 1}, 0);
    Game->Carpet->SpawnCarpet({1, 1}, 0);
    EXPECT_EQ(Game->Goals->Left(PO_CONDITION_KIND::CARPET), 6) << "the same cell counts once";
    // Neither of these two counts: {2, 2} is the cell of the pot, and {9, 9} lies outside the 3 by
    // 3 board.
    Game->Carpet->SpawnCarpet({2, 2}, 0);
    Game->Carpet->SpawnCarpet({9, 9}, 0);
    EXPECT_EQ(Game->Goals->Left(PO_CONDITION_KIND::CARPET), 6);
}

} // namespace
