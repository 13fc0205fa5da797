/*
 * Finds the master rows that apply to a skill and rank, and adds up what their puzzle skills do on
 * a stage. GetRirePowerSkillTableData picks the row, and SetRirePowerSkillEffectParam resolves its
 * five skill ids and hands each skill found to AddEffect, which adds to the caller's sum.
 * GetConditionParamIfExist starts from the same row lookup, but at the player's current rank. The
 * design tables are fetched anew on each call; without them the lookups return null and nothing is
 * added.
 */
#include "design/puzzle/RirePowerSkills.h"
#include "design/DesignTables.h"
#include "save/UserData.h"
#include "save/puzzle/RirePower.h"

namespace Define::RirePower {

Shared<RankSkillTableData> GetRirePowerSkillTableData(RankSkillID skillID, int32_t releaseRank) {
    const Shared<RirePowerData> design = GetTables().RirePowerMasterData;
    Shared<RankSkillTableData> best;
    if (!design) return best;
    // A skill can have several rows, one for each rank at which it improves. The row with the
    // highest release_rank that isn't above the given rank wins: with rows for ranks 1, 5 and 10,
    // rank 7 gets the row for 5. If two rows have the same rank, the first one stays.
    for (const Shared<RankSkillTableData>& row : design->MasterRankSkillTable->RankSkillTableDataList)
        if (row->skill_define_id == static_cast<int32_t>(skillID) && row->release_rank <= releaseRank &&
            (!best || row->release_rank > best->release_rank))
            best = row;
    return best;
}

Shared<PuzzleSkillTableData> GetPuzzleSkillTableData(int32_t id) {
    const Shared<RirePowerData> design = GetTables().RirePowerMasterData;
    if (!design) return nullptr;
    const auto* row = design->MasterPuzzleSkillTable->PuzzleSkillTableDataList.Find(
        [&](const Shared<PuzzleSkillTableData>& candidate) { return candidate->skill_id == id; });
    return row ? *row : nullptr;
}

namespace {

// The meaning of param1 depends on the skill type. For special pieces and boosters it selects the
// target, and param2 is the amount; for moves and time it is the amount itself. A target without a
// matching line, such as USE_SP with ROCKET, adds nothing.
void AddEffect(const PuzzleSkillTableData& skill, SkillEffectParam& sum) {
    const auto isSpecial = [&](SPType type) { return skill.param1 == static_cast<int32_t>(type); };
    const auto isDuring = [&](AF_BOOSTER_TYPE type) { return skill.param1 == static_cast<int32_t>(type); };
    switch (static_cast<PuzzleSkillType>(skill.skilltype_id)) {
        case PuzzleSkillType::USE_SP:
            if (isSpecial(SPType::BOOMERANG_QUICK)) sum.boomerang += skill.param2;
            if (isSpecial(SPType::BOMB_S)) sum.bombS += skill.param2;
            break;
        case PuzzleSkillType::SET_SP:
            if (isSpecial(SPType::ROCKET)) sum.setRocket += skill.param2;
            if (isSpecial(SPType::BOOMERANG)) sum.setBoomerang += skill.param2;
            break;
        case PuzzleSkillType::ADD_MOVENUM: sum.addMoveNum += skill.param1; break;
        case PuzzleSkillType::POWERUP_AF_BOOSTER:
            if (isDuring(AF_BOOSTER_TYPE::SWAP)) sum.addSwap += skill.param2;
            if (isDuring(AF_BOOSTER_TYPE::CROSS_CRUSH)) sum.addCrushCross += skill.param2;
            if (isDuring(AF_BOOSTER_TYPE::POINT_CRUSH)) sum.addCrushPoint += skill.param2;
            break;
        case PuzzleSkillType::ADD_ZOZOREFUL_TIMER: sum.addRireRireRushTime += static_cast<float>(skill.param1); break;
        case PuzzleSkillType::SET_MATERIAL:
            // Both parameters are amounts here, one for each kind of material.
            sum.setMaterialNormal += skill.param1;
            sum.setMaterialRare += skill.param2;
            break;
        case PuzzleSkillType::POWERUP_BF_BOOSTER:
            if (skill.param1 == static_cast<int32_t>(BF_BOOSTER_TYPE::BOOMERANG_TRIPLE))
                sum.addBoomerang += skill.param2;
            break;
        default: break; // the puzzle handles the other skills
    }
}

} // namespace

void SetRirePowerSkillEffectParam(const Shared<RankSkillTableData>& skillTableData,
                                  SkillEffectParam& skillEffectParam) {
    if (!skillTableData) return;
    const RankSkillTableData& row = *skillTableData;
    // This adds to what is already in the sum, so the effects of several rows can be collected by
    // calling it for each; call Init on the sum before starting again. Ids without a puzzle skill
    // are skipped, and an id that stands in two columns counts twice.
    for (const int32_t id : {row.skill_id1, row.skill_id2, row.skill_id3, row.skill_id4, row.skill_id5})
        if (const Shared<PuzzleSkillTableData> skill = GetPuzzleSkillTableData(id)) AddEffect(*skill, skillEffectParam);
}

int32_t GetConditionParamIfExist(RankSkillID defineId, RankSkillCondition condition) {
    const Shared<RankSkillTableData> row =
        GetRirePowerSkillTableData(defineId, Data::UserData::Instance()->RirePower->CurrentRank());
    if (!row) return -1;
    const ConditionData conditions[] = {
        {row->condition_id1, row->condition_param1}, {row->condition_id2, row->condition_param2},
        {row->condition_id3, row->condition_param3}, {row->condition_id4, row->condition_param4},
        {row->condition_id5, row->condition_param5},
    };
    // The first of the five slots with this condition decides. The caller can't tell a stored
    // parameter of -1 from a missing condition.
    for (const ConditionData& candidate : conditions)
        if (candidate.id == static_cast<int32_t>(condition)) return candidate.param;
    return -1;
}

} // namespace Define::RirePower
