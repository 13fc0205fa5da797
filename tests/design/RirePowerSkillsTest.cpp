/*
 * Checks how a player's rank selects the grade of a skill, and how the effects and conditions of
 * that grade are read. The functions under test look for their rows in the global tables, so the
 * fixture puts its own design there and the tests add rows to it afterwards through the shared
 * pointer.
 */
#include "design/puzzle/RirePowerSkills.h"

#include "design/DesignTables.h"
#include "engine/testing/GameTest.h"

using namespace Define;

namespace {

class RirePowerTest : public GameTest {
protected:
    // m_Design is declared further down but is already made here, since members are initialized
    // before the constructor's body runs.
    RirePowerTest() { GetTables().RirePowerMasterData = m_Design; }

    Shared<RirePower::RankSkillTableData> AddGrade(int32_t rank) {
        auto row = New<RirePower::RankSkillTableData>();
        // Each grade belongs to the same skill, the one that the tests ask for as RankSkillID_004.
        row->skill_define_id = 4;
        row->release_rank = rank;
        m_Design->MasterRankSkillTable->RankSkillTableDataList.Add(row);
        return row;
    }
    void AddSkill(int32_t id, RirePower::PuzzleSkillType type, int32_t param1, int32_t param2) {
        auto row = New<RirePower::PuzzleSkillTableData>();
        row->skill_id = id;
        row->skilltype_id = static_cast<int32_t>(type);
        row->param1 = param1;
        row->param2 = param2;
        m_Design->MasterPuzzleSkillTable->PuzzleSkillTableDataList.Add(row);
    }

    Shared<RirePowerData> m_Design = New<RirePowerData>();
};

TEST_F(RirePowerTest, TheHighestGradeThatTheRankReleasesHolds) {
    // Not in order of rank, so the search can't just stop at the first or the last row that fits.
    for (const int32_t rank : {5, 1, 10}) AddGrade(rank);
    const auto gradeAt = [](int32_t rank) {
        const auto row = RirePower::GetRirePowerSkillTableData(RirePower::RankSkillID::RankSkillID_004, rank);
        return row ? row->release_rank : -1;
    };
    // Rank 7 lies between two grades and keeps the lower one, 5. Rank 0 is below them all and
    // finds no row.
    for (const auto& [rank, grade] : {std::pair(0, -1), {5, 5}, {7, 5}, {12, 10}}) EXPECT_EQ(gradeAt(rank), grade);
    // Without a design the search returns null, just as when no grade fits.
    GetTables().RirePowerMasterData = nullptr;
    EXPECT_EQ(gradeAt(12), -1);
}

TEST_F(RirePowerTest, SumsTheEffectsOfASkill) {
    using enum RirePower::PuzzleSkillType;
    AddSkill(1, ADD_MOVENUM, 3, 0);
    AddSkill(2, USE_SP, 1, 9); // a kind of piece that skills can't add
    AddSkill(3, SET_MATERIAL, 2, 5);
    const auto row = AddGrade(1);
    // Skill 1 is entered twice and counts twice, 3 + 3 = 6 moves. Skill 77 has no row and is
    // passed over, without stopping skill 3 after it.
    row->skill_id1 = row->skill_id3 = 1;
    row->skill_id2 = 2;
    row->skill_id4 = 77;
    row->skill_id5 = 3;
    RirePower::SkillEffectParam sum;
    RirePower::SetRirePowerSkillEffectParam(row, sum);
    EXPECT_EQ(sum.addMoveNum, 6);
    EXPECT_EQ(sum.boomerang + sum.bombS + sum.setBoomerang, 0);
    EXPECT_EQ(sum.setMaterialNormal, 2);
    EXPECT_EQ(sum.setMaterialRare, 5);
}

TEST_F(RirePowerTest, TellsTheFirstParameterOfACondition) {
    using enum RirePower::RankSkillCondition;
    for (int rank = 1; rank <= 3; ++rank) // a new player has all of these ranks
        m_Design->MasterRankTable->RankTableDataDict.Put(rank, New<RirePowerData::RankTable::RankTableData>());
    const auto row = AddGrade(3);
    // The same condition is in two places with different parameters. The lower place wins with 30,
    // and a condition that isn't in the row gives -1.
    row->condition_id2 = row->condition_id4 = static_cast<int32_t>(PROBABILITY);
    row->condition_param2 = 30;
    row->condition_param4 = 40;
    EXPECT_EQ(RirePower::GetConditionParamIfExist(RirePower::RankSkillID::RankSkillID_004, PROBABILITY), 30);
    EXPECT_EQ(RirePower::GetConditionParamIfExist(RirePower::RankSkillID::RankSkillID_004, SHUFFLE), -1);
}

} // namespace
