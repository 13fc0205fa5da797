/*
 * Checks the skills that come with the player's rank: when they act, what they do to moves,
 * pieces, boosters and monsters, and how chance and the kind of stage limit them. The fixture puts
 * a design table of its own in place and draws a resting board; Give then adds the rows that a
 * test needs. Where a skill is to act on the board, the test requests it, runs until the request
 * is gone, lets the board rest and only then looks at the outcome.
 */
#include "puzzle/boosters/CatPowerSkills.h"

#include "BoardTest.h"
#include "core/define/OtherFlag.h"
#include "core/define/PieceKind.h"
#include "design/DesignTables.h"
#include "design/puzzle/PuzzleStageData.h"
#include "puzzle/board/BoardCells.h"
#include "puzzle/boosters/Boosters.h"
#include "puzzle/monsters/PuzzleMonsterQuestAdapter.h"
#include "puzzle/pieces/PuzzleObject.h"
#include "puzzle/stage/StageFlow.h"
#include "puzzle/stage/StageScore.h"
#include "puzzle/stage/StageTurns.h"
#include "save/UserData.h"
#include "save/player/Player.h"
#include "save/puzzle/RirePower.h"
#include "session/StageContext.h"

namespace {

using namespace Define::RirePower;
using Define::Stage::StageType;
using Condition = RankSkillCondition;
using Data::UserData;

struct CatPowerTest : BoardTest {
    Shared<RirePowerData> Design = New<RirePowerData>();

