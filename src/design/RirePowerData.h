/*
 * Holds two lists of rows: one ties skills to ranks and conditions, the other gives the parameters
 * of puzzle skills. Each table has its own version. The numbers default to 0 and the lists to
 * empty, so a new object can be used before anything is read into it.
 */
#pragma once

#include "core/Prelude.h"

// The design of cat power.
struct RirePowerData {
    // Skills by the rank that releases them. Several rows of one skill are its grades.
    struct RankSkillTable {
        struct RankSkillTableData {
            int32_t master_id = 0;
            Text skill_name_key;
            Text skill_detail_key;
            Text skill_thumb_name;
            Text skill_icon_name;
            int32_t skill_define_id = 0;
            int32_t skill_system_id = 0;
            int32_t release_rank = 0;
            // Each id goes with the parameter of the same number, up to five pairs in a row.
            int32_t condition_id1 = 0, condition_param1 = 0;
            int32_t condition_id2 = 0, condition_param2 = 0;
            int32_t condition_id3 = 0, condition_param3 = 0;
            int32_t condition_id4 = 0, condition_param4 = 0;
            int32_t condition_id5 = 0, condition_param5 = 0;
            int32_t skill_id1 = 0, skill_id2 = 0, skill_id3 = 0, skill_id4 = 0, skill_id5 = 0;
            DESCRIBED(RankSkillTableData);
        };

        int32_t version = 0;
        // Starts empty, so a new table can be walked without a check.
        List<Shared<RankSkillTableData>> RankSkillTableDataList = List<Shared<RankSkillTableData>>::Empty();
        DESCRIBED(RankSkillTable);
    };

    // What each skill does in the puzzle.
    struct PuzzleSkillTable {
        struct PuzzleSkillTableData {
            int32_t skill_id = 0;
            int32_t skilltype_id = 0;
            int32_t param1 = 0, param2 = 0, param3 = 0, param4 = 0, param5 = 0;
            DESCRIBED(PuzzleSkillTableData);
        };

        int32_t version = 0;
        List<Shared<PuzzleSkillTableData>> PuzzleSkillTableDataList = List<Shared<PuzzleSkillTableData>>::Empty();
        DESCRIBED(PuzzleSkillTable);
    };

    // Both tables are created with the object, so a new RirePowerData has no null table, unlike a
    // new DesignTables.
    Shared<RankSkillTable> MasterRankSkillTable = New<RankSkillTable>();
    Shared<PuzzleSkillTable> MasterPuzzleSkillTable = New<PuzzleSkillTable>();
    DESCRIBED(RirePowerData);
};
