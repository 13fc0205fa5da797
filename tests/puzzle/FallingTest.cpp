#include "BoardTest.h"

namespace {

struct FallingTest : BoardTest {};

// The bomb gives each board a move, and no new pieces come. An x is a cell that is empty at first, X a crate.
TEST_F(FallingTest, PiecesFallWhereTheyCan) {
    const struct {
        const char *What, *Before, *After;
    } cases[] = {
        {"straight down", "###\nwg*\nxbx\nxxx", "...\n.g.\nwb*"},
        {"from beside a wall", "####\nwgb*\nxXoo", ".gb*\nw?oo"},
        {"under a roof from the side", "###\nwXg\nbxo\n*po", "w?.\nbgo\n*po"},
        {"through a gap", "##\nw*\n::\nxx", "..\n  \nw*"},
        {"sideways", "#wx*x|#>>>>", "..w*"},
        {"upwards", "xx|^^\nw*|^^\n##|", "w*\n.."},
        {"large ones as a whole", "###\nDDw\nDD*\nxxg", "..w\n??*\n??g"},
        {"large ones not into a narrow hole", "###\nDDw\nDD*\nxXg", "??w\n??*\n.?g"},
        {"through a warp", "###|\nwb*|1\n###|\nxgo| 1", ".b*\n   \nwgo"},
        {"out of the board", "##\nwb\nE*\n__", ".b\nw*"},
    };
    for (const auto& [what, before, after] : cases) {
        SCOPED_TRACE(what);
        Draw(Text(before) + "\n\nx = keep_out\nX = woodbox1\nD = doll_a_x2y2\nE = doll_a");
        Rest();
        EXPECT_EQ(Drawing(), after);
        EXPECT_EQ(Faults(), "");
    }
}

} // namespace
