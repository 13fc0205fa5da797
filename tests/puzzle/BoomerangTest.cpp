#include "puzzle/special/BoomerangTargeting.h"

#include "BoardTest.h"
#include "design/puzzle/PuzzleStageData.h"
#include "puzzle/board/BoardPlacement.h"
#include "puzzle/pieces/PuzzleObject.h"
#include "puzzle/stage/StageScore.h"

namespace {

using namespace Define::Puzzle;
using K = PO_KIND;
using L = PO_LAYER;
using Goal = PO_CONDITION_KIND;

struct BoomerangTest : BoardTest {
    struct Thing {
        PO_KIND Kind;
        Vector2Int At;
        PO_LAYER Layer = L::OVERLAY;
    };

    // A board of nothing but colours, with further pieces.
    void Lay(std::initializer_list<Thing> things) {
        Draw(
            "wgbop\n"
            "opwgb\n"
            "gbopw\n"
            "pwgbo\n"
            "bopwg");
        for (const Thing& thing : things) {
            if (PuzzleObject* there = At(thing.At.x, thing.At.y, thing.Layer))
                Game->Placement->DestroyPuzzleObject(there);
            Game->Placement->CreatePuzzleObject(thing.Kind, PO_FORM::NORMAL, thing.At, thing.Layer, 0, false);
        }
        Rest();
    }
    void Want(Goal goal, int32_t number) {
        const auto condition = New<PuzzleStageData::ClearConditionData>();
        condition->ConditionKind = goal;
        condition->NeedNum = number;
        const auto phase = New<PuzzleStageData::ConditionListWrapper>();
        phase->mClearConditions.Add(condition);
        Stage->mNewClearConditions = {phase};
    }
    float ScoreOf(Vector2Int cell) {
        const auto targets = Game->Boomerangs->CalcBoomerangTargets(false);
        const auto* target = targets.Find([&](const HomingCalData& one) { return one.Cell == cell; });
        return target ? target->score : 0;
    }
};

TEST_F(BoomerangTest, WhatTheStageIsWonByComesFirst) {
    const struct {
        const char* What;
        Goal Wanted;
        std::initializer_list<Thing> Things;
        Vector2Int Best;
        float Score;
    } cases[] = {
        {"a box rather than a colour", Goal::COLOR_GRAY, {{K::WOODBOX1, {2, 2}, L::NORMAL}}, {2, 2}, 40},
        {"a wanted box",
         Goal::WOODBOX,
         {{K::WOODBOX1, {2, 2}, L::NORMAL}, {K::SEED_MAKER, {4, 4}, L::NORMAL}},
         {2, 2},
         10040},
        {"a colour in chains", Goal::COLOR_GRAY, {{K::CHAIN1, {3, 3}}}, {3, 3}, 140},
        {"what holds a doll up", Goal::DOLL_A, {{K::DOLL_A, {3, 2}, L::NORMAL}}, {3, 1}, 10030},
        {"a doll in chains", Goal::DOLL_A, {{K::DOLL_A, {3, 3}, L::NORMAL}, {K::CHAIN1, {3, 3}}}, {3, 3}, 10300},
    };
    for (const auto& one : cases) {
        SCOPED_TRACE(one.What);
        Want(one.Wanted, 3);
        Lay(one.Things);
        const auto targets = Game->Boomerangs->SearchBoomerangTargets(false);
        ASSERT_FALSE(targets.IsEmpty());
        EXPECT_EQ(targets.First().Cell, one.Best);
        EXPECT_EQ(targets.First().score, one.Score);
        EXPECT_EQ(ScoreOf({1, 5}), 30); // plain
    }
}

TEST_F(BoomerangTest, ThoseOfOneThrowHitOneTargetEach) {
    constexpr Vector2Int Boxes[] = {{1, 1}, {5, 1}, {1, 5}};
    const struct {
        PO_KIND First, Second;
        int32_t Hit; // boxes
    } cases[] = {{K::BOOMERANG, K::NONE, 1},
                 {K::BOOMERANG, K::BOOMERANG, 3},
                 {K::BOOMERANG, K::BOMB, 3},      // it drops on one, and two more follow
                 {K::BOOMERANG, K::ROCKET_H, 3}}; // two lie in a row
    for (const auto& one : cases) {
        SCOPED_TRACE(EnumName(one.Second).Str());
        Lay({{K::WOODBOX1, Boxes[0], L::NORMAL},
             {K::WOODBOX1, Boxes[1], L::NORMAL},
             {K::WOODBOX1, Boxes[2], L::NORMAL},
             {one.First, {3, 3}, L::NORMAL}});
        if (one.Second == K::NONE) {
            ASSERT_TRUE(Tap({3, 3}) && Tap({3, 3}));
        } else {
            Game->Placement->DestroyPuzzleObject(At(4, 3));
            Game->Placement->CreatePuzzleObject(one.Second, PO_FORM::NORMAL, {4, 3}, L::NORMAL, 0, false);
            Rest();
            ASSERT_TRUE(Swap({3, 3}, {1, 0}));
        }
        Rest();
        EXPECT_EQ(Game->Score->mCrushNums[static_cast<int32_t>(K::WOODBOX1)], one.Hit);
        EXPECT_EQ(Faults(), "");
    }
}

} // namespace
