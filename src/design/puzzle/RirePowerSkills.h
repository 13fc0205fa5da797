#pragma once

#include "core/Prelude.h"
#include "design/puzzle/RirePowerData.h"
#include "engine/describe/Enum.h"

// Cat power: what the player achieves gives points, points give ranks, and ranks release skills for the puzzle.
namespace Define::RirePower {

using RankSkillTableData = RirePowerData::RankSkillTable::RankSkillTableData;
using PuzzleSkillTableData = RirePowerData::PuzzleSkillTable::PuzzleSkillTableData;

// What gives points.
ENUM(CalcType, int32_t, NormalQuestClear, MasterQuestClear, DressNum, BuildingNum, SaveMewkinNum, ResidentMewkinNum,
     FriendNum, HonorNum, Max);

ENUM(RankSkillID, int32_t, RankSkillID_000, RankSkillID_001, RankSkillID_002, RankSkillID_003, RankSkillID_004,
     RankSkillID_005, RankSkillID_006, RankSkillID_007, RankSkillID_008, RankSkillID_009, RankSkillID_010,
     RankSkillID_011, RankSkillID_012, RankSkillID_013, RankSkillID_014, RankSkillID_015, RankSkillID_016,
     RankSkillID_017, RankSkillID_018, RankSkillID_019, RankSkillID_020, RankSkillID_021);
ENUM(SkillSystemID, int32_t, Puzzle, Reward);
ENUM(RankSkillCondition, int32_t, None, PROBABILITY, QUEST_TYPE, USE_BF_BOOSTER, COMBO_NUM, SHUFFLE,
     CLEAR_QUEST_CONDITION);
ENUM(PuzzleSkillType, int32_t, None, USE_SP, SET_SP, ADD_MOVENUM, POWERUP_AF_BOOSTER, ADD_ZOZOREFUL_TIMER, SET_MATERIAL,
     POWERUP_BF_BOOSTER, MONSTER_ATTACK);

// What conditions and effects of skills are about.
ENUM(SPType, int32_t, BOMB_S, BOOMERANG, BOOMERANG_TRIPLE, BOOMERANG_QUICK, ROCKET);
ENUM(QUEST_TYPE, int32_t, NORMAL, HARD, SUB, MASTER, EVENT, EMERGENCY);
ENUM(AF_BOOSTER_TYPE, int32_t, POINT_CRUSH, CROSS_CRUSH, SWAP);
ENUM(BF_BOOSTER_TYPE, int32_t, ROCKET_BOMB, HORN, BOOMERANG_TRIPLE, NUM);

struct RequestData {
    RankSkillID requestID;
    bool isConditionCheck;
};

struct ConditionData {
    int32_t id;
    int32_t param;
};

// What the skills add to a stage.
struct SkillEffectParam {
    int32_t addMoveNum = 0;
    int32_t addBoomerang = 0;
    int32_t addCrushPoint = 0;
    int32_t addCrushCross = 0;
    int32_t addSwap = 0;
    float addRireRireRushTime = 0; // seconds
    int32_t bombS = 0;
    int32_t boomerang = 0;
    int32_t setRocket = 0;
    int32_t setBoomerang = 0;
    int32_t setMaterialNormal = 0;
    int32_t setMaterialRare = 0;

    void Init() { *this = {}; }
};

// The row of a skill that holds at a rank, or none.
Shared<RankSkillTableData> GetRirePowerSkillTableData(RankSkillID skillID, int32_t releaseRank);
Shared<PuzzleSkillTableData> GetPuzzleSkillTableData(int32_t id);
// Adds the effects of the row's puzzle skills.
void SetRirePowerSkillEffectParam(const Shared<RankSkillTableData>& skillTableData, SkillEffectParam& skillEffectParam);
// The condition's parameter for the skill at the player's present rank, or -1.
int32_t GetConditionParamIfExist(RankSkillID defineId, RankSkillCondition condition);

} // namespace Define::RirePower
