/*
 * Plays fights against a monster move by move and watches its countdown, hit points, visibility
 * and attack. Fight writes the quest into the stage, draws the board and waits for it to rest;
 * then the player makes moves, and tests read the state from the quest's adapter or count the
 * flames on the board. Settings that the fight reads at its start, such as the monster's kind, its
 * design data and the display, must be in place before Fight is called.
 */
#include "BoardTest.h"
#include "CarefulPlayer.h"
#include "characters/Monster.h"
#include "core/define/PieceKind.h"
#include "core/define/TutorialFlag.h"
#include "design/DesignTables.h"
#include "design/puzzle/MonsterDatas.h"
#include "design/puzzle/PuzzleStageData.h"
#include "engine/anim/Animator.h"
#include "engine/objects/RectTransform.h"
#include "engine/objects/Scene.h"
#include "guide/tutorials/FunctionReleaseManager.h"
#include "puzzle/board/BoardCells.h"
#include "puzzle/hud/PuzzleConditionIcon.h"
#include "puzzle/monsters/MonsterAttacks.h"
#include "puzzle/monsters/PuzzleMonsterQuestAdapter.h"
#include "puzzle/pieces/PuzzleObject.h"
#include "puzzle/stage/StageEnd.h"
#include "puzzle/stage/StageFlow.h"
#include "puzzle/stage/StageGoals.h"
#include "puzzle/stage/StageScore.h"
#include "save/UserData.h"
#include "save/player/Player.h"

namespace {

using Define::Puzzle::PO_CONDITION_KIND;
using Define::Puzzle::PO_KIND;
using Define::Puzzle::RESULT;
using STATE = StageFlow::STATE;

// Tests fights against a monster, on a board whose first two moves always match.
struct MonsterQuestTest : BoardTest {
    CarefulPlayer Player{*this};
    RESULT Result = RESULT::NONE;

