/*
 * Tests the walking pieces Snoutle and Grakk: how far they go, what stops them, how they follow
 * the points of a route, when they leave and when a monster calls a new one. The tests draw a
 * board and either start a walk directly with Step or let a player's move cause it. They then
 * compare positions and look for faults once the board rests.
 */
#include "puzzle/gimmicks/Walkers.h"

#include "ActorsTest.h"
#include "core/define/PieceKind.h"
#include "puzzle/PuzzleUtil.h"
#include "puzzle/board/BoardPlacement.h"
#include "puzzle/board/Matching.h"
#include "puzzle/monsters/MonsterAttacks.h"
#include "puzzle/stage/StageScore.h"
#include "session/StageContext.h"

using namespace Define::Puzzle;
using K = PO_KIND;

namespace {

struct WalkersTest : ActorsTest {
    // Starts the walk without a player's move. If there is no such walker, the assertion only
    // leaves this helper, and the calling test goes on.
    void Step(K kind) {
        PuzzleObject* walker = First(kind);
        ASSERT_TRUE(walker);
        if (kind == K::GRAKK) Game->Walks->MoveActionGrakk(*walker);
        else Game->Walks->MoveActionSnoutle(*walker);
        Rest();
        EXPECT_EQ(Faults(), "");
    }
    // Takes new match, trigger and crush numbers each time, so that two hits in a row are
    // distinct.
    void Hit(PuzzleObject& piece, int32_t damage = 1) {
        piece.OnCrushRequest({.By = {Game->Matches->GetMatchID(), PuzzleUtil::GetTriggerUniqueNumber(), piece.mBoardPos,
                                     PuzzleUtil::GetCrushUniqueNumber()},
                              .mCrushReason = CRUSHREASON::SPECIALPIECE_EFFECT,
                              .mCrushPos = piece.mBoardPos,
                              .mCrushDamage = damage});
    }
};

TEST_F(WalkersTest, GoThreeCellsAhead) {
    const struct {
        // A walker in columns 1 and 2 comes to columns 4 and 5, so a block there keeps it in
        // place. Beyond the edge it needs a route point to come in again, and its lower left cell
        // then lies on that point.
        const char *What, *Board, *Then;
    } cases[] = {
        {"over the board",
         "........|SS\n"
         "........|SS\n"
         "........\n"
         "\nS = snoutle_right",
         "...##...\n"
         "...##...\n"
         "........"},
        {"and down",
         "...|SS\n"
         "...|SS\n"
         "...\n"
         "...\n"
         "...\n"
         "\nS = snoutle_down",
         "...\n"
         "...\n"
         "...\n"
         "##.\n"
         "##."},
        {"not where somebody sits",
         "........|SS BB\n"
         "........|SS BB\n"
         "........\n"
         "\nS = snoutle_right\nB = block_group_0",
         "##......\n"
         "##......\n"
         "........"},
        {"off the edge, and in again where the route goes on",
         "........|      SS\n"
         "........|      SS\n"
         "........|2\n"
         "........\n"
         "\nS = snoutle_right\n2 = snoutle_point_2_up",
         "........\n"
         "##......\n"
         "##......\n"
         "........"},
        {"but stay where no route leads on",
         "........|      SS\n"
         "........|      SS\n"
         "........\n"
         "\nS = snoutle_right",
         "......##\n"
         "......##\n"
         "........"},
    };
    for (const auto& [what, board, then] : cases) {
        SCOPED_TRACE(what);
        Draw(board);
        Rest();
        Step(K::SNOUTLE);
        EXPECT_EQ(Where(K::SNOUTLE), then);
        Step(K::SNOUTLE); // only one step per turn
        EXPECT_EQ(Where(K::SNOUTLE), then);
    }
}

TEST_F(WalkersTest, FollowEachMoveOfThePlayer) {
    Ask(PO_CONDITION_KIND::SNOUTLE, 10);
    Draw(
        "ogoowbwo|SS\n"
        "wbgbowow|SS\n"
        "gowgbowb\n"
        "*ggwgowo\n"
        "\nS = snoutle_right");
    Rest();
    // Brings the g from row 2 down between those of the lowest row, which makes four in columns 2
    // to 5.
    EXPECT_TRUE(Swap({4, 2}, {0, -1}));
    Rest();
    EXPECT_EQ(Where(K::SNOUTLE), "...##...\n...##...\n........\n........");
    // The two taps on the bomb count as one move, so the walker goes three cells further, from
    // column 4 to 7.
    Tap({1, 1});
    Tap({1, 1});
    Rest();
    EXPECT_EQ(Where(K::SNOUTLE), "......##\n......##\n........\n........");
    EXPECT_EQ(Faults(), "");
}

// Missing points are skipped. After the last point, the route starts again.
TEST_F(WalkersTest, SeekTheNextPointOfTheirRoute) {
    Draw(
        "........|      SS\n"
        "........|      SS\n"
        "........|2\n"
        "........\n"
        "........|   4\n"
        "........\n"
        "\nS = snoutle_right\n2 = snoutle_point_2_right\n4 = snoutle_point_4_right");
    Rest();
    PuzzleObject* pig = First(K::SNOUTLE);
    const Vector2Int two{1, 4}, four{4, 2};
    // No point 3 is drawn, so the walker heads for point 4. Arriving there sets the number to 5,
    // which is missing too, and the route starts again at point 2.
    pig->mGimmick.PointId = 3;
    for (const auto& [point, next] : {std::pair{four, 5}, {two, 3}, {four, 5}}) {
        while (pig->mBoardPos != point) {
            const Vector2Int before = pig->mBoardPos;
            // Lets the walker move again, as it takes only one step per turn.
            Game->Walks->UpdateSnoutle();
            Step(K::SNOUTLE);
            // Also ends the loop if the walker is stuck, which would otherwise never reach its
            // point.
            ASSERT_NE(pig->mBoardPos, before);
        }
        EXPECT_EQ(pig->mGimmick.PointId, next);
    }
}

// The Snoutle leaves as soon as the board rests, even if it has already moved in this turn.
TEST_F(WalkersTest, APigLeavesWhenEnoughWereFound) {
    Ask(PO_CONDITION_KIND::SNOUTLE, 2);
    Draw(
        "........|SS\n"
        "........|SS\n"
        "........\n"
        "\nS = snoutle_right");
    Rest();
    Step(K::SNOUTLE);
    Hit(*First(K::SNOUTLE));
    Rest();
    EXPECT_NE(First(K::SNOUTLE), nullptr) << "one is still to be found";
    Hit(*First(K::SNOUTLE));
    RunUntil([&] { return !First(K::SNOUTLE); });
    Rest();
    EXPECT_EQ(Faults(), "") << "what it has covered is free again";
}

TEST_F(WalkersTest, AMonsterCallsOneGrakkAtATime) {
    const char* board =
        "........\n"
        "........|1\n"
        "........\n"
        "\n1 = snoutle_point_1_right";
    // The checks below expect the lower end of this range, 4, as the health of each called Grakk.
    Stage->mMonsterAttackPowerRange = {4, 6};
    Draw(board);
    Rest();
    const auto call = [&] {
        // Cleared first, so that the wait below is for this call and not satisfied by an earlier
        // one. The attack has to finish even if no Grakk comes.
        Game->Attacks->SetMonsterAttackEffectFinished(false);
        const bool isComing = Game->Walks->MonsterQuestEnemyAttackCallGrakk();
        RunUntil([&] { return Game->Attacks->IsFinished(); });
        Rest();
        return isComing;
    };
    EXPECT_TRUE(call());
    ASSERT_TRUE(First(K::GRAKK));
    EXPECT_EQ(First(K::GRAKK)->mHp, 4);
    EXPECT_EQ(First(K::GRAKK)->mGimmick.Direction, GRAVITY_DIR::R) << "as the point shows";
    EXPECT_FALSE(call()) << "one is there";
    Hit(*First(K::GRAKK), 4);
    // Waits only until the health is used up and not for the board to rest, so that the next call
    // comes while the beaten Grakk is still there.
    RunUntil([&] { return First(K::GRAKK)->mHp < 1; });
    EXPECT_TRUE(call()) << "it is just falling";
    ASSERT_TRUE(First(K::GRAKK));
    EXPECT_EQ(First(K::GRAKK)->mHp, 4);
    EXPECT_EQ(Faults(), "");

    Draw("...\n...\n...");
    Rest();
    EXPECT_FALSE(call()) << "there is no way in";
}

} // namespace