    // The table and the unlocking flag are in place before the board is drawn. The drawing
    // contains no match, so it rests as it is, and the bomb at the top left is its only special
    // piece.
    CatPowerTest() {
        UserData::Instance()->Load(true);
        GetTables().RirePowerMasterData = Design;
        for (int rank = 1; rank <= 5; ++rank) // the player's ranks
            Design->MasterRankTable->RankTableDataDict.Put(rank, New<RirePowerData::RankTable::RankTableData>());
        UserData::Instance()->mPlayer->OtherFlag.On(Define::OtherFlag::Id::OpenRirePower);
        GetStageContext().mStageType = StageType::Normal;
        Draw(
            "*gbop\n"
            "opwgb\n"
            "gbopw\n"
            "pwgbo\n"
            "bopwg");
        Rest();
    }
    // Defines a skill with a single effect.
    void Give(RankSkillID slot, std::initializer_list<ConditionData> conditions, PuzzleSkillType type, int32_t param1,
              int32_t param2 = 0, int32_t rank = 1) {
        // One number serves as the row's master_id and skill_id1 and as the effect's skill_id; the
        // last two tie the row to its effect. Counting up keeps several skills of one test apart.
        const auto row = New<RankSkillTableData>();
        const auto effect = New<PuzzleSkillTableData>();
        row->master_id = effect->skill_id = row->skill_id1 = ++m_Last;
        row->skill_define_id = static_cast<int32_t>(slot);
        row->release_rank = rank;
        // A row has two slots for conditions, so at most two may be passed; a third would reach
        // past this array. Slots that aren't filled keep what the new row holds.
        int32_t* slots[][2] = {{&row->condition_id1, &row->condition_param1},
                               {&row->condition_id2, &row->condition_param2}};
        for (size_t i = 0; i < conditions.size(); ++i) {
            *slots[i][0] = conditions.begin()[i].id;
            *slots[i][1] = conditions.begin()[i].param;
        }
        effect->skilltype_id = static_cast<int32_t>(type);
        effect->param1 = param1;
        effect->param2 = param2;
        Design->MasterRankSkillTable->RankSkillTableDataList.Add(row);
        Design->MasterPuzzleSkillTable->PuzzleSkillTableDataList.Add(effect);
    }
    int32_t Specials() const {
        int32_t number = 0;
        for (const PuzzleObject* piece : Game->Cells->mPObjList) number += piece->IsSPKind;
        return number;
    }
    static ConditionData Is(Condition condition, int32_t param) { return {static_cast<int32_t>(condition), param}; }

private:
    int32_t m_Last = 0;
};

TEST_F(CatPowerTest, SkillsActOneAfterAnotherOnceTheBoardRests) {
    constexpr auto Ordinary = static_cast<int32_t>(QUEST_TYPE::NORMAL);
    // The drawn stage is an ordinary quest, so this condition holds without any chance involved.
    constexpr auto Sure = Condition::QUEST_TYPE;
    Give(RankSkillID::RankSkillID_000, {Is(Sure, Ordinary)}, PuzzleSkillType::ADD_MOVENUM, 4);
    Give(RankSkillID::RankSkillID_003, {Is(Sure, Ordinary), Is(Sure, Ordinary)}, PuzzleSkillType::SET_SP,
         static_cast<int32_t>(SPType::ROCKET), 3);
    // If this skill acted as well, the moves would rise by 104 instead of 4.
    Give(RankSkillID::RankSkillID_004, {Is(Sure, Ordinary), Is(Sure, Ordinary)}, PuzzleSkillType::ADD_MOVENUM, 100);
    const int32_t moves = Game->Score->moveNum;
    Game->Skills->RequestRirePowerPuzzleStart();
    // Without this check, a refused request would end the wait below at once, and the cause would
    // be harder to see in the numbers that follow.
    ASSERT_TRUE(Game->Skills->IsRequestRirePowerSkill());
    RunUntil([this] { return !Game->Skills->IsRequestRirePowerSkill(); });
    Rest();
    EXPECT_EQ(Game->Score->moveNum, moves + 4); // the other skill is for hard stages
    EXPECT_EQ(Specials(), 4);                   // including the bomb
    EXPECT_TRUE(Game->Flow->IsCanInput());
}

TEST_F(CatPowerTest, SmallBombsAndBoomerangsHitWhatTheyAreThrownAt) {
    Give(RankSkillID::RankSkillID_000, {Is(Condition::SHUFFLE, 0)}, PuzzleSkillType::USE_SP,
         static_cast<int32_t>(SPType::BOMB_S), 3);
    Give(RankSkillID::RankSkillID_010, {}, PuzzleSkillType::USE_SP, static_cast<int32_t>(SPType::BOOMERANG_QUICK), 2);
    for (const RankSkillID skill : {RankSkillID::RankSkillID_000, RankSkillID::RankSkillID_010}) {
        SCOPED_TRACE(EnumName(skill).Str());
        const PieceList before = Game->Cells->mPObjList;
        // The ids are noted before the skill acts, so that the comparison afterwards needn't touch
        // pieces that are gone by then. The second skill meets the board that the first one left
        // behind, so the ids are taken anew for each.
        List<int32_t> ids = List<int32_t>::Empty();
        for (const PuzzleObject* piece : before) ids.Add(piece->mID);
        ASSERT_TRUE(Game->Skills->RequestRirePowerSkill(skill, true));
        RunUntil([this] { return !Game->Skills->IsRequestRirePowerSkill(); });
        Rest();
        int32_t left = 0;
        for (const PuzzleObject* piece : Game->Cells->mPObjList) left += ids.Contains(piece->mID);
        // Only pieces from before the skill are counted, so those that fall in later don't hide
        // the hits. At least two must be gone: of 25 pieces, 23 may be left.
        EXPECT_LE(left, ids.Count() - 2);
        EXPECT_EQ(Faults(), "");
    }
}

TEST_F(CatPowerTest, ChanceDecidesOnlyAfterTheFirstTime) {
    Give(RankSkillID::RankSkillID_019, {Is(Condition::PROBABILITY, 0)}, PuzzleSkillType::ADD_MOVENUM, 1);
    Give(RankSkillID::RankSkillID_020, {Is(Condition::PROBABILITY, 100)}, PuzzleSkillType::ADD_MOVENUM, 1);
    // The call yields data if the skill is to act, and nothing otherwise. It is more than a query:
    // with a chance of 0, the first call for a skill succeeds and the second doesn't, so the order
    // and number of calls matter.
    const auto acts = [this](RankSkillID skill) {
        return static_cast<bool>(Game->Skills->GetActivateRirePowerSkillData(skill, true));
    };
    EXPECT_TRUE(acts(RankSkillID::RankSkillID_019));
    EXPECT_FALSE(acts(RankSkillID::RankSkillID_019));
    // The first call would succeed with any chance, so only the other nineteen show that 100 means
    // certainty.
    for (int i = 0; i < 20; ++i) EXPECT_TRUE(acts(RankSkillID::RankSkillID_020));
}

TEST_F(CatPowerTest, BoostersAreAsStrongAsTheRankMakesThem) {
    using Define::Item::BoosterId;
    // The three rows share a slot and a booster but differ in rank. The level of 3 expected below
    // is more than the 1 of a booster without a skill, and the 9 of the last row has no part in
    // it.
    Give(RankSkillID::RankSkillID_012, {}, PuzzleSkillType::POWERUP_AF_BOOSTER,
         static_cast<int32_t>(AF_BOOSTER_TYPE::POINT_CRUSH), 1);
    Give(RankSkillID::RankSkillID_012, {}, PuzzleSkillType::POWERUP_AF_BOOSTER,
         static_cast<int32_t>(AF_BOOSTER_TYPE::POINT_CRUSH), 2, 4);
    Give(RankSkillID::RankSkillID_012, {}, PuzzleSkillType::POWERUP_AF_BOOSTER,
         static_cast<int32_t>(AF_BOOSTER_TYPE::POINT_CRUSH), 9, 6); // the player hasn't reached this rank
    EXPECT_EQ(Game->InStageBoosters->GetRirePowerSkillBoosterLv(BoosterId::BoosterPointCrush, false), 3);
    EXPECT_EQ(Game->InStageBoosters->GetRirePowerSkillBoosterLv(BoosterId::BoosterSwap, false), 1);
    // The stage now belongs to the beginners' event, where the same rows no longer strengthen the
    // booster, so its level is 1 again.
    GetStageContext().mStageType = StageType::Event;
    GetStageContext().mEventType = Define::Stage::EventType::BeginnerEvent;
    EXPECT_EQ(Game->InStageBoosters->GetRirePowerSkillBoosterLv(BoosterId::BoosterPointCrush, false), 1);
}

// The cats can knock a monster down instead of hitting it once, and the turn continues.
TEST_F(CatPowerTest, ACatKnocksAMonsterDown) {
    Give(RankSkillID::RankSkillID_019, {{static_cast<int32_t>(Condition::PROBABILITY), 100}},
         PuzzleSkillType::MONSTER_ATTACK, 1);
    // The constructor has already drawn a board for an ordinary quest. It is left first, and the
    // new one is drawn only after the stage has become a battle with its second goal.
    Leave();
    Stage->mQuestKind = PuzzleStageData::eQuestKind::MONSTER_BATTLE;
    const auto goal = New<PuzzleStageData::ClearConditionData>(); // a second goal, since the first one can't be reached
    goal->ConditionKind = Define::Puzzle::PO_CONDITION_KIND::COLOR_W;
    goal->NeedNum = 5;
    Stage->mNewClearConditions[0]->mClearConditions.Add(goal);
    Draw(
        "wgbop\n"
        "opwgb\n"
        "gbopw\n"
        "pwgbo\n"
        "bopwg");
    Rest();
    const PuzzleMonsterQuestAdapter& quest = *PuzzleMonsterQuestAdapter::Of(*Game);
    // The count is far above the 5 that the added goal needs, so it is reached without playing. As
    // no move starts the check of the turn either, the next line requests it.
    Game->Score->mConditionCrushNums[static_cast<size_t>(Define::Puzzle::PO_CONDITION_KIND::COLOR_W)] = 1000;
    Game->Turns->mTurnProcessCheckRequest = true;
    Rest();
    // With one of the two goals reached, half of the hit points are left. A float holds 0.5
    // exactly, so a plain comparison will do.
    EXPECT_EQ(quest.HitPoints(), 0.5f);
    EXPECT_FALSE(Game->Turns->IsRunning());
    EXPECT_TRUE(UserData::Instance()->RirePower->PuzzleSkillActiveFlag.IsOn(1));
}

} // namespace
