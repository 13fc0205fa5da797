#pragma once

#include "design/DesignTable.h"

// The ranks and skills of cat power.
struct RirePowerData : DesignTable<RirePowerData> {
    // The ranks and the points that they require.
    struct RankTable {
        struct RankTableData {
            int32_t rank = 0;
            int32_t exp = 0;
            Text icon_name;
            int32_t release_version = 0; // the first version of the game with this rank
            DESCRIBED(RankTableData);
        };

        int32_t version = 0;
        List<Shared<RankTableData>> RankTableDataList = List<Shared<RankTableData>>::Empty(); // ascending
        Dict<int32_t, Shared<RankTableData>> RankTableDataDict = Dict<int32_t, Shared<RankTableData>>::Empty();

        void Initialize();
        // Returns the last rank if there is none with this number.
        Shared<RankTableData> GetDataFromDict(int32_t rank) const;
        // Returns the first rank if there are too few points.
        Shared<RankTableData> GetDataFromDictWithExp(int32_t exp) const;
        DESCRIBED(RankTable);
    };

    // The points for each achievement.
    struct CalcTable {
        struct CalcTableData {
            int32_t master_id = 0; // a Define::RirePower::CalcType
            int32_t add_coefficient = 0;
            DESCRIBED(CalcTableData);
        };

        int32_t version = 0;
        List<Shared<CalcTableData>> CalcTableDataList = List<Shared<CalcTableData>>::Empty();

        int32_t GetAddCoefficient(int32_t id) const;
        DESCRIBED(CalcTable);
    };

    // The skills that are unlocked at each rank. If a skill has several rows, these are its levels.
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
            int32_t condition_id1 = 0, condition_param1 = 0;
            int32_t condition_id2 = 0, condition_param2 = 0;
            int32_t condition_id3 = 0, condition_param3 = 0;
            int32_t condition_id4 = 0, condition_param4 = 0;
            int32_t condition_id5 = 0, condition_param5 = 0;
            int32_t skill_id1 = 0, skill_id2 = 0, skill_id3 = 0, skill_id4 = 0, skill_id5 = 0;
            DESCRIBED(RankSkillTableData);
        };

        int32_t version = 0;
        List<Shared<RankSkillTableData>> RankSkillTableDataList = List<Shared<RankSkillTableData>>::Empty();
        Dict<int32_t, Shared<RankSkillTableData>> RankSkillTableDataDict =
            Dict<int32_t, Shared<RankSkillTableData>>::Empty();

        void Initialize();
        Shared<RankSkillTableData> GetDataFromDictWithID(int32_t masterId) const {
            return RankSkillTableDataDict.Get(masterId);
        }
        // Returns the skills that are unlocked from min_rank to max_rank, both included. Sorted by rank.
        List<Shared<RankSkillTableData>> GetDataListFromDictWithReleaseRank(int32_t min_rank, int32_t max_rank) const;
        Shared<RankSkillTableData> GetDataFromDictWithReleaseRank(int32_t rank) const;
        DESCRIBED(RankSkillTable);
    };

    // The effects of skills in the puzzle.
    struct PuzzleSkillTable {
        struct PuzzleSkillTableData {
            int32_t skill_id = 0;
            int32_t skilltype_id = 0;
            int32_t param1 = 0, param2 = 0, param3 = 0, param4 = 0, param5 = 0; // only the first two are used
            DESCRIBED(PuzzleSkillTableData);
        };

        int32_t version = 0;
        List<Shared<PuzzleSkillTableData>> PuzzleSkillTableDataList = List<Shared<PuzzleSkillTableData>>::Empty();
        DESCRIBED(PuzzleSkillTable);
    };

    // The items that skills give.
    struct RewardSkillTable {
        struct RewardSkillTableData {
            int32_t reward_id = 0;
            int32_t item_id1 = 0, item_num1 = 0; // only used if both are above 0, like the other pairs
            int32_t item_id2 = 0, item_num2 = 0;
            int32_t item_id3 = 0, item_num3 = 0;
            int32_t item_id4 = 0, item_num4 = 0;
            int32_t item_id5 = 0, item_num5 = 0;
            DESCRIBED(RewardSkillTableData);
        };

        int32_t version = 0;
        List<Shared<RewardSkillTableData>> RewardSkillTableDataList = List<Shared<RewardSkillTableData>>::Empty();
        Dict<int32_t, Shared<RewardSkillTableData>> RewardSkillTableDataDict =
            Dict<int32_t, Shared<RewardSkillTableData>>::Empty();

        void Initialize();
        Shared<RewardSkillTableData> GetDataFromDictWithRewardID(int32_t rewardId) const {
            return RewardSkillTableDataDict.Get(rewardId);
        }
        DESCRIBED(RewardSkillTable);
    };

    Shared<RankTable> MasterRankTable = New<RankTable>();
    Shared<CalcTable> MasterCalcTable = New<CalcTable>();
    Shared<RankSkillTable> MasterRankSkillTable = New<RankSkillTable>();
    Shared<PuzzleSkillTable> MasterPuzzleSkillTable = New<PuzzleSkillTable>();
    Shared<RewardSkillTable> MasterRewardSkillTable = New<RewardSkillTable>();

    void Initialize(); // creates the indices of the tables
    DESCRIBED(RirePowerData);
};
