#include "BoardTest.h"
#include "CityGames.h"

#include "design/puzzle/PuzzleStageData.h"
#include "puzzle/stage/StageGoals.h"

namespace {

struct StagesTest : BoardTest {};

// One game on each board, on the last stage that has it. How hard they are is told by build/stage_shares.
TEST_F(StagesTest, CanBeWon) {
    constexpr int32_t Endless = 150;
    CityGames city(*this, *this);
    auto boards = Set<int32_t>::Empty();
    for (int32_t stage = city.Count(); stage > 0; --stage)
        if (boards.Add(city.Load(stage).BoardID)) EXPECT_LT(city.Play(stage, Endless), Endless) << "stage " << stage;
}

// Whatever a goal asks for is on the board or comes there. A monster without that would fall to the first blow.
TEST_F(StagesTest, HaveAllThatTheirGoalsAskFor) {
    for (const int32_t number : {2, 3, 4}) {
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
