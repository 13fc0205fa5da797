/*
 * Collects requests for cat skills during play and decides whether and when each may act. The
 * start of a stage, reached goals, combos and shuffles put skills into a queue, which holds one
 * entry for each skill and is worked off from the front. TryToStart or StartAfterShuffle takes the
 * RirePower lock and enters the check state, and StateCheck moves on to activation or gives the
 * lock back. Skills that strengthen a booster skip the queue and take effect at once. Conditions
 * are tested in GetActivateRirePowerSkillData, which also records the skill as activated.
 */
#include "puzzle/boosters/CatPowerSkills.h"

#include "core/define/OtherFlag.h"
#include "design/DesignTables.h"
#include "design/puzzle/PuzzleStageData.h"
#include "puzzle/PuzzleLog.h"
#include "puzzle/PuzzleUtil.h"
#include "puzzle/board/BoardInput.h"
#include "puzzle/boosters/ComboRush.h"
#include "puzzle/boosters/RushMode.h"
#include "puzzle/stage/StageFlow.h"
#include "puzzle/stage/StageHud.h"
#include "puzzle/stage/StageLessons.h"
#include "save/UserData.h"
#include "save/player/Player.h"
#include "save/puzzle/RirePower.h"
#include "session/StageContext.h"

using namespace Define::RirePower;
using Define::Stage::StageType;

// Also forgets the boosters chosen before the stage, so they have to be marked after this call.
void CatPowerSkills::InitRirePowerSkill() {
    mRirePowerSkillRequestList.Clear();
    mRirePowerSkillClearConditionCount = m_BombsLeft = 0;
    std::fill(std::begin(mIsRirePowerSkillUseBfBoosterList), std::end(mIsRirePowerSkillUseBfBoosterList), false);
}

bool CatPowerSkills::IsOpen() const {
    return GetTables().RirePowerMasterData && !GetStageContext().IsBeginnerEventStage() &&
           Data::UserData::Instance()->mPlayer->OtherFlag.IsOn(Define::OtherFlag::Id::OpenRirePower);
}

bool CatPowerSkills::IsQuestType(int32_t type) const {
    const StageContext& stage = GetStageContext();
    // Without stage data the difficulty counts as normal. Normal and hard quests share a
    // StageType, so only the difficulty separates them.
    const auto difficulty =
        stage.mPuzzleStageParData ? stage.mPuzzleStageParData->Difficulty : PuzzleStageData::eDifficluty::NORMAL;
    switch (static_cast<QUEST_TYPE>(type)) {
        case QUEST_TYPE::NORMAL:
            return stage.mStageType == StageType::Normal && difficulty == PuzzleStageData::eDifficluty::NORMAL;
        case QUEST_TYPE::HARD:
            return stage.mStageType == StageType::Normal && difficulty == PuzzleStageData::eDifficluty::HARD;
        case QUEST_TYPE::SUB: return stage.mStageType == StageType::Sub;
        case QUEST_TYPE::MASTER: return stage.mStageType == StageType::EndContents;
        case QUEST_TYPE::EVENT: return stage.mStageType == StageType::Event;
        case QUEST_TYPE::EMERGENCY: return stage.mStageType == StageType::Emergency;
    }
    return false;
}

bool CatPowerSkills::CheckRirePowerSkillCondition(int32_t id, int32_t param, int32_t masterId) const {
    switch (static_cast<RankSkillCondition>(id)) {
        case RankSkillCondition::PROBABILITY: // always true the first time, so that the player sees each skill once
            // The remainder runs from 0 to 99, so a param of 30 passes in about 30 of 100 cases.
            // Each call rolls anew.
            return !Data::UserData::Instance()->RirePower->PuzzleSkillActiveFlag.IsOn(masterId) ||
                   PuzzleUtil::Random(0, 10000) % 100 < param;
        case RankSkillCondition::QUEST_TYPE: return IsQuestType(param);
        case RankSkillCondition::USE_BF_BOOSTER:
            // The cast turns a negative param into a huge index, which fails the range test.
            return static_cast<size_t>(param) < std::size(mIsRirePowerSkillUseBfBoosterList) &&
                   mIsRirePowerSkillUseBfBoosterList[param];
        case RankSkillCondition::COMBO_NUM: return mPG.Combos->mComboNum >= param;
        case RankSkillCondition::SHUFFLE: return true;
        // The counter is raised only after the test, so with one goal reached earlier, the second
        // goal fits a param of 2.
        case RankSkillCondition::CLEAR_QUEST_CONDITION: return param == mRirePowerSkillClearConditionCount + 1;
        default: return false;
    }
}

