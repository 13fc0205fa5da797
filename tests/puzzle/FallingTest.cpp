#include "BoardTest.h"
#include "engine/objects/Transform.h"
#include "puzzle/pieces/PuzzleObject.h"
#include "puzzle/pieces/PuzzleObjectGO.h"
#include "puzzle/stage/StageFlow.h"
#include "puzzle/stage/StageScore.h"

namespace {

using Define::Puzzle::PO_LAYER;

struct FallingTest : BoardTest {};

// The bomb makes sure that there is a move, and there are no new pieces. An x is a cell that is empty at first, and an
// X a crate.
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
        {"not where others come to, if from afar", "##  \nwX##\nXxX#\nXXxb\nXXxX\nXXX*",
         ".?  \n?.? \n??.b\n??w?\n???*"},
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

TEST_F(FallingTest, IceFallsWithWhatItHoldsAndGoesWithIt) {
    Draw("##\nI*\nxw\nxw\n\nx = keep_out\nI = ice_2");
    Rest();
    EXPECT_FALSE(At(1, 3, PO_LAYER::OVERLAY));
    const PuzzleObject* ice = At(1, 1, PO_LAYER::OVERLAY);
    ASSERT_TRUE(ice);
    EXPECT_EQ(ice->mFollowPuzzleObject, At(1, 1));
    EXPECT_TRUE(At(1, 1)->IsCaptured());
    EXPECT_EQ(Faults(), "");
    At(1, 1)->Dying();
    Rest();
    EXPECT_FALSE(At(1, 1, PO_LAYER::OVERLAY));
}

// The frozen piece can't fire, so nothing may wait for it.
TEST_F(FallingTest, PiecesFallAroundAFrozenOneAfterTheWin) {
    Draw("wgbo|\n-bog|\n*wgb|I\nowbg|\n\nI = ice_2");
    Rest();
    Game->Score->moveNum = 0;
    Game->Flow->ChangeState(StageFlow::STATE::WIN_START);
    RunUntil([this] { return Game->Flow->mState == StageFlow::STATE::WIN_SPPOWAIT2; });
    EXPECT_FALSE(Drawing().Contains(".")) << Drawing().View();
}

// On this winding path there is always room for a piece to slide back past the others.
TEST_F(FallingTest, NoPieceGoesRoundForEver) {
    Draw(
        "xgbop#| v<<<<\n"
        "opwgb#| >>>>v\n"
        "gbopw#| v<<<<\n"
        "pw-bo#| >>>>>\n\nx = woodbox3");
    Rest();
    ASSERT_TRUE(Tap({3, 1}) && Tap({3, 1}));
    Rest(200); // throws if the pieces don't come to rest
    EXPECT_EQ(Faults(), "");
}

// Pieces rise in one column and fall in the next, with an obstacle in each.
TEST_F(FallingTest, NoPieceGoesRoundBetweenTwoColumns) {
    Draw(" #  |\nXw* |^v\ngx* |^v\noX* |^v\n#   |\n\nx = keep_out\nX = woodbox1");
    Rest(200);
    EXPECT_EQ(Faults(), "");
}

TEST_F(FallingTest, PiecesAreSeenToFallEvenly) {
    for (const float rate : {50.0f, 75.0f, 144.0f}) {
        Show();
        Draw("#\n*\nx\nx\nx\nx\n\nx = keep_out");
        const Ref<Transform> seen = At(1, 5)->mGO->GetTransform();
        const float top = seen->LocalPosition().y;
        float before = top, step = 0;
        for (int frame = 0; before > top - 2.9f && frame < 1000; ++frame) {
            Frames(1, 1 / rate);
            const float now = before - seen->LocalPosition().y;
            before -= now;
            if (before < top - 0.5f && step > 0) EXPECT_NEAR(now / step, 1.05f, 0.15f) << rate << ", " << frame;
            step = now;
        }
        EXPECT_LT(before, top - 2.9f);
        Leave();
    }
}

} // namespace
