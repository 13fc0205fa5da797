/*
 * Checks the rush, a timed phase in which swaps are free and matches stay on the board until the
 * time is up, and the cat that throws boomerangs. The fixture marks the lessons about the rush as
 * done and draws a board without matches. EndTurn sets the combo count and asks for the check at
 * the end of a turn, which moves the flow into the rush if the count fits.
 */
#include "puzzle/boosters/RushMode.h"

#include "BoardTest.h"
#include "core/define/TutorialFlag.h"
#include "design/puzzle/PuzzleStageData.h"
#include "engine/frame/Time.h"
#include "puzzle/boosters/BoomerangAssist.h"
#include "puzzle/boosters/ComboRush.h"
#include "puzzle/pieces/PuzzleObject.h"
#include "puzzle/stage/StageFlow.h"
#include "puzzle/stage/StageGoals.h"
#include "puzzle/stage/StageScore.h"
#include "puzzle/stage/StageTurns.h"
#include "save/UserData.h"
#include "save/player/Player.h"
#include "session/StageContext.h"

namespace {

using Define::TutorialFlag::Id;
using STATE = StageFlow::STATE;

struct RushTest : BoardTest {
    RushTest() {
        Data::UserData::Instance()->Load(true);
        for (const Id lesson : {Id::PUZZLE_RIRERIRE_RUSH_GAUGE, Id::PUZZLE_RIRERIRE_RUSH})
            Data::UserData::Instance()->mPlayer->TutorialFlag.On(lesson);
        Draw(
            "*gbop\n"
            "opwgb\n"
            "gbopw\n"
            "pwgbo\n"
            "bopwg");
        Rest();
    }
    // Ends the turn as after a move with this many combos.
    void EndTurn(int32_t combos) {
        Game->Combos->mComboNum = combos;
        Game->Turns->mTurnProcessCheckRequest = true;
        // The request is handled by the flow in one of the next frames, so the state may be read
        // only after these.
        Frames(5);
    }
};

TEST_F(RushTest, OnlyCertainChainsEarnIt) {
    // A rush takes the target or a later step of five: 7 combos are the target and 12 = 7 + 5 earn
    // it, but 10 don't. Passing the target is not enough, as 12 for a target of 10 shows. Without
    // a target, 10 combos earn it.
    const struct {
        int32_t Target, Combos;
        bool IsEarned;
    } cases[] = {{10, 9, false}, {10, 10, true}, {10, 12, false}, {10, 15, true},
                 {0, 10, true},  {7, 12, true},  {7, 10, false}};
    for (const auto& one : cases) {
        SCOPED_TRACE(testing::Message() << one.Combos << " of " << one.Target);
        Stage->m_RireRireRushComboNum = one.Target;
        Game->Combos->mComboNum = one.Combos;
        EXPECT_EQ(Game->Rush->IsActivateRireRireRushCombo(), one.IsEarned);
    }
}

TEST_F(RushTest, WhatMatchesGoesWhenTheTimeIsUp) {
    Draw(
        "*gbop\n"
        "bbwbg\n"
        "wwgwp");
    Rest();
    EndTurn(10);
    ASSERT_EQ(Game->Flow->mState, STATE::RIRERIRERUSH_TURN_WAIT);
    Frames(300);
    EXPECT_EQ(Game->Rush->m_RireRireRushTimer, 7); // the timer starts with the first move
    const int32_t moves = Game->Score->moveNum;
    // Swaps the white piece at (3, 2) with the green one below it, which makes a row of four white
    // pieces. Outside a rush they would be cleared at once.
    ASSERT_TRUE(Swap({3, 2}, {0, -1}));
    Frames(40);
    ASSERT_TRUE(Swap({5, 2}, {0, 1})); // a swap without a match stays as well
    Frames(40);
    EXPECT_EQ(Drawing(), "*gbog\nbbgbp\nwwwwp");
    // Two waits of 40 frames have passed since the first swap, and the 300 frames before it don't
    // count.
    EXPECT_NEAR(Game->Rush->m_RireRireRushTimer, 7 - 80 * Time::Delta(), 0.05f);

    // The rush ends when the timer runs out, and the white row is cleared only then.
    RunUntil([this] { return Game->Flow->mState == STATE::NORMAL; });
    Rest();
    EXPECT_TRUE(Game->Flow->IsCanInput());
    EXPECT_GE(Game->Score->mCrushNums[0], 3);
    // The two swaps of the rush have cost no moves.
    EXPECT_EQ(Game->Score->moveNum, moves);
    EXPECT_EQ(Faults(), "");
    EndTurn(10); // only one rush per game
    EXPECT_EQ(Game->Flow->mState, STATE::NORMAL);
    EXPECT_FALSE(Game->Goals->CheckLose());
    // With moves left the game goes on; with none left, and no second rush to come, it is lost.
    Game->Score->moveNum = 0;
    EXPECT_TRUE(Game->Goals->CheckLose()) << "the moves of the rush are over";
}

TEST_F(RushTest, ItEndsWhenThePlayerSkipsIt) {
    EndTurn(10);
    // No swap was made, so the timer still stands, and it is the skip that ends the rush.
    Game->Rush->OnClickSkip();
    Frames(20);
    EXPECT_EQ(Game->Flow->mState, STATE::NORMAL);
}

TEST_F(RushTest, TheCatThrowsWhenEnoughPiecesHaveGone) {
    BoomerangAssist& cat = *Game->Assist;
    cat.Begin();
    for (int i = 0; i < 30; ++i) cat.OnCrush();
    // The gauge is full but nothing has been thrown yet. That happens while the board comes to
    // rest below.
    EXPECT_EQ(cat.mHollebyBoomerangGauge(), 115);
    int32_t before = 0, after = 0;
    // Sums over the colours, since it isn't known which pieces the cat will hit.
    for (const int32_t number : Game->Score->mCrushNums) before += number;
    Rest();
    for (const int32_t number : Game->Score->mCrushNums) after += number;
    EXPECT_GE(after - before, 3);
    EXPECT_EQ(cat.mHollebyBoomerangGauge(), 0); // hits during the rush don't charge the cat's boomerang
    EXPECT_TRUE(cat.mIsCalcHollebyBoomerangGauge);
    EXPECT_TRUE(Game->Flow->IsCanInput());
}

} // namespace