bool CatPowerSkills::HoldConditions(SkillID skill, const Row& row) const {
    const ConditionData conditions[] = {{row.condition_id1, row.condition_param1},
                                        {row.condition_id2, row.condition_param2},
                                        {row.condition_id3, row.condition_param3},
                                        {row.condition_id4, row.condition_param4},
                                        {row.condition_id5, row.condition_param5}};
    const auto holds = [&](const ConditionData& condition) {
        return CheckRirePowerSkillCondition(condition.id, condition.param, row.master_id);
    };
    switch (skill) {
        case SkillID::RankSkillID_000:
        case SkillID::RankSkillID_009:
        case SkillID::RankSkillID_016:
        case SkillID::RankSkillID_019:
        case SkillID::RankSkillID_020: return holds(conditions[0]);
        case SkillID::RankSkillID_001:
        case SkillID::RankSkillID_002:
        case SkillID::RankSkillID_003:
        case SkillID::RankSkillID_004:
        case SkillID::RankSkillID_005:
        case SkillID::RankSkillID_006:
        case SkillID::RankSkillID_007: return holds(conditions[0]) && holds(conditions[1]);
        case SkillID::RankSkillID_008: { // true if one of several boosters was used
            bool hasBooster = false;
            for (const ConditionData& condition : conditions) {
                const bool isHeld = holds(condition);
                // A failed roll rejects the skill even if a booster in an earlier column matched.
                // Conditions of other kinds have no influence.
                if (condition.id == static_cast<int32_t>(RankSkillCondition::PROBABILITY) && !isHeld) return false;
                hasBooster |= condition.id == static_cast<int32_t>(RankSkillCondition::USE_BF_BOOSTER) && isHeld;
            }
            return hasBooster;
        }
        // Skills 010 to 015 pass without a test, so the code that asks for them has to choose the
        // moment. An id outside that range fails.
        default: return skill >= SkillID::RankSkillID_010 && skill <= SkillID::RankSkillID_015;
    }
}

Shared<CatPowerSkills::Row> CatPowerSkills::GetActivateRirePowerSkillData(SkillID skill, bool isConditionCheck) {
    const Shared<Row> row = GetRirePowerSkillTableData(skill, Data::UserData::Instance()->RirePower->CurrentRank());
    if (!row || (isConditionCheck && !HoldConditions(skill, *row))) return nullptr;
    // This makes the method more than a query: the free first pass of a PROBABILITY condition is
    // now used up for this row.
    Data::UserData::Instance()->RirePower->PuzzleSkillActiveFlag.On(row->master_id);
    return row;
}

SkillEffectParam CatPowerSkills::UseEffects(SkillID skill, bool isConditionCheck, bool isPuzzleLog) {
    SkillEffectParam effects;
    if (!IsOpen()) return effects;
    const Shared<Row> row = GetActivateRirePowerSkillData(skill, isConditionCheck);
    if (row && isPuzzleLog) GetPuzzleLog().AddRirePowerSkillActivate(row->master_id);
    SetRirePowerSkillEffectParam(row, effects);
    return effects;
}

bool CatPowerSkills::RequestRirePowerSkill(SkillID id, bool isCheck) {
    if (!IsOpen() || mPG.Lessons->IsTutorialStage()) return false;
    RequestData* queued =
        mRirePowerSkillRequestList.Find([id](const RequestData& request) { return request.requestID == id; });
    // If either request needs no check, the merged one needs none: true and false give false, in
    // whichever order they come.
    if (queued) queued->isConditionCheck = queued->isConditionCheck && isCheck;
    else mRirePowerSkillRequestList.Add({id, isCheck});
    return true;
}

bool CatPowerSkills::IsRequestRirePowerSkill() const {
    return !mRirePowerSkillRequestList.IsEmpty() && !mPG.Rush->IsAhead();
}

