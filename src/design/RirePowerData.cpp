/*
 * Describes the two skill tables, each with a version and a list of rows, so that generic code can
 * read them.
 */
#include "design/RirePowerData.h"

// The conditions and skill ids are numbered fields and not lists, so a sixth one needs a new
// member and a new entry here.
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

// The stored keys equal the names of the nested types, so they are given apart from the member
// names.
DESCRIBE(RirePowerData, FIELD_AS(MasterRankSkillTable, "RankSkillTable"),
         FIELD_AS(MasterPuzzleSkillTable, "PuzzleSkillTable"));
