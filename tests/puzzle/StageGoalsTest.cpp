#include "puzzle/stage/StageGoals.h"

#include "BoardTest.h"
#include "design/puzzle/PuzzleStageData.h"
#include "puzzle/boosters/RushMode.h"
#include "puzzle/stage/StageScore.h"

namespace {

using namespace Define::Puzzle;
using Goal = PO_CONDITION_KIND;

struct StageGoalsTest : BoardTest {
    void Ask(std::initializer_list<std::pair<Goal, int32_t>> goals) {
        const auto phase = New<PuzzleStageData::ConditionListWrapper>();
        for (const auto& [kind, number] : goals) {
            const auto goal = phase->mClearConditions.Add(New<PuzzleStageData::ClearConditionData>());
            goal->ConditionKind = kind;
            goal->NeedNum = number;
        }
        Stage->mNewClearConditions = {phase};
    }
};

// The bomb breaks both crates, and takes some of the colours with it.
TEST_F(StageGoalsTest, AStageIsWonWhenAllIsReached) {
    const struct {
        const char* What;
        std::initializer_list<std::pair<Goal, int32_t>> Goals;
        bool IsWonAtFirst, IsWonThen;
    } cases[] = {{"nothing is asked for", {}, true, true},
                 {"all crates", {{Goal::WOODBOX, 0}}, false, true},
                 {"as many as there are", {{Goal::WOODBOX, 2}}, false, true},
                 {"more than there are", {{Goal::WOODBOX, 3}}, false, false},
                 {"one of two", {{Goal::WOODBOX, 0}, {Goal::CHAIN, 5}}, false, false}};
    for (const auto& [what, goals, isWonAtFirst, isWonThen] : cases) {
        SCOPED_TRACE(what);
        Ask(goals);
        Draw(".....\n.X*X.\n.....\n\nX = woodbox1");
        Rest();
        EXPECT_EQ(Game->Goals->CheckWin(), isWonAtFirst);
        Tap({3, 2});
        Tap({3, 2});
        Rest();
        EXPECT_EQ(Game->Goals->CheckWin(), isWonThen || isWonAtFirst);
    }
}

TEST_F(StageGoalsTest, AStageIsLostWhenNoMoveIsLeftOrOnItsWay) {
    Draw("..*..\n.....");
    StageScore& score = *Game->Score;
    score.moveNum = 0;
    EXPECT_TRUE(Game->Goals->CheckLose());
    for (int32_t* other : {&score.moveNum, &score.mRecoveryMoveNum, &Game->Rush->RireRireRushMoveCount}) {
        *other = 1;
        EXPECT_FALSE(Game->Goals->CheckLose());
        *other = 0;
    }
}

} // namespace