void CatPowerSkills::RequestRirePowerPuzzleStart() {
    constexpr struct {
        QUEST_TYPE Type;
        SkillID Skill;
    } ByStage[] = {{QUEST_TYPE::NORMAL, SkillID::RankSkillID_003},
                   {QUEST_TYPE::HARD, SkillID::RankSkillID_004},
                   {QUEST_TYPE::MASTER, SkillID::RankSkillID_006},
                   {QUEST_TYPE::EVENT, SkillID::RankSkillID_007},
                   {QUEST_TYPE::SUB, SkillID::RankSkillID_005}};
    // The queue keeps this order: the skill for boosters chosen before the stage, then the one for
    // the type of stage, then 016 and 000. The remaining conditions are tested when each skill's
    // turn comes.
    RequestRirePowerSkill(SkillID::RankSkillID_008, true);
    for (const auto& row : ByStage)
        if (IsQuestType(static_cast<int32_t>(row.Type))) RequestRirePowerSkill(row.Skill, true);
    if (PuzzleUtil::IsMaterialSpawnStage()) RequestRirePowerSkill(SkillID::RankSkillID_016, true);
    RequestRirePowerSkill(SkillID::RankSkillID_000, true);
}

void CatPowerSkills::RequestRirePowerSkillClearCondition(int32_t conditionNum) {
    // The goal that completes the stage brings no skill. With three goals, the third call finds 3
    // == 2 + 1 and stops.
    const bool isLast = conditionNum == mRirePowerSkillClearConditionCount + 1;
    if (!IsOpen() || mPG.Lessons->IsTutorialStage() || isLast) return;
    // Checked now and queued without a check, because the counter moves on right after: a later
    // test would see another goal and roll again.
    for (const SkillID skill : {SkillID::RankSkillID_001, SkillID::RankSkillID_002})
        if (GetActivateRirePowerSkillData(skill, true)) RequestRirePowerSkill(skill, false);
    ++mRirePowerSkillClearConditionCount;
}

void CatPowerSkills::RequestRirePowerSkillCombo(int32_t combo) {
    if (!IsOpen()) return;
    const Shared<Row> row =
        GetRirePowerSkillTableData(SkillID::RankSkillID_010, Data::UserData::Instance()->RirePower->CurrentRank());
    // An exact match, so with a param of 5 a chain asks at 5 and not again at 6. HoldConditions
    // doesn't test skill 010, so the comparison has to be made here.
    if (row && row->condition_param1 == combo) RequestRirePowerSkill(SkillID::RankSkillID_010, true);
}

void CatPowerSkills::RirePowerSkillBoosterBoomerang(int32_t& addBoomerang) {
    if (!IsOpen()) return;
    const Shared<Row> row = GetActivateRirePowerSkillData(SkillID::RankSkillID_009, true);
    if (!row) return;
    GetPuzzleLog().AddRirePowerSkillActivate(row->master_id);
    mPG.Hud->SetActiveRirePowerSkillLabel(row->skill_name_key);
    SkillEffectParam effects;
    SetRirePowerSkillEffectParam(row, effects);
    // Replaces the caller's number rather than adding to it, and leaves it alone if the effect is
    // 0.
    if (effects.addBoomerang > 0) addBoomerang = effects.addBoomerang;
}

bool CatPowerSkills::TryToStart() {
    if (!IsRequestRirePowerSkill() || mPG.Flow->mClinchedWin || !mPG.Input->HasInput(nullptr, false, false) ||
        !mPG.Hud->IsComboGaugeHidden())
        return false;
    mPG.Flow->Lock(StageFlow::RirePower);
    mPG.Flow->ChangeState(StageFlow::STATE::RIRE_POWER_SKILL_CHECK);
    return true;
}

bool CatPowerSkills::StartAfterShuffle() {
    constexpr SkillID Skill = SkillID::RankSkillID_011;
    // Tested before queueing, so that a skill that isn't available leaves no request behind.
    // Unlike TryToStart, this doesn't look at the input or at a coming rush.
    if (!IsOpen() || !GetActivateRirePowerSkillData(Skill, true) || !RequestRirePowerSkill(Skill, true)) return false;
    mPG.Flow->Lock(StageFlow::RirePower);
    mPG.Flow->ChangeState(StageFlow::STATE::RIRE_POWER_SKILL_CHECK);
    return true;
}

void CatPowerSkills::StateCheck() {
    // Asked again here, since after a shuffle a rush may still come first. The request then stays
    // queued while play goes on.
    if (IsRequestRirePowerSkill()) {
        mPG.Flow->Lock(StageFlow::RirePower);
        mPG.Flow->ChangeState(StageFlow::STATE::RIRE_POWER_SKILL_ACTIVATE);
    } else {
        mPG.Flow->Unlock(StageFlow::RirePower);
        mPG.Flow->ChangeState(StageFlow::STATE::NORMAL);
    }
}
