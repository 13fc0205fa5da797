/*
 * Looks up how many jewels a quest gives, by difficulty and type of stage. Both public methods go
 * through Find, which selects the row by difficulty and the pair of columns by type, so base and
 * maximum come from the same place. Combinations without a reward give 0 for both.
 */
#include "design/puzzle/StageRewardJemData.h"

#include "core/define/Stage.h"

// The quoted names are the keys in the stored data and must stay as they are when a member is
// renamed.
DESCRIBE(StageRewardJemData::JemReward, FIELD_AS(id, "ID"), FIELD_AS(baseJem, "basejem"),
         FIELD_AS(baseJemMax, "basejemmax"), FIELD_AS(masterJem, "masterjem"), FIELD_AS(masterJemMax, "masterjemmax"),
         FIELD_AS(subJem, "subjem"), FIELD_AS(subJemMax, "subjemmax"), FIELD_AS(eventJem, "eventjem"),
         FIELD_AS(eventJemMax, "eventjemmax"), FIELD_AS(monsterJem, "monsterjem"),
         FIELD_AS(monsterJemMax, "monsterjemmax"));
DESCRIBE(StageRewardJemData, FIELD(version), FIELD_AS(RewardJemDataList, "jemrewardlist"));

namespace {

struct Jewels {
    int32_t Base = 0, Max = 0;
};

Jewels Find(const StageRewardJemData& table, PuzzleStageData::eDifficluty difficulty, Define::Stage::StageType type) {
    using Define::Stage::StageType;
    const auto index = static_cast<int32_t>(difficulty);
    // Checked before the access below: a list with three rows accepts the indexes 0 to 2, and an
    // empty list none.
    if (index < 0 || index >= table.RewardJemDataList.Count()) return {};
    // The difficulty's number is the position in the list and the row's id isn't compared, so the
    // rows must be in the order of the enum.
    const StageRewardJemData::JemReward& row = *table.RewardJemDataList[index];
    switch (type) {
        case StageType::Normal: return {row.baseJem, row.baseJemMax};
        case StageType::EndContents: return {row.masterJem, row.masterJemMax};
        case StageType::Event:
        case StageType::Emergency: return {row.eventJem, row.eventJemMax};
        case StageType::Sub: return {row.subJem, row.subJemMax};
        case StageType::Boss: return {row.monsterJem, row.monsterJemMax};
        case StageType::None:
        // These types give no jewels and leave the switch for the empty result below.
        case StageType::Repel: break;
    }
    return {};
}

} // namespace

int32_t StageRewardJemData::GetQuestRewardBaseJem(PuzzleStageData::eDifficluty difficulty,
                                                  Define::Stage::StageType type) const {
    return Find(*this, difficulty, type).Base;
}

int32_t StageRewardJemData::GetQuestRewardMaxJem(PuzzleStageData::eDifficluty difficulty,
                                                 Define::Stage::StageType type) const {
    return Find(*this, difficulty, type).Max;
}