    // Starts a fight with one phase of goals. The monster first attacks after firstTurns moves and
    // then every 3 moves, and each attack makes 2 flames, as the ranges have equal limits.
    void Fight(std::initializer_list<std::pair<PO_CONDITION_KIND, int32_t>> goals, int32_t firstTurns = 2) {
        Stage->mQuestKind = PuzzleStageData::eQuestKind::MONSTER_BATTLE;
        Stage->mMonsterAttackKind = PO_KIND::FRAME_BREATH;
        Stage->mMonsterAttackPowerRange = {2, 2};
        Stage->mMonsterAttackTurnRange = {3, 3};
        Stage->mMonsterAttackInitialTurn = firstTurns;
        const auto wanted = New<PuzzleStageData::ConditionListWrapper>();
        // Each pair is the kind of a goal and the number of pieces it needs.
        for (const auto& [kind, number] : goals) {
            const auto goal = New<PuzzleStageData::ClearConditionData>();
            goal->ConditionKind = kind;
            goal->NeedNum = number;
            wanted->mClearConditions.Add(goal);
        }
        Stage->mNewClearConditions.Add(wanted);
        Draw(
            "gwbogp\n"
            "ogwgpw\n"
            "wgbwob\n"
            "gwwbop\n"
            "wbgogo\n");
        Rest();
        // Registered after the board has been drawn and rests, so it listens to the end of this
        // fight.
        Game->End->Watch({Process, [this](RESULT result) { Result = result; }});
    }
    // Looks the adapter up on each call, and expects that the game has one.
    PuzzleMonsterQuestAdapter& Quest() { return *PuzzleMonsterQuestAdapter::Of(*Game); }
    int32_t Flames() const {
        int32_t flames = 0;
        // Each comparison adds 0 or 1. The whole list is searched, so the place of a flame doesn't
        // matter.
        for (const PuzzleObject* piece : Game->Cells->mPObjList) flames += piece->GetKind() == PO_KIND::FRAME_BREATH;
        return flames;
    }
};

// The countdown reads 2 and then 1 before the moves. The second move uses it up, which brings two
// flames and starts the next countdown at 3.
TEST_F(MonsterQuestTest, StrikesTheBoardWhenItsMovesAreOver) {
    Fight({{PO_CONDITION_KIND::COLOR_GRAY, 5}});
    for (const int32_t left : {2, 1}) {
        EXPECT_EQ(Quest().Count.MovesLeft(), left);
        EXPECT_EQ(Flames(), 0);
        EXPECT_TRUE(Player.Move());
    }
    EXPECT_EQ(Quest().Count.MovesLeft(), 3);
    EXPECT_EQ(Flames(), 2);
}

TEST_F(MonsterQuestTest, LosesAHitPointForEachGoal) {
    // With 9 turns until the first attack, the monster doesn't interfere while white pieces are
    // collected.
    Fight({{PO_CONDITION_KIND::COLOR_W, 3}, {PO_CONDITION_KIND::COLOR_GRAY, 5}}, 9);
    EXPECT_EQ(Quest().HitPoints(), 1);
    while (Game->Goals->IsOpen(PO_CONDITION_KIND::COLOR_W)) ASSERT_TRUE(Player.Move());
    // One of two goals is met, so half is left. The numbers of pieces, 3 and 5, don't weigh the
    // goals.
    EXPECT_EQ(Quest().HitPoints(), 0.5f);
    EXPECT_TRUE(Quest().IsAlive());
}

TEST_F(MonsterQuestTest, LiesOnTheGroundForTwoMoves) {
    // With a countdown of 1, the very first move would bring the attack if the monster were
    // standing.
    Fight({{PO_CONDITION_KIND::COLOR_GRAY, 5}}, 1);
    Quest().KnockDown();
    // The countdown stays at 3 for the two moves on the ground and then runs down as usual, so the
    // attack comes with the fifth move.
    for (const int32_t left : {3, 3, 2, 1}) {
        EXPECT_TRUE(Player.Move());
        EXPECT_EQ(Quest().Count.MovesLeft(), left);
        EXPECT_EQ(Flames(), 0);
    }
    EXPECT_TRUE(Player.Move());
    EXPECT_EQ(Flames(), 2);
}

// Skills of the cats delay the monster by a turn. It must not attack while it is lying down.
TEST_F(MonsterQuestTest, GetsUpWithTheMoveAfterASkill) {
    const auto monster = New<MonsterDatas::MonsterData>();
    monster->template_3d = "PuzzleMonster0002";
    GetTables().MonsterData = New<MonsterDatas>();
    // The number given to the stage is also the key of the new row, so that the fight finds the
    // monster's template.
    GetTables().MonsterData->datas.Put(Stage->mMonsterKind = 1, monster);
    // Comes before Fight, because the test needs the monster as an object in the scene, with its
    // animation.
    Show();
    Fight({{PO_CONDITION_KIND::COLOR_GRAY, 5}, {PO_CONDITION_KIND::COLOR_W, 9}}, 9);
    // Searches the scene on each call and gives false as long as there is no monster, so RunUntil
    // can wait for it to appear.
    const auto isLying = [] {
        const List<Ref<Monster>> monsters = Scenes::FindAll<Monster>();
        return !monsters.IsEmpty() && monsters[0]->GetComponent<Animator>()->CurrentState().Is("mo_0002_btl_2201");
    };
    // Fulfils the white goal of 9 without any moves. UpdateMonsterHitPoint then has to be called
    // by hand, so that the monster notices.
    Game->Score->mConditionCrushNums[static_cast<int32_t>(PO_CONDITION_KIND::COLOR_W)] = 9;
    Quest().UpdateMonsterHitPoint();
    Quest().KnockDownAttack({});
    // The fall takes time, and a move made too early would prove nothing about getting up.
    RunUntil(isLying);
    EXPECT_TRUE(Player.Move());
    EXPECT_FALSE(isLying());
}

// Once the player has found the monster, it stays visible until its next attack.
TEST_F(MonsterQuestTest, HidesFromMoveToMove) {
    Stage->mMonsterKind = 30;
    Fight({{PO_CONDITION_KIND::COLOR_GRAY, 5}}, 6);
    // Makes some moves and checks the visibility after the last one. A failed ASSERT leaves just
    // this lambda, not the test.
    const auto move = [&](int moves, bool isHidden) {
        for (int i = 0; i < moves; ++i) ASSERT_TRUE(Player.Move());
        EXPECT_EQ(Quest().IsFaded(), isHidden);
    };
    move(2, true);
    // Being knocked down reveals the monster. It must stay visible for the next six moves, in
    // which its attack falls, and hide again after that.
    Quest().KnockDown();
    move(5, false);
    move(1, false);
    EXPECT_GT(Flames(), 0);
    move(2, true);
}

// The player may have paid for the attack.
TEST_F(MonsterQuestTest, KeepsAChargedAttackForTheNextPhase) {
    using Lesson = Define::TutorialFlag::Id;
    using Feature = FunctionReleaseManager::eFunction;
    // Both lessons count as done and the feature is released before the fight begins, so that the
    // player's attack is available in it.
    for (const Lesson lesson : {Lesson::PUZZLE_ATTACK_TO_MONSTER1, Lesson::PUZZLE_ATTACK_TO_MONSTER2})
        Data::UserData::Instance()->mPlayer->TutorialFlag.On(lesson);
    FunctionReleaseManager::Instance()->Init();
    FunctionReleaseManager::Instance()->ReleaseFunctionWithoutPerformance(Feature::AttackToMonster);
    Fight({{PO_CONDITION_KIND::COLOR_GRAY, 5}});
    // Kept as a reference over the change of phase, since the charge must survive in this same
    // object.
    PlayerAttack& attack = Quest().Attack;
    EXPECT_FALSE(attack.IsFull());
    while (!attack.IsFull()) attack.AddPlayerAttackGaugeNow(true);
    // Sets up the board of a phase again, which must leave the full gauge alone.
    Quest().SetQuestBoard();
    EXPECT_TRUE(attack.IsFull());
    EXPECT_TRUE(attack.CanAttack());
}

// The next stage may have no monster, so its displays must be reset.
TEST_F(MonsterQuestTest, LeavesNothingBehind) {
    Show();
    // Goals of 99 pieces can't be met by accident, so the three marks remain.
    Fight({{PO_CONDITION_KIND::COLOR_GRAY, 5}, {PO_CONDITION_KIND::COLOR_W, 99}, {PO_CONDITION_KIND::COLOR_B, 99}});
    Frames(2);
    // Looks up the icons anew on each call, since another stage may show others.
    const auto hurting = [] { // counts the goals that are marked as hurting the monster
        int32_t notes = 0;
        for (const auto& note : Scenes::FindAll<PuzzleConditionIcon>())
            notes += note->GetTransform()->Find("Paper/AttackIcon")->GetSceneObject()->IsActive();
        return notes;
    };
    EXPECT_EQ(hurting(), 3);
    // Held beyond the next Draw, to see that the same display moves back to its origin.
    const Ref<RectTransform> rush = FindObject("RushMoved")->GetTransform()->AsRect();
    EXPECT_NE(rush->AnchoredPosition(), Vector2());
    // A stage without a quest kind and without goals takes the place of the fight on the same
    // scene.
    Stage->mQuestKind = {};
    Stage->mNewClearConditions.Clear();
    Draw(
        "gwbogp\n"
        "ogwgpw\n"
        "wgbwob\n");
    Frames(2);
    EXPECT_FALSE(Game->PuzzleAdapter->IsMonsterQuest());
    EXPECT_FALSE(FindObject("Battle")->IsActiveInHierarchy());
    EXPECT_EQ(rush->AnchoredPosition(), Vector2());
    EXPECT_EQ(hurting(), 0);
}

} // namespace
