#pragma once

#include "core/Prelude.h"
#include "design/puzzle/RirePowerData.h"
#include "engine/describe/Enum.h"

// Cat power. The player's achievements give points, points give ranks, and ranks unlock skills for the puzzle.
namespace Define::RirePower {

using RankSkillTableData = RirePowerData::RankSkillTable::RankSkillTableData;
using PuzzleSkillTableData = RirePowerData::PuzzleSkillTable::PuzzleSkillTableData;

// The achievements that give points.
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

// The special pieces to which a skill's condition or effect refers.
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

// The sum of all skills' effects on a stage.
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

// Returns the row of a skill that applies at a rank, or null.
Shared<RankSkillTableData> GetRirePowerSkillTableData(RankSkillID skillID, int32_t releaseRank);
Shared<PuzzleSkillTableData> GetPuzzleSkillTableData(int32_t id);
// Adds the effects of this skill to skillEffectParam.
void SetRirePowerSkillEffectParam(const Shared<RankSkillTableData>& skillTableData, SkillEffectParam& skillEffectParam);
// Returns the parameter of a skill's condition at the player's current rank, or -1.
int32_t GetConditionParamIfExist(RankSkillID defineId, RankSkillCondition condition);

} // namespace Define::RirePower
