/*
 * Checks the basic rules of play: which swaps hold, what falls and refills, what a chain blocks
 * and when a board counts as resting. The tests compare the drawing, the move counter and the
 * crush counters before and after an action. Faults is expected to return an empty text once
 * things have settled. The last test cuts actions off at various moments by drawing a new board
 * over them.
 */
#include "BoardTest.h"
#include "core/define/PieceKind.h"
#include "puzzle/board/BoardCells.h"
#include "puzzle/board/BoardInput.h"
#include "puzzle/board/BoardTick.h"
#include "puzzle/pieces/PuzzleObject.h"
#include "puzzle/stage/StageFlow.h"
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
    // An undone swap costs no move, so the counter still has its initial 1000.
    EXPECT_EQ(Game->Score->moveNum, 1000);
}

TEST_F(BoardRulesTest, AMatchGoesAndTheBoardIsFilledFromAbove) {
    Draw(Small);
    Rest();
    // The w at {2, 2} goes down between g and ww, which makes www in the bottom row, while the b
    // comes up to {2, 2}.
    ASSERT_TRUE(Swap({2, 2}, {0, -1}));
    Rest();
    EXPECT_EQ(Faults(), "");
    const Text now = Drawing();
    // A row takes 5 letters and a line break, so the bottom row starts at 3 * 6 = 18. The b, o and
    // g that lay above the match have dropped into its three cells.
    EXPECT_EQ(now.View().substr(18), "gbogo") << now.View(); // the pieces above have fallen
    EXPECT_EQ(now.View().find_first_not_of("wgbop\n"), std::string_view::npos) << now.View();
    EXPECT_EQ(Game->Score->moveNum, 999);
    // At least 3, because the pieces that refill the board may happen to match as well.
    EXPECT_GE(Game->Score->mCrushNums[static_cast<int32_t>(PO_KIND::COLOR_W)], 3);
}

TEST_F(BoardRulesTest, AChainHoldsWhatLiesBelowTheCannonsTargetToo) {
    // The second round adds the cannon's target to the chained piece; the chain must hold in both.
    for (const char* target : {"", " neko_cannon_scope"}) {
        SCOPED_TRACE(target);
        Draw(Text("gwbog\n"
                  "wgbbw\n"
                  "oXogp\n"
                  "gbwwo\n\n"
                  "X = color_w chain1") +
             target);
        Rest();
        // Without the chain this swap would complete www in the bottom row, so the unchanged move
        // counter shows that it was refused.
        Swap({2, 2}, {0, -1});
        Rest();
        EXPECT_EQ(Game->Score->moveNum, 1000);
        EXPECT_EQ(At(2, 2)->GetKind(), PO_KIND::COLOR_W);
    }
}

TEST_F(BoardRulesTest, ABoardThatHangsSaysWhatHoldsItUp) {
    Draw(Small);
    Rest();
    At(1, 1)->OnWaitRequest(); // this wait never ends
    try {
        // With a limit of 100 Rest gives up and throws an Error that names the piece and its
        // states. If it returned normally, the next line would record the failure.
        Rest(100);
        ADD_FAILURE() << "it rests";
    } catch (const Error& error) {
        EXPECT_NE(std::string_view(error.what()).find("COLOR_G at 1, 1: WAIT, STAY"), std::string_view::npos)
            << error.what();
    }
}

// The player may restart the stage while pieces are moving and effects are pending.
TEST_F(BoardRulesTest, ANewStageForgetsWhatTheLastOneDid) {
    const struct {
        const char *What, *Board;
        std::function<void()> Do;
    } cases[] = {{"pieces are shuffled", Small, [this] { Game->Input->OnShuffle(); }},
                 {"everything bursts", "gwbog\nwgWBw\nowogp\ngbwwo",
                  [this] {
                      Swap({3, 3}, {1, 0});
                  }},
                 {"boomerangs fly", "gwbog\nwg%%w\nowogp\ngbwwo",
                  [this] {
                      Swap({3, 3}, {1, 0});
                  }},
                 {"a colour turns into bombs", "gwbog\nwgW*w\nowogp\ngbwwo", [this] {
                      Swap({3, 3}, {1, 0});
                  }}};
    Show();
    // The various frame counts interrupt each action at different stages, from its first moments
    // to well into its effects.
    for (const auto& [what, board, act] : cases)
        for (const int32_t frames : {5, 25, 50, 100, 150}) {
            SCOPED_TRACE(testing::Message() << what << " for " << frames << " frames");
            Draw(board);
            Rest();
            act();
            Frames(frames, 1 / 60.0f);
            Draw(Small);
            // 300 frames of 1/60 second are 5 seconds, enough for a leftover callback or effect to
            // disturb the new board and show up below.
            Frames(300, 1 / 60.0f);
            EXPECT_EQ(Drawing(), Small);
            EXPECT_EQ(Faults(), "");
            EXPECT_EQ(Game->Score->mScore, 0);
            EXPECT_TRUE(Game->Flow->IsAtRest() && Game->Input->HasInput(nullptr)) << Game->Tick->WhatHoldsUp().View();
        }
}

} // namespace
