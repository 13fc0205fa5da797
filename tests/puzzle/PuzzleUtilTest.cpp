/*
 * Pins down the rules behind the puzzle's random draws, counters, extra moves and goals. The first
 * test drives the generator alone; the others call PuzzleUtil after the fixture has connected the
 * subsystems. Several tests depend on the order of their calls, because the draws and the crush
 * numbers come from state that PuzzleUtil keeps between calls.
 */
#include "puzzle/PuzzleUtil.h"

#include "app/ConnectSubsystems.h"
#include "core/define/PieceKind.h"
#include "core/define/Stage.h"
#include "core/hooks/StageHooks.h"
#include "engine/testing/GameTest.h"
#include "engine/values/Random.h"
#include "puzzle/define/Tables.h"
#include "session/StageContext.h"

namespace {

using namespace Define::Puzzle;
using Goal = PO_CONDITION_KIND;

// Recorded games and analytics identify a game by its seed, so the sequences must never change.
TEST(Xorshift, RepeatsItsSequenceForASeed) {
    const std::pair<int32_t, std::array<uint32_t, 3>> sequences[] = {{0, {0x91536471, 0x9153765B, 0x91536471}},
                                                                     {12345, {0x91535448, 0x91534662, 0x90D32D89}}};
    for (const auto& [seed, numbers] : sequences) {
        Xorshift generator(seed);
        for (const uint32_t number : numbers) EXPECT_EQ(generator.Next(), number) << seed;
        // A copy takes over the position as well as the seed: it has counted the three draws made
        // so far and goes on with the same numbers as the original.
        Xorshift copy = generator;
        EXPECT_EQ(copy.count, 3);
        for (int i = 0; i < 100; ++i) ASSERT_EQ(copy.Next(), generator.Next());
        EXPECT_EQ(copy.nowseed, seed);
    }
}

struct PuzzleUtilTest : GameTest {
    PuzzleUtilTest() { ConnectSubsystems(); }
};

TEST_F(PuzzleUtilTest, DrawsTheSameGameForASeed) {
    PuzzleUtil::SetRandomSeed(12345);
    // The order matters, since each call takes the next number of the sequence. Later expectations
    // in this test refer to these five draws.
    for (const int32_t drawn : {5, 5, 2, 2, 4}) EXPECT_EQ(PuzzleUtil::Random(0, 6), drawn);
    EXPECT_EQ(PuzzleUtil::GetRandomSeed(), 12345);

    // Effects use another generator, which must not influence the game. A draw with a single possible result counts
    // like any other.
    PuzzleUtil::SetRandomSeed(12345);
    Random::Range(0, 6);
    EXPECT_EQ(PuzzleUtil::Random(4, 4), 4);
    // The hook draws from the same generator as PuzzleUtil::Random. The draw above took the first
    // number, so the hook gets the second one, 5.
    EXPECT_EQ(StageHooks::PuzzleRandom(0, 6), 5);
    EXPECT_EQ(PuzzleUtil::Shuffle(List<int32_t>{7}), List<int32_t>{7});
    EXPECT_EQ(PuzzleUtil::Random(0, 6), 2);
}

TEST_F(PuzzleUtilTest, DrawsBetweenTheBoundsInEitherOrder) {
    Set<int32_t> up = Set<int32_t>::Empty(), down = up;
    for (int i = 0; i < 200; ++i) {
        // For integers the higher bound is excluded, whichever comes first: -2 and 1 give -2, -1
        // or 0 in both orders. With 200 draws, missing one of three values is practically
        // impossible.
        up.Add(PuzzleUtil::Random(-2, 1));
        down.Add(PuzzleUtil::Random(1, -2));
        // Real numbers may reach both bounds, unlike integers.
        const float real = PuzzleUtil::Random(3.0f, 2.5f);
        ASSERT_TRUE(real >= 2.5f && real <= 3) << real;
    }
    for (const Set<int32_t>& drawn : {up, down}) {
        EXPECT_EQ(drawn.Count(), 3);
        for (const int32_t number : {-2, -1, 0}) EXPECT_TRUE(drawn.Contains(number)) << number;
    }
}

TEST_F(PuzzleUtilTest, NumbersCrushesFromOneAndAroundAgain) {
    // Starts at 1 and leaves the counter at 9999, the last number before it goes round to 0.
    for (int32_t number = 1; number < 10000; ++number) ASSERT_EQ(PuzzleUtil::GetCrushUniqueNumber(), number);
    EXPECT_EQ(PuzzleUtil::GetTriggerUniqueNumber(), 1); // has its own counter
    EXPECT_EQ(PuzzleUtil::GetCrushUniqueNumber(), 0);
    EXPECT_EQ(PuzzleUtil::GetCrushUniqueNumber(), 1);
    // The result reads as 2, 03 and 0005: the third argument, the second without its sign, and the
    // first. As 2 * 1000000 + 3 * 10000 + 5 this leaves four digits for the first argument.
    EXPECT_EQ(PuzzleUtil::GetDamageID(5, -3, 2), 2030005);
}

TEST_F(PuzzleUtilTest, GivesMoreMovesForLaterContinues) {
    // The stage context is shared state, so the event type is set here and not left to chance.
    GetStageContext().mEventType = Define::Stage::EventType::None;
    for (const auto& [continues, moves] : {std::pair(1, 5), {6, 5}, {7, 15}, {8, 30}, {20, 30}})
        EXPECT_EQ(PuzzleUtil::GetContinuePlusNum(continues), moves) << continues;
    EXPECT_EQ(PuzzleUtil::GetContinueMovePlusTotal(0), 0);
    // Adds up the moves for the arguments 0 to 8: seven times 5 for 0 to 6, then 15 for 7 and 30
    // for 8, which makes 80.
    EXPECT_EQ(PuzzleUtil::GetContinueMovePlusTotal(9), 7 * 5 + 15 + 30);
}

TEST_F(PuzzleUtilTest, KnowsTheGroupOfAGenerator) {
    // The group is the number at the end of the name, from 1 to 13. A number outside that range, a
    // missing number or an unknown direction gives 0, which means no group.
    const std::pair<const char*, int32_t> tiles[] = {
        {"generater_piece_d_01", 1}, {"generater_piece_r_10", 10},    {"generater_piece_u_13", 13},
        {"generater_piece_l_14", 0}, {"generater_piece_l_00", 0},     {"generater_piece_x_01", 0},
        {"generater_piece_d", 0},    {"generater_piece_nofall_d", 0}, {"", 0}};
    for (const auto& [tile, group] : tiles) EXPECT_EQ(PuzzleUtil::GetSpawnPointGroupId(tile), group) << tile;
}

// If a goal counts the wrong pieces, the stage can't be won.
TEST_F(PuzzleUtilTest, CountsEachPieceForItsGoal) {
    const struct {
        PO_KIND Kind;
        Goal Of;
        // Is tells whether the kind belongs to a goal at all, Counts whether removing it scores
        // for that goal. A box with levels left, such as WOODBOX3, belongs to its goal but doesn't
        // count yet.
        bool Is, Counts;
    } rows[] = {
        {PO_KIND::COLOR_W, Goal::COLOR_W, true, true},
        {PO_KIND::HORN_GRAY, Goal::HORN_GRAY, true, true},
        {PO_KIND::WOODBOX1, Goal::WOODBOX, true, true},
        {PO_KIND::WOODBOX3, Goal::WOODBOX, true, false},
        {PO_KIND::COLOR_STONE_B_4, Goal::COLOR_STONE, true, false},
        {PO_KIND::COLOR_STONE_GRAY_1, Goal::COLOR_STONE, true, true},
        {PO_KIND::COLOR_STONE_RANDOM_4, Goal::COLOR_W, false, false},
        {PO_KIND::COLOR_JAMCOOKIE_RANDOM_1, Goal::COLOR_W, false, false},
        {PO_KIND::COVER_ACT1_X2Y2, Goal::MEAT, true, false},
        {PO_KIND::COVER_MEAT_X2Y2, Goal::MEAT, true, true},
        {PO_KIND::BLINDFOLD, Goal::BLINDFOLDER, true, false},
        {PO_KIND::BLOCK, Goal::BLOCK, true, false},
        {PO_KIND::BLUE_BERRY_03, Goal::BLUE_BERRY, true, true},
        {PO_KIND::CARPET, Goal::CARPET, true, true},
        {PO_KIND::ORE_EXISTENCE_04, Goal::ORE_EXISTENCE, true, false},
        {PO_KIND::PIE_10, Goal::PIE, true, true},
        {PO_KIND::ORE_NONE_01, Goal::COLOR_W, false, false},
        {PO_KIND::NONE, Goal::COLOR_W, false, false},
    };
    for (const auto& row : rows) {
        // Starts with a value that no row expects, to show that the function writes its result
        // even when it returns false. It then writes COLOR_W, which is a real goal too, so callers
        // must look at the returned bool first.
        Goal counted = Goal::NUM;
        EXPECT_EQ(PuzzleUtil::GetPOConditionKind(row.Kind), row.Of) << EnumName(row.Kind).View();
        EXPECT_EQ(PuzzleUtil::IsPOConditionable(row.Kind), row.Is) << EnumName(row.Kind).View();
        EXPECT_EQ(PuzzleUtil::GetPointablePOConditionKind(row.Kind, counted), row.Counts) << EnumName(row.Kind).View();
        EXPECT_EQ(counted, row.Counts ? row.Of : Goal::COLOR_W) << EnumName(row.Kind).View();
    }
}

// After each hit, a piece must keep its colour and goal, and the number of hits must be limited.
TEST_F(PuzzleUtilTest, WearsPiecesDownToTheirLastLevel) {
    for (int32_t i = 0; i < static_cast<int32_t>(PO_KIND::NUM); ++i) {
        int32_t hits = 0;
        // Follows the table from hit to hit until nothing is left, starting from every kind and so
        // also from the middle of a chain.
        for (auto kind = static_cast<PO_KIND>(i); kind != PO_KIND::NONE; kind = PODamageTransTbl(kind)) {
            // Allows six kinds in a chain. The assertion also ends the test if the table ever
            // leads round in a circle, where the loop would not stop.
            ASSERT_LT(hits++, 6) << EnumName(kind).View();
            EXPECT_EQ(POColorTbl(kind), POColorTbl(static_cast<PO_KIND>(i)));
            EXPECT_EQ(PuzzleUtil::GetPOConditionKind(kind), PuzzleUtil::GetPOConditionKind(static_cast<PO_KIND>(i)));
        }
    }
    EXPECT_EQ(PODamageTransTbl(PO_KIND::COLOR_STONE_O_4), PO_KIND::COLOR_STONE_O_3);
    EXPECT_EQ(PODamageTransTbl(PO_KIND::ORE_EXISTENCE_04), PO_KIND::ORE_EXISTENCE_03);
    EXPECT_EQ(PODamageTransTbl(PO_KIND::ORE_ATK_02), PO_KIND::ORE_NONE_01);
}

} // namespace
