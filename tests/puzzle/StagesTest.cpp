#include "BoardTest.h"
#include "CityGames.h"

#include "design/puzzle/PuzzleStageData.h"
#include "puzzle/stage/StageFlow.h"
#include "puzzle/stage/StageGoals.h"

namespace {

struct StagesTest : BoardTest {};

// Plays one game on each board of a city, in the last stage that uses it. No game may end without a possible move. To
// measure how hard the stages are, use build/stage_shares.
TEST_F(StagesTest, CanBeWon) {
    constexpr int32_t Endless = 150;
    for (int32_t number = 1; number <= 6; ++number) {
        CityGames city(*this, *this, number);
        auto boards = Set<int32_t>::Empty();
        for (int32_t stage = city.Count(); stage > 0; --stage) {
            if (!boards.Add(city.Load(stage).BoardID)) continue;
            SCOPED_TRACE(testing::Message() << "city " << number << ", stage " << stage);
            EXPECT_LT(city.Play(stage, Endless), Endless);
            EXPECT_FALSE(Game->Flow->mShuffleLose);
        }
    }
}

// The pieces of each goal must be on the board or appear later. A monster without them would be defeated at once.
TEST_F(StagesTest, HaveAllThatTheirGoalsAskFor) {
    for (const int32_t number : {2, 3, 4, 5, 6}) {
        CityGames city(*this, *this, number);
        for (int32_t stage = city.Count(); stage > 0; --stage) {
            city.Load(stage);
            city.Begin(1);
            for (const auto& goal : Game->Goals->Displayed())
                EXPECT_GT(Game->Goals->Left(goal->ConditionKind), 0)
                    << "city " << number << ", stage " << stage << ", " << EnumName(goal->ConditionKind).Str();
        }
    }
}

} // namespace
