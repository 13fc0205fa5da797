/*
 * Checks which cells boomerangs choose and how often they hit. Most tests only ask the targeting
 * for its scored list on a drawn board, where the best target comes first; the others really throw
 * and count what was crushed. Scores depend on the stage's goal, which Want sets, and on what lies
 * in the cell or waits above it.
 */
#include "puzzle/special/BoomerangTargeting.h"

#include "BoardTest.h"
#include "core/define/PieceKind.h"
#include "design/puzzle/PuzzleStageData.h"
#include "puzzle/pieces/PuzzleObject.h"
#include "puzzle/stage/StageScore.h"

namespace {

using namespace Define::Puzzle;
using K = PO_KIND;
using Goal = PO_CONDITION_KIND;

struct BoomerangTest : BoardTest {
    // Assigning the list drops earlier goals, so the stage then has one phase with this single
    // condition. Call it before Draw, so that the board starts with the goal.
    void Want(Goal goal, int32_t number) {
        const auto condition = New<PuzzleStageData::ClearConditionData>();
        condition->ConditionKind = goal;
        condition->NeedNum = number;
        const auto phase = New<PuzzleStageData::ConditionListWrapper>();
        phase->mClearConditions.Add(condition);
        Stage->mNewClearConditions = {phase};
    }
    // A cell that isn't among the targets gives 0.
    float ScoreOf(Vector2Int cell) {
        const auto targets = Game->Boomerangs->CalcBoomerangTargets(false);
        const auto* target = targets.Find([&](const HomingCalData& one) { return one.Cell == cell; });
        return target ? target->score : 0;
    }
    int32_t Crushed() const {
        int32_t all = 0;
        for (const int32_t number : Game->Score->mCrushNums) all += number;
        return all;
    }
};

TEST_F(BoomerangTest, WhatTheStageIsWonByComesFirst) {
    // A plain piece scores 30 and a box 40; helping the goal adds 10000. A wanted box thus gets
    // 10040, and the plain piece under a doll 10030, since hitting that one lets the doll fall.
    // The line of underscores in one drawing isn't counted as a row, so {2, 1} there lies directly
    // below the lower doll.
    const struct {
        const char* What;
        Goal Wanted;
        const char* Drawing;
        Vector2Int Best;
        float Score;
    } cases[] = {
        {"a box rather than a colour", Goal::COLOR_GRAY, "wgb*\npXgb\nbopw\n\nX = woodbox1", {2, 2}, 40},
        {"a wanted box", Goal::WOODBOX, "wgb*\npXSb\nbopw\n\nX = woodbox1\nS = seed_maker", {2, 2}, 10040},
        {"a colour in chains", Goal::COLOR_GRAY, "wgb*\npXgb\nbopw\n\nX = color_o chain1", {2, 2}, 140},
        {"what holds a doll up", Goal::DOLL_A, "wgb*\npXgb\nbopw\n\nX = doll_a", {2, 1}, 10030},
        {"the nearer to the exit", Goal::DOLL_A, "*gbpX\npogbw\nbXpwg\nwgbop\n_____\n\nX = doll_a", {2, 1}, 10330},
        {"a doll in chains", Goal::DOLL_A, "wgb*\npXgb\nbopw\n\nX = doll_a chain1", {2, 2}, 10300},
    };
    for (const auto& one : cases) {
        SCOPED_TRACE(one.What);
        Want(one.Wanted, 3);
        Draw(one.Drawing);
        Rest();
        const auto targets = Game->Boomerangs->SearchBoomerangTargets(false);
        ASSERT_FALSE(targets.IsEmpty());
        EXPECT_EQ(targets.First().Cell, one.Best);
        EXPECT_EQ(targets.First().score, one.Score);
        EXPECT_EQ(ScoreOf({1, 2}), 30); // a plain piece
    }
}

TEST_F(BoomerangTest, CarpetIsSpreadBeforeOtherGood) {
    Draw("wgb*\npXgb\nbopw\n\nX = woodbox1 carpet");
    Rest();
    const auto best = [this](bool isCarpetEnable) {
        return Game->Boomerangs->SearchBoomerangTargets(isCarpetEnable).First().Cell;
    };
    EXPECT_EQ(best(false), Vector2Int(2, 2));
    // The box already stands on carpet, so a throw that spreads carpet gains more in another cell.
    EXPECT_NE(best(true), Vector2Int(2, 2));
}

TEST_F(BoomerangTest, OfSomethingLargeOneHitIsEnough) {
    Draw("wgb*\npXXb\nbopw\n\nX = shell_x2y1");
    Rest();
    auto targets = Game->Boomerangs->SearchBoomerangTargets(false);
    const int32_t all = targets.Count();
    Game->Boomerangs->TakeTarget(targets);
    // The shell fills {2, 2} and {3, 2}, and both are in the list. Taking one of them as the
    // target must remove the other as well, so that no second boomerang flies there.
    EXPECT_EQ(targets.Count(), all - 2);
    // The integer division makes x / 2 == 1 true for exactly the shell's two columns, 2 and 3.
    EXPECT_FALSE(targets.Find([](const HomingCalData& one) { return one.Cell.y == 2 && one.Cell.x / 2 == 1; }));
}

TEST_F(BoomerangTest, BushesAreHitWhereBerriesHang) {
    Draw("wgb*\npXXb\nbXXw\ngbop\n\nX = berry_bush");
    Rest();
    // The bush covers four cells. Six berries still give 4 targets, while 2 berries give 2 and 1
    // gives 1. The search reads mHp anew, so the board needn't be drawn again.
    for (const int32_t berries : {6, 4, 2, 1}) {
        At(2, 2)->mHp = berries;
        int32_t cells = 0;
        for (const HomingCalData& target : Game->Boomerangs->SearchBoomerangTargets(false))
            cells += target.kindNormalLayer == K::BERRY_BUSH;
        EXPECT_EQ(cells, std::min(berries, 4));
    }
}

TEST_F(BoomerangTest, TheWeakestBlockOfAGroupIsHit) {
    Draw("wgb*p\npXXbg\nbopYw\ngbopY\n\nX = color_w block_group_0\nY = color_g block_group_1");
    Rest();
    // One block of each group is weakened, to 2 and to 1. The lower value must come first in the
    // list, and the other block of the first group, at {2, 3}, is left with a score of only 1.
    At(3, 3, PO_LAYER::OVERLAY2)->mHp = 2;
    At(4, 2, PO_LAYER::OVERLAY2)->mHp = 1;
    const auto targets = Game->Boomerangs->SearchBoomerangTargets(false);
    EXPECT_EQ(targets[0].Cell, Vector2Int(4, 2));
    EXPECT_EQ(targets[1].Cell, Vector2Int(3, 3));
    EXPECT_EQ(ScoreOf({2, 3}), 1);
}

TEST_F(BoomerangTest, AVortexSwallowsThemAll) {
    Draw("wgbop\npXXbg\nbXXwo\n%bopw\n\nX = water_vortex");
    At(2, 2)->mHp = 5;
    Rest();
    // The first tap selects the boomerang and the second sets it off.
    ASSERT_TRUE(Tap({1, 1}) && Tap({1, 1}));
    Frames(60, 1 / 30.0f);
    // In the corner {1, 1} it has just two neighbours, above and to the right. With itself that
    // makes 3, so the flight has crushed nothing more.
    EXPECT_EQ(Crushed(), 3); // the boomerang itself and its neighbours
    EXPECT_EQ(At(2, 2)->mHp, 5);
}

TEST_F(BoomerangTest, ThoseOfOneThrowHitOneTargetEach) {
    const struct {
        const char* Pieces;
        int32_t Hit; // the number of boxes hit
    } cases[] = {{"%pw", 1},
                 {"%%w", 3},
                 {"%*w", 3},  // it drops on one box, and two more follow
                 {"%-w", 3},  // two of the boxes lie in one row
                 {"%Ww", 3}}; // all white pieces turn into boomerangs
    for (const auto& one : cases) {
        SCOPED_TRACE(one.Pieces);
        // The three letters of a case fill columns 3 to 5 of the middle row, which puts the first
        // boomerang at {3, 3}. There are three boxes, in corners, so a count of 3 means that each
        // was hit once.
        Draw("Xgbop\nopwgb\ngb" + std::string(one.Pieces) + "\npwgbo\nXopwX\n\nX = woodbox1");
        Rest();
        // A plain p beside it leaves nothing to combine with, so that boomerang is set off by
        // taps. In the other cases it is swapped with the special piece on its right.
        if (one.Pieces[1] == 'p') ASSERT_TRUE(Tap({3, 3}) && Tap({3, 3}));
        else ASSERT_TRUE(Swap({3, 3}, {1, 0}));
        Rest();
        EXPECT_EQ(Game->Score->mCrushNums[static_cast<int32_t>(K::WOODBOX1)], one.Hit);
        EXPECT_EQ(Faults(), "");
    }
}

} // namespace
