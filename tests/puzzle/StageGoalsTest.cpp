/*
 * Plays small boards with a bomb and crates and checks when a stage counts as won or lost and how
 * its phases follow each other. The goals go into the stage data before the board is drawn; then a
 * tapped bomb crushes the crates, and the goals are asked once everything rests. Boards of two
 * phases show which goals count in which phase and what is covered meanwhile.
 */
#include "puzzle/stage/StageGoals.h"

#include "BoardTest.h"
#include "core/define/PieceKind.h"
#include "design/puzzle/PuzzleStageData.h"
#include "puzzle/board/BoardCells.h"
#include "puzzle/boosters/RushMode.h"
#include "puzzle/pieces/PuzzleObject.h"
#include "puzzle/special/SpecialSelection.h"
#include "puzzle/stage/StageFlow.h"
#include "puzzle/stage/StagePhases.h"
#include "puzzle/stage/StageScore.h"

namespace {

using namespace Define::Puzzle;
using Goal = PO_CONDITION_KIND;

struct StageGoalsTest : BoardTest {
    using Goals = std::initializer_list<std::pair<Goal, int32_t>>;

    // Replaces the goals of all phases and comes before Draw in each test. An empty first list
    // still makes a phase, one without goals, while an empty second list makes none.
    void Ask(Goals goals, Goals then = {}) {
        Stage->mNewClearConditions = {PhaseOf(goals)};
        if (then.size() > 0) Stage->mNewClearConditions.Add(PhaseOf(then));
    }

    static Shared<PuzzleStageData::ConditionListWrapper> PhaseOf(Goals goals) {
        const auto phase = New<PuzzleStageData::ConditionListWrapper>();
        for (const auto& [kind, number] : goals) {
            const auto goal = phase->mClearConditions.Add(New<PuzzleStageData::ClearConditionData>());
            goal->ConditionKind = kind;
            goal->NeedNum = number;
        }
        return phase;
    }
};

// The bomb destroys both crates and some coloured pieces.
TEST_F(StageGoalsTest, AStageIsWonWhenAllIsReached) {
    // A number of 0 asks for all pieces of the kind. The bomb hits both crates, so 0 and 2 are
    // reached and 3 is not.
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
        EXPECT_FALSE(Game->Goals->IsReached(Goal::WOODBOX));
        Tap({3, 2});
        Tap({3, 2});
        Rest();
        EXPECT_EQ(Game->Goals->CheckWin(), isWonThen || isWonAtFirst);
    }
}

// Each phase has a crate, and the second phase requires one as well.
TEST_F(StageGoalsTest, ThePhasesOfABoardFollowEachOther) {
    for (const bool isCommon : {false, true}) {
        SCOPED_TRACE(isCommon ? "common goals" : "goals of their own");
        Stage->mIsCommonConditions = isCommon;
        Ask({{Goal::WOODBOX, 1}}, {{Goal::WOODBOX, 1}});
        Draw(".....\n.X*..\n.....\n\nthen up\n\n.....\n.X*..\n.....\n\nX = woodbox1");
        // Until the board has come to rest, the stage takes no input.
        EXPECT_FALSE(Game->Flow->IsCanInput());
        Rest();
        for (int phase = 0; phase < 2; ++phase) {
            EXPECT_EQ(Game->Cells->mBoardPhaseIndex, phase);
            // Common goals add up over the phases, so the second one needs 1 + 1 = 2 crates; goals
            // of their own stay at 1.
            EXPECT_EQ(Game->Goals->Needed(Goal::WOODBOX), isCommon ? phase + 1 : 1);
            EXPECT_FALSE(Game->Goals->CheckWin());
            // Both phases are drawn with a bomb, so finding just one also shows that the covered
            // phase offers none.
            const PieceList specials = Game->Selection->GetCanUseSPPOs();
            ASSERT_EQ(specials.Count(), 1);
            const Vector2Int bomb = specials[0]->mBoardPos;
            Tap(bomb);
            Tap(bomb);
            Rest();
        }
        EXPECT_TRUE(Game->Goals->CheckWin());
    }
}

// The other phases are hidden while one is played, and become visible on the way to the next one.
TEST_F(StageGoalsTest, OtherPhasesAreCovered) {
    using Type = PuzzleStageData::eBoardType;
    for (const auto& [way, type] :
         {std::pair<Text, Type>{"up", Type::VERTICAL_UP}, {"down", Type::VERTICAL_DOWN}, {"right", Type::HORIZONTAL}}) {
        SCOPED_TRACE(way.Str());
        Stage->mBoardType = type;
        Ask({{Goal::WOODBOX, 1}}, {{Goal::WOODBOX, 1}});
        Draw(".....\n.X*..\n.....\n\nthen " + way + "\n\n.....\n.X*..\n.....\n\nX = woodbox1");
        Rest();
        const StagePhases::Cover covered = Game->Phases->Covered();
        // On the way up only the area above is covered, on the way down only the one below, and on
        // the way to the right all three.
        EXPECT_EQ(covered.Above, way != "down");
        EXPECT_EQ(covered.Below, way != "up");
        EXPECT_EQ(covered.Aside, way == "right");
        if (way != "right") continue;
        // Starts the move by hand, with the crate still in place; twenty frames later the board is
        // on its way and nothing aside may be covered.
        Game->Phases->ChangePhase(1, 1, StageFlow::STATE::NORMAL);
        Game->Flow->ChangeState(StageFlow::STATE::CHANGE_PHASE);
        Game->Flow->IsChangeStateTrg = false;
        Frames(20);
        EXPECT_EQ(Game->Phases->Covered().Aside, 0);
        Rest();
    }
}

TEST_F(StageGoalsTest, AStageIsLostWhenNoMoveIsLeftOrOnItsWay) {
    Draw("..*..\n.....");
    StageScore& score = *Game->Score;
    score.moveNum = 0;
    EXPECT_TRUE(Game->Goals->CheckLose());
    // One move in any of these three places averts the loss by itself; each is taken back, so that
    // the next is tested alone.
    for (int32_t* other : {&score.moveNum, &score.mRecoveryMoveNum, &Game->Rush->RireRireRushMoveCount}) {
        *other = 1;
        EXPECT_FALSE(Game->Goals->CheckLose());
        *other = 0;
    }
}

} // namespace
