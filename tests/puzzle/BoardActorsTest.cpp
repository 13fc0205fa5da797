/*
 * Tests the pieces that act by themselves: tanks, storms, bugs, the flarnox, snowmen and
 * burrowlets. Most tests draw a board, let it come to rest, call one action of the board's actors
 * directly and let it rest again. The outcome is then compared as a drawing, or by looking for the
 * piece and its counters. Faults must be empty after most of these actions, which catches a board
 * left in disorder even where the piece itself ended up in the right place.
 */
#include "puzzle/gimmicks/BoardActors.h"

#include "ActorsTest.h"
#include "core/define/PieceKind.h"
#include "puzzle/board/BoardPlacement.h"
#include "puzzle/gimmicks/Gimmicks.h"
#include "puzzle/stage/StageScore.h"

using namespace Define::Puzzle;
using K = PO_KIND;

namespace {

struct BoardActorsTest : ActorsTest {
    // Sets how many cells the tank may move, starts it, and returns when the board is at rest, so
    // that callers can compare the outcome at once.
    void Drive(int32_t cells) {
        PuzzleObject* tank = First(K::TANK);
        ASSERT_TRUE(tank);
        tank->mGimmick.MoveCount = cells;
        Game->Actors->MoveActionTank(*tank);
        Rest();
    }
};

TEST_F(BoardActorsTest, ATankDrivesAsFarAsItWasHit) {
    // Drawings have the highest row on top. In the case with the corner, three cells are two to
    // the right and one up. A special piece stops the tank after two of three cells and leaves one
    // to go, whereas an obstacle stops it after one of four and the rest is dropped.
    const struct {
        const char* What;
        int32_t Cells;
        const char *Board, *Then;
        int32_t Left = 0; // cells that it still has to move
    } cases[] = {
        {"nowhere", 0, "......\n.TT...\n.TT...\n......\n\nT = tank_right", "......\n.##...\n.##...\n......"},
        {"over whatever is there", 3, "......\n.TTX..\n.TTX..\n......\n\nT = tank_right\nX = woodbox3",
         "......\n....##\n....##\n......"},
        {"round a corner", 3, "......\nTT....\nTT....|  u\n......\n......\n\nT = tank_right\nu = tank_rotate_up",
         "..##..\n..##..\n......\n......\n......"},
        {"until it sets off a special piece", 3, "......\n.TT.*.\n.TT...\n......\n\nT = tank_right",
         "......\n...##.\n...##.\n......", 1},
        {"up to what it can't run over", 4, "......\n.TT.D.\n.TT...\n......\n\nT = tank_right\nD = binoculars",
         "......\n..##..\n..##..\n......"},
        {"through a wall", 2, "......|   BB\n.TT...|   B\n.TT...\n......\n\nT = tank_right\nB = block_group_0",
         "......\n...##.\n...##.\n......"},
    };
    for (const auto& [what, cells, board, then, left] : cases) {
        SCOPED_TRACE(what);
        Draw(board);
        Rest();
        Drive(cells);
        EXPECT_EQ(Where(K::TANK), then);
        EXPECT_EQ(First(K::TANK)->mGimmick.MoveCount, left);
        EXPECT_EQ(Faults(), "");
    }
}

// The tank leaves the board, whether it is a goal or not, and removes everything in its way.
TEST_F(BoardActorsTest, ATankLeavesOverTheEdge) {
    for (const int32_t wanted : {0, 1}) {
        // Asked before the board is drawn, so the second round plays with the tank as a goal.
        if (wanted) Ask(PO_CONDITION_KIND::TANK, 0);
        Draw("......\n..TT.S\n..TT..\n......\n\nT = tank_right\nS = seed_maker");
        Rest();
        // Two cells take the tank from the middle to the right edge, and the third takes it over
        // the edge.
        Drive(3);
        EXPECT_FALSE(First(K::TANK));
        EXPECT_FALSE(First(K::SEED_MAKER));
        EXPECT_EQ(Faults(), "");
    }
}

TEST_F(BoardActorsTest, StormsAndBugsDriftToTheLeftAndTakeAMove) {
    // Plays one turn: each flyer moves with its own rank, counted from 0, and the update follows
    // when the board is at rest. The update belongs to the turn, so the moves left are compared
    // only after it.
    const auto drift = [this](K kind) {
        int32_t rank = 0;
        for (PuzzleObject* flyer : Game->Cells->GetPuzzleObjects(kind, PO_LAYER::OVERLAY2))
            kind == K::DRAGON_BUG ? Game->Actors->MoveActionDragonBug(*flyer, rank++)
                                  : Game->Actors->MoveActionSupercell(*flyer, rank++);
        Rest();
        EXPECT_EQ(Faults(), "");
        kind == K::DRAGON_BUG ? Game->Actors->UpdateDragonBug() : Game->Actors->UpdateSupercellStorm();
    };
    // Taken counts the flyers that leave in the second turn. Two of the three bugs stand in the
    // first column by then and go, while the middle one only reaches it. The storm covers four
    // cells but is one piece, so it takes one move.
    const struct {
        K Kind;
        const char *Board, *Then, *AtLast;
        int32_t Taken;
    } cases[] = {
        {K::DRAGON_BUG, "....| X\n....|  X\n....| X\n\nX = dragon_bug", "#...\n.#..\n#...", "....\n#...\n....", 2},
        {K::SUPERCELL_STORM, "....| XX\n....| XX\n....\n\nX = supercell_storm", "##..\n##..\n....", "....\n....\n....",
         1},
    };
    for (const auto& [kind, board, then, atLast, taken] : cases) {
        SCOPED_TRACE(EnumName(kind).View());
        Draw(board);
        Rest();
        for (PuzzleObject* flyer : Game->Cells->GetPuzzleObjects(kind, PO_LAYER::OVERLAY2)) flyer->mHp = 3;
        const int32_t moves = Game->Score->moveNum;
        drift(kind);
        EXPECT_EQ(Where(kind), then);
        EXPECT_EQ(Game->Score->moveNum, moves);
        drift(kind);
        EXPECT_EQ(Where(kind), atLast);
        EXPECT_EQ(Game->Score->moveNum, moves - taken);
    }
}

TEST_F(BoardActorsTest, WhatStaysInAnEarlierPhaseHoldsNobodyUp) {
    Stage->mQuestKind = PuzzleStageData::eQuestKind::MONSTER_BATTLE;
    Stage->mMonsterAttackKind = K::SUPERCELL_STORM;
    Ask(PO_CONDITION_KIND::COLOR_GRAY, 1);
    // Gives the second phase the same goal as the first, to match the two boards drawn below.
    Stage->mNewClearConditions.Add(Stage->mNewClearConditions[0]);
    Draw("........\n........\n........\n\nthen right\n\n........\n........\n........");
    Rest();
    for (const int32_t phase : {0, 1}) {
        Game->Cells->mBoardPhaseIndex = phase;
        const BoardCells::Area area = Game->Cells->PhaseArea();
        // Nothing removes the storm of phase 0, so in the second round it is still on the board,
        // outside the current area, while a new one stands inside. The board must be ready for
        // action all the same.
        PuzzleObject* storm = Game->Placement->MakeSelectPlacePO(K::SUPERCELL_STORM, PO_LAYER::OVERLAY2,
                                                                 {area.Max.x - 3, area.Min.y + 1});
        storm->mHp = 9;
        Frames(2);
        EXPECT_TRUE(Game->Gadgets->IsReadyActionPO());
    }
}

TEST_F(BoardActorsTest, AFlarnoxComesBackWhenItsFiresAreOut) {
    Draw("......|FFF\n......|FFF\n......|FFF\n......\n\nF = cover_flarnox");
    Rest();
    PuzzleObject* flarnox = First(K::COVER_FLARNOX);
    ASSERT_TRUE(flarnox);
    const Text sitting = "###...\n###...\n###...\n......", gone = "......\n......\n......\n......";
    const auto fires = [this] { return Game->Cells->GetPuzzleObjects(K::FIRE, PO_LAYER::NORMAL); };
    const auto turn = [&] {
        Game->Actors->GimmikAction_Flanrox(*flarnox);
        Rest();
    };
    // Fewer hit points mean more fires: 5 with 15 points, 10 with 4. The second round also shows
    // that the count of turns begins anew after the return, as the flarnox again sits through
    // three turns and leaves on the fourth.
    for (const auto& [hp, number] : {std::pair{15, 5}, {4, 10}}) {
        flarnox->mHp = hp;
        for (int32_t i = 0; i < 3; ++i) turn();
        EXPECT_EQ(Where(K::COVER_FLARNOX), sitting);
        turn();
        EXPECT_EQ(Where(K::COVER_FLARNOX), gone);
        EXPECT_EQ(fires().Count(), number);
        turn();
        EXPECT_EQ(Where(K::COVER_FLARNOX), gone) << "it waits";
        // The flarnox stays away as long as there are fires, so they have to go before the next
        // turn can bring it back.
        for (PuzzleObject* fire : fires()) Game->Placement->DestroyPuzzleObject(fire);
        Rest();
        turn();
        EXPECT_EQ(Where(K::COVER_FLARNOX), sitting);
        EXPECT_EQ(Faults(), "");
    }
}

TEST_F(BoardActorsTest, ASnowmanMeltsIntoTwoSpecialPieces) {
    const char* board = "....\n....\n.SS.\n.SS.\n ___\n\nS = snow_man";
    Draw(board);
    Rest();
    PuzzleObject* snowman = First(K::SNOW_MAN);
    ASSERT_TRUE(snowman);
    // Kept now, because the snowman is gone when its place is needed for the check.
    const Vector2Int at = snowman->mBoardPos;
    Game->Actors->CrushSnowMan(*snowman, false);
    Rest();
    EXPECT_FALSE(First(K::SNOW_MAN));
    // The two special pieces lie side by side, in the snowman's own cell and the one to its right.
    for (const int32_t x : {0, 1}) EXPECT_TRUE(At(at.x + x, at.y)->IsSPKind);
    EXPECT_EQ(Faults(), "");

    // Here a row of ordinary cells lies below the snowman, so the same call leaves it standing.
    // Only with true as the second argument does it go from this place.
    Draw("....\n.SS.\n.SS.\n....\n\nS = snow_man");
    Rest();
    Game->Actors->CrushSnowMan(*First(K::SNOW_MAN), false);
    Rest();
    EXPECT_TRUE(First(K::SNOW_MAN)) << "it can't fall out there";
    Game->Actors->CrushSnowMan(*First(K::SNOW_MAN), true);
    Rest();
    EXPECT_FALSE(First(K::SNOW_MAN));
    EXPECT_EQ(Faults(), "");
}

TEST_F(BoardActorsTest, ABurrowletDigsItselfInUnlessItWasHit) {
    Draw("....\n.B..\n....\n\nB = burrowlet_in");
    Rest();
    PuzzleObject* burrowlet = First(K::BURROWLET_IN);
    // A hit keeps the points at 1 for this update. Without one they rise from 1 to 2, and 2 is the
    // most, so they stay there.
    for (const auto& [wasHit, hp, then] : {std::tuple{true, 1, 1}, {false, 1, 2}, {false, 2, 2}}) {
        burrowlet->mGimmick.WasHit = wasHit;
        burrowlet->mHp = hp;
        Game->Actors->UpdateBurrowlet();
        EXPECT_EQ(burrowlet->mHp, then);
        // The update clears the mark, so one hit holds the burrowlet back for one update only.
        EXPECT_FALSE(burrowlet->mGimmick.WasHit);
    }
}

} // namespace
