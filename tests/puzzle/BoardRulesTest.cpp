#include "BoardTest.h"
#include "puzzle/board/BoardCells.h"
#include "puzzle/pieces/PuzzleObject.h"
#include "puzzle/stage/StageScore.h"

namespace {

using namespace Define::Puzzle;

struct BoardRulesTest : BoardTest {
    static constexpr const char* Small =
        "gwbog\n"
        "wgbbw\n"
        "owogp\n"
        "gbwwo";
};

TEST_F(BoardRulesTest, ASwapWithoutAMatchGoesBack) {
    Draw(Small);
    Rest();
    ASSERT_TRUE(Swap({1, 3}, {0, -1}));
    Rest();
    EXPECT_EQ(Drawing(), Small);
    EXPECT_EQ(Faults(), "");
    EXPECT_EQ(Game->Score->moveNum, 1000);
}

TEST_F(BoardRulesTest, AMatchGoesAndTheBoardIsFilledFromAbove) {
    Draw(Small);
    Rest();
    ASSERT_TRUE(Swap({2, 2}, {0, -1}));
    Rest();
    EXPECT_EQ(Faults(), "");
    const Text now = Drawing();
    EXPECT_EQ(now.View().substr(18), "gbogo") << now.View(); // what lay above has fallen
    EXPECT_EQ(now.View().find_first_not_of("wgbop\n"), std::string_view::npos) << now.View();
    EXPECT_EQ(Game->Score->moveNum, 999);
    EXPECT_GE(Game->Score->mCrushNums[static_cast<int32_t>(PO_KIND::COLOR_W)], 3);
}

TEST_F(BoardRulesTest, ABoardThatHangsSaysWhatHoldsItUp) {
    Draw(Small);
    Rest();
    At(1, 1)->OnWaitRequest(); // and nobody lets it go on
    try {
        Rest(100);
        ADD_FAILURE() << "it rests";
    } catch (const Error& error) {
        EXPECT_NE(std::string_view(error.what()).find("COLOR_G at 1, 1: WAIT, STAY"), std::string_view::npos)
            << error.what();
    }
}

} // namespace
