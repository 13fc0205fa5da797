#include "BoardTest.h"
#include "CityGames.h"

#include "design/puzzle/PuzzleStageData.h"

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

} // namespace
