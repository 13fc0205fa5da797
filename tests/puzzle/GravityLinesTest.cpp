/*
 * Draws small boards with arrows for gravity and compares the lines of cells that the game derives
 * from them, written as text.
 */
#include "puzzle/board/GravityLines.h"

#include "BoardTest.h"
#include "engine/text/Format.h"

namespace {

struct GravityLinesTest : BoardTest {
    Text Lines() const {
        Text all = "";
        for (const GravityLines::Line& line : Game->Gravity->mGravityLines) {
            for (const auto& at : line) all += Format("{0},{1} ", at.pos.x, at.pos.y);
            all += "/ ";
        }
        return all;
    }
};

TEST_F(GravityLinesTest, FollowThePiecesThroughEveryCellOnce) {
    // Rows are counted from the bottom. Where two ways meet, 1,2 leads over 2,2 to 2,1; the second
    // line is just 3,2, because 2,2 is already taken.
    const struct {
        const char *What, *Board, *Lines;
    } cases[] = {
        {"nothing but down", "wg*\nbob", ""},
        {"around a corner", "wg*|>>v\nbob|  v", "1,2 2,2 3,2 3,1 / "},
        {"two ways that meet", "w*g|>v<\nbob| v", "1,2 2,2 2,1 / 3,2 / "},
        {"in a ring", "wg*|>>v\nbob|^<<", "1,1 1,2 2,2 3,2 3,1 2,1 / "},
        {"over a gap", "w:*|>>>", "1,1 2,1 3,1 / "},
    };
    for (const auto& [what, board, lines] : cases) {
        SCOPED_TRACE(what);
        Draw(board);
        EXPECT_EQ(Lines(), Text(lines));
    }
}

} // namespace
