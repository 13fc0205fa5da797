/*
 * Plays battles against a monster on a fixed board and checks how chains, time and special pieces
 * change the shares of both sides. The fixture gives the stage a REPEL goal, whose number becomes
 * the monster's health, and Lay draws the board and waits until it rests. Battle reads the state
 * of the fight, while Wait lets game time pass. The fight begins with the first move, so most
 * tests start with the same swap.
 */
#include "BoardTest.h"

#include "core/define/PieceKind.h"
#include "design/puzzle/PuzzleStageData.h"
#include "engine/frame/Time.h"
#include "puzzle/board/BoardCells.h"
#include "puzzle/monsters/PuzzleRepelAdapter.h"
#include "puzzle/pieces/PuzzleObject.h"
#include "puzzle/special/SpecialSelection.h"

using namespace Define::Puzzle;

namespace {

struct RepelBattleTest : BoardTest {
    RepelBattleTest() {
        const auto goal = New<PuzzleStageData::ClearConditionData>();
        goal->ConditionKind = PO_CONDITION_KIND::REPEL;
        goal->NeedNum = 60;
        Stage->mNewClearConditions.Add(New<PuzzleStageData::ConditionListWrapper>())->mClearConditions.Add(goal);
        Stage->Initialize();
        Lay();
    }
    // Holds no match yet, but one swap makes one: moving (3, 2) to the right brings a green piece
    // into column 3, where rows 1 to 4 from the bottom are then green.
    void Lay() {
        Draw(
            "gbgbgb\n"
            "owowow\n"
            "gbgbgb\n"
            "owgwow\n"
            "gbogbg\n"
            "owgwow");
        Rest();
    }
    PuzzleRepelAdapter& Battle() const { return *PuzzleRepelAdapter::Of(*Game); }
    void Wait(float seconds) { Frames(static_cast<int>(seconds / FrameTime)); }
    // Uses a special piece that only exists in this battle.
    void Use(PO_KIND kind) {
        PuzzleObject* piece = At(1, 1);
        // The kind has to be set first, since it decides what the next call does: heal or stun.
        piece->SetKind(kind);
        piece->AddPlayerAttackGauge();
    }
};

TEST_F(RepelBattleTest, AChainHitsTheMonsterAndHoldsItUp) {
    ASSERT_TRUE(PuzzleRepelAdapter::Of(*Game));
    Wait(20);
    EXPECT_EQ(Battle().AllyShare(), 1) << "it begins with the first move";
    ASSERT_TRUE(Swap({3, 2}, {1, 0}));
    Rest();
    EXPECT_GT(Battle().Combo(), 0);
    // The damage is held back while the combo lasts, so the monster still has its full 60.
    EXPECT_EQ(Battle().MonsterHp(), 60);
    // Half a second longer than a chain may pause, so the combo ends and its damage arrives.
    Wait(Battle().Stage().comboChainTime + 0.5f);
    EXPECT_EQ(Battle().Combo(), 0);
    EXPECT_LT(Battle().MonsterHp(), 60);
    Wait(20);
    EXPECT_LT(Battle().AllyShare(), 1);
}

TEST_F(RepelBattleTest, TheLastBlowStopsTheGameForAMoment) {
    Leave();
    Show();
    // Changed before Lay draws the board anew, so that a single blow is enough.
    Stage->GetClearConditions(0)[0]->NeedNum = 1;
    Lay();
    ASSERT_TRUE(Swap({3, 2}, {1, 0}));
    RunUntil([this] { return Battle().MonsterHp() < 1; });
    EXPECT_LT(Time::Scale(), 0.1f);
    RunUntil([] { return Time::Scale() == 1; });
}

TEST_F(RepelBattleTest, IsLostWhenTheAllyFalls) {
    // Without a move the monster would not attack, and the battle could not be lost.
    ASSERT_TRUE(Swap({3, 2}, {1, 0}));
    RunUntil([this] { return Battle().CheckLose(); }, 60 * 60 * 5);
    EXPECT_FALSE(Battle().CheckWin());
}

// The selected piece may be cleared by a chain that is still running.
TEST_F(RepelBattleTest, AChosenPieceThatGoesIsForgotten) {
    ASSERT_TRUE(Tap({1, 1}));
    PuzzleObject* chosen = At(1, 1);
    ASSERT_EQ(Game->Selection->mSelectColorPO, chosen);
    ASSERT_TRUE(chosen->OnCrushRequest({.By = {1, 1, {1, 1}, 1}, .mCrushPos = {1, 1}}));
    // Compares addresses without reading through the pointer, because the piece may be gone by
    // then.
    RunUntil([&] { return !Game->Cells->mPObjList.Contains(chosen) || At(1, 1) != chosen; });
    Rest();
    ASSERT_TRUE(Tap({4, 4}));
    EXPECT_EQ(Game->Selection->mSelectColorPO, At(4, 4));
}

TEST_F(RepelBattleTest, SpecialPiecesHealAndStun) {
    ASSERT_TRUE(Swap({3, 2}, {1, 0}));
    // Healing can't show on a full share, so this waits for the first wound.
    RunUntil([this] { return Battle().AllyShare() < 1; }, 60 * 60);
    const float before = Battle().AllyShare();
    Use(PO_KIND::RECOVERY);
    Wait(1.1f);
    EXPECT_GT(Battle().AllyShare(), before);
    const float healed = Battle().AllyShare();
    Use(PO_KIND::RAGE_TONIC);
    EXPECT_EQ(Battle().TonicShare(), 1);
    const float due = Battle().AttackShare();
    // One second before the tonic wears off, the monster's attack must be exactly as far as it
    // was, and the ally unhurt.
    Wait(Battle().Stage().rageTonicTime - 1);
    EXPECT_EQ(Battle().AttackShare(), due);
    EXPECT_EQ(Battle().AllyShare(), healed);
}

} // namespace
