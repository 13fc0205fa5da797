/*
 * Describes the five tables of ranks and skills and provides the lookups in them. Initialize of
 * the whole builds the dictionaries of the rank, skill and reward tables, and must run before
 * these are searched. The coefficients are searched in their list directly and need no
 * preparation. Rank lookups fall back to an existing rank instead of failing, so callers get null
 * only if no rank is available.
 */
#include "design/puzzle/RirePowerData.h"

#include "core/define/Common.h"
#include "core/master/RowLookUp.h"

DESCRIBE(RirePowerData::RankTable::RankTableData, FIELD(rank), FIELD(exp), FIELD(icon_name), FIELD(release_version));
DESCRIBE(RirePowerData::RankTable, FIELD(version), FIELD(RankTableDataList));

DESCRIBE(RirePowerData::CalcTable::CalcTableData, FIELD(master_id), FIELD(add_coefficient));
DESCRIBE(RirePowerData::CalcTable, FIELD(version), FIELD(CalcTableDataList));

DESCRIBE(RirePowerData::RankSkillTable::RankSkillTableData, FIELD(master_id), FIELD(skill_name_key),
         FIELD(skill_detail_key), FIELD(skill_thumb_name), FIELD(skill_icon_name), FIELD(skill_define_id),
         FIELD(skill_system_id), FIELD(release_rank), FIELD(condition_id1), FIELD(condition_param1),
         FIELD(condition_id2), FIELD(condition_param2), FIELD(condition_id3), FIELD(condition_param3),
         FIELD(condition_id4), FIELD(condition_param4), FIELD(condition_id5), FIELD(condition_param5), FIELD(skill_id1),
         FIELD(skill_id2), FIELD(skill_id3), FIELD(skill_id4), FIELD(skill_id5));
DESCRIBE(RirePowerData::RankSkillTable, FIELD(version), FIELD(RankSkillTableDataList));

DESCRIBE(RirePowerData::PuzzleSkillTable::PuzzleSkillTableData, FIELD(skill_id), FIELD(skilltype_id), FIELD(param1),
         FIELD(param2), FIELD(param3), FIELD(param4), FIELD(param5));
DESCRIBE(RirePowerData::PuzzleSkillTable, FIELD(version), FIELD(PuzzleSkillTableDataList));

DESCRIBE(RirePowerData::RewardSkillTable::RewardSkillTableData, FIELD(reward_id), FIELD(item_id1), FIELD(item_num1),
         FIELD(item_id2), FIELD(item_num2), FIELD(item_id3), FIELD(item_num3), FIELD(item_id4), FIELD(item_num4),
         FIELD(item_id5), FIELD(item_num5));
DESCRIBE(RirePowerData::RewardSkillTable, FIELD(version), FIELD(RewardSkillTableDataList));

DESCRIBE(RirePowerData, FIELD_AS(MasterRankTable, "RankTable"), FIELD_AS(MasterCalcTable, "CalcTable"),
         FIELD_AS(MasterRankSkillTable, "RankSkillTable"), FIELD_AS(MasterPuzzleSkillTable, "PuzzleSkillTable"),
         FIELD_AS(MasterRewardSkillTable, "RewardSkillTable"));

using namespace Data::Master;

void RirePowerData::Initialize() {
    MasterRankTable->Initialize();
    MasterRewardSkillTable->Initialize();
    MasterRankSkillTable->Initialize();
}

void RirePowerData::RankTable::Initialize() {
    List<Shared<RankTableData>> released = RankTableDataList;
    // A rank whose release_version equals the current version stays; only later ones are dropped.
    // Both rank lookups use the dictionary made from the rest, so they can't return an unreleased
    // rank.
    released.RemoveIf([](const Shared<RankTableData>& row) { return row->release_version > Define::Common::Ver; });
    RankTableDataDict = IndexBy(&RankTableData::rank, released);
}

Shared<RirePowerData::RankTable::RankTableData> RirePowerData::RankTable::GetDataFromDict(int32_t rank) const {
    if (const auto* row = RankTableDataDict.Find(rank)) return *row;
    Shared<RankTableData> highest;
    // The highest rank is searched by comparing, so the order of the dictionary doesn't matter
    // here. With ranks 1 to 3, a request for 7 gives 3, and so does a request for 0.
    for (const auto& [each, row] : RankTableDataDict)
        if (!highest || each > highest->rank) highest = row;
    return highest;
}

Shared<RirePowerData::RankTable::RankTableData> RirePowerData::RankTable::GetDataFromDictWithExp(int32_t exp) const {
    Shared<RankTableData> reached;
    for (const auto& [rank, row] : RankTableDataDict) {
        // The loop stops at the first rank that is too expensive, so the rows must come in
        // ascending order of exp. With ranks at 0, 100 and 300 points, 150 gives the second, and
        // exactly 300 gives the third. The test of reached lets the first row through unchecked,
        // which makes it the result for too few points.
        if (reached && row->exp > exp) break;
        reached = row;
    }
    return reached;
}

int32_t RirePowerData::CalcTable::GetAddCoefficient(int32_t id) const {
    const Shared<CalcTableData> row = FindBy(&CalcTableData::master_id, CalcTableDataList, id);
    // An achievement without a row adds no points.
    return row ? row->add_coefficient : 0;
}

using SkillData = RirePowerData::RankSkillTable::RankSkillTableData;

void RirePowerData::RankSkillTable::Initialize() {
    // The key is master_id, so each level of a skill is found under the id of its own row.
    RankSkillTableDataDict = IndexBy(&RankSkillTableData::master_id, RankSkillTableDataList);
}

List<Shared<SkillData>> RirePowerData::RankSkillTable::GetDataListFromDictWithReleaseRank(int32_t min_rank,
                                                                                          int32_t max_rank) const {
    List<Shared<SkillData>> skills = RankSkillTableDataDict.Values();
    skills.RemoveIf([=](const Shared<SkillData>& skill) {
        // Both limits are included, so equal limits select a single rank. If min_rank is above
        // max_rank, the result is empty.
        return skill->release_rank < min_rank || skill->release_rank > max_rank;
    });
    skills.Sort([](const Shared<SkillData>& a, const Shared<SkillData>& b) {
        // The pair compares master_id only if the ranks are equal, which gives a fixed order
        // within a rank: rank 5 with id 12, rank 5 with id 20, then rank 6 with id 3.
        return std::pair(a->release_rank, a->master_id) < std::pair(b->release_rank, b->master_id);
    });
    return skills;
}

Shared<SkillData> RirePowerData::RankSkillTable::GetDataFromDictWithReleaseRank(int32_t rank) const {
    // Gives a single skill even if several are unlocked at this rank;
    // GetDataListFromDictWithReleaseRank with the rank as both limits gives them all.
    return FindBy(&SkillData::release_rank, RankSkillTableDataDict.Values(), rank);
}

void RirePowerData::RewardSkillTable::Initialize() {
    // GetDataFromDictWithRewardID reads only this dictionary, so changes to the list need another
    // call.
    RewardSkillTableDataDict = IndexBy(&RewardSkillTableData::reward_id, RewardSkillTableDataList);
}
