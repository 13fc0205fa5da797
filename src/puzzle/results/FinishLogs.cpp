#include "puzzle/results/FinishLogs.h"

#include "analytics/ActionLogManager.h"
#include "analytics/ItemLogs.h"
#include "analytics/PuzzleLogs.h"
#include "app/StageContext.h"
#include "core/StringUtils.h"
#include "core/define/Stage.h"
#include "design/DesignTables.h"
#include "design/events/EventEmergencyQuestData.h"
#include "design/missions/SubQuestData.h"
#include "design/puzzle/PuzzleStageData.h"
#include "events/RunningEvents.h"
#include "events/ScheduleManager.h"
#include "puzzle/PuzzleLog.h"
#include "puzzle/PuzzleUtil.h"
#include "puzzle/board/BoardCells.h"
#include "puzzle/board/Refill.h"
#include "puzzle/define/Tables.h"
#include "puzzle/results/EventProgress.h"
#include "puzzle/results/Gains.h"
#include "puzzle/results/WinParamter.h"
#include "puzzle/special/SpecialMix.h"
#include "puzzle/stage/StageScore.h"
#include "puzzle/stage/WinProcess.h"
#include "save/UserData.h"
#include "save/events/EventEmergencyQuestSave.h"
#include "save/events/EventStageSave.h"
#include "save/items/Item.h"
#include "save/missions/SubQuest.h"
#include "save/player/PlayerMasterQuestData.h"
#include "save/puzzle/StageSaves.h"

#include <numeric>

namespace FinishLogs {
namespace {

using Define::Stage::EventType;
using Define::Stage::StageType;
using enum Define::Stage::EventType;

Data::UserData& Save() { return *Data::UserData::Instance(); }
Text TextOf(int32_t number) { return Text(std::to_string(number)); }

// Of events that are played on the city's own stages.
bool IsOnCityStages(EventType event) {
    return event == SearchEvent || event == FashionFortune || event == SeasonPassNS || event == CoopMonsterBattleNS;
}
int32_t EventId(EventType event) {
    return IsOnCityStages(event) && !RunningEvents::IsCompleted(event)
               ? ScheduleManager::Instance()->GetPuzzleLogEventID()
               : 0;
}

ActionLog::PieceCounts Pieces(const PuzzleGame& game) {
    const auto view = [](const List<int32_t>& counts) {
        return std::span<const int32_t>(counts.Data(), static_cast<size_t>(counts.Count()));
    };
    return {view(game.Score->mCrushNums), view(game.Score->mMakeSPNums), game.Mixes->mTotalSPMixCrushNum};
}

// Fills whatever the record has of these.
template <class Record>
Record Describe(const PuzzleGame& game, Result result) {
    const StageContext& stage = GetStageContext();
    const PuzzleLog& log = GetPuzzleLog();
    const StageScore& score = *game.Score;
    const int32_t stageId = Gains::StageId();
    Record record;
#define SET(Name, ...) \
    if constexpr (requires { record.Name; }) record.Name = __VA_ARGS__
    SET(play_id, ActionLogManager::Instance()->playid);
    SET(stage_id, TextOf(stageId));
    SET(board_id, TextOf(stage.mPuzzleStageParData ? stage.mPuzzleStageParData->BoardID : 0));
    SET(infinite_seg, ActionLog::CreateParameterInfiniteSeg());
    SET(result, result);
    SET(use_booster, ActionLog::CreateParamterPuzzleUseItems(log));
    SET(count_next, log.count_next);
    SET(can_move, score.moveNum + score.mUseMoveNum - log.move_up);
    SET(remain_move, score.moveNum);
    SET(play_time, static_cast<int64_t>(PuzzleLog::Clock() - log.began));
    const auto& spawned = game.Spawns->mSpawnNums;
    SET(drops_num, std::accumulate(spawned.Data(), spawned.Data() + spawned.Count(), 0));
    SET(continue_cnt, log.continue_cnt);
    SET(booster_cnt, log.GetTotalUseItemNum());
    SET(use_move, score.mUseMoveNum);
    SET(shuffle_cnt, log.shuffle_cnt);
    SET(stamina, Save().mItem->LifeCount());
    const auto played = Save().mStages->GetPuzzleStageSave(stageId);
    SET(play_cnt_total, played ? played->PlayNum() : 0);
    SET(seed, PuzzleUtil::GetRandomSeed());
    SET(double_speed, Define::Puzzle::TimeScaleTbl[static_cast<size_t>(stage.PuzzleTimeScale)]);
    SET(buff, ActionLog::CreateParamterPuzzleBuffs(log, log.continue_cnt));
    SET(chance, ActionLog::CreateParameterChance(log, stage.mEventType));
    SET(difficulty, stage.mPuzzleStageParData ? static_cast<int32_t>(stage.mPuzzleStageParData->Difficulty) : 0);
    SET(stage_type, stage.mStageType);
    SET(rush_gauge, log.zozorefultime_gauge_count);
    SET(rush_act, log.zozorefultime_act_count);
    SET(rush_move, log.zozorefultime_move_count);
    SET(act, ActionLog::CreateParamterPuzzleAct(Pieces(game), log));
    SET(item_id, ActionLog::CreateParameterBonusChanceItemId(log));
    SET(power_act, ActionLog::CreateParamterRirePowerSkillAct(log));
    SET(campaign, ActionLog::CreateParamterCampaign());
    SET(mewkin_id, log.mewkinchance_itemid);
    SET(organism_id, log.environmentbiologychance_itemid);
    SET(ev_id, EventId(stage.mEventType));
    SET(event_type, stage.mEventType);
    SET(requirements_info, GetActionLogConditionJson(game));
#undef SET
    return record;
}

void SendMaster(const PuzzleGame& game, Result result) {
    auto record = Describe<ActionLog::ActionLog_puzzle_finishes_m>(game, result);
    const Data::User::Player::MasterQuestData& quest = *Save().mPlayer->MasterQuestSaveData;
    const int32_t cups = game.Wins->Result()->mastercup;
    record.ranking_id = StringUtils::TryParse_Int(quest.CurrentMasterQuestVersion, 0);
    record.e_level = quest.CurrentMasterQuestID + 1;
    record.cup_get = cups;
    record.cup_num_total = quest.GetUserScore(Save().mPlayer->FriendCode) + (result == Result::Win ? cups : 0);
    record.clear_num_total = result == Result::Win ? quest.CurrentRankingMasterClearNum : 0;
    record.rank_join_total = quest.MasterQuestTotalCount;
    record.rank_play_total = quest.CurrentRankingMasterPlayNum;
    ActionLog::Send_puzzle_finishes_m(record, false);
}

void SendQuest(const PuzzleGame& game, Result result) {
    using Type = SubQuestData::Set::SubQuestType;
    const StageContext& stage = GetStageContext();
    const Shared<SubQuestData> quests = GetTables().SubQuestMasterData;
    const auto set = quests ? quests->GetSubQuestSetFromStageId(Gains::StageId()) : nullptr;
    const auto type = static_cast<Type>(stage.SubQuestType);
    if (!set || type == Type::MonsterTour) return;
    auto record = Describe<ActionLog::ActionLog_puzzle_finishes_s>(game, result);
    const auto tour = Save().mSubQuest->GetUnitPerMaterialTour(set->setid);
    record.quest_id = set->setid;
    record.quest_type = set->GetActionLogSubQuestType();
    record.quest_progress = type == Type::Normal ? Gains::StageId() % 10 : tour ? tour->StageIndex + 1 : 1;
    record.stamina = Save().mItem->Ticket();
    record.chance = ActionLog::CreateParameterChance(GetPuzzleLog(), EventType::None);
    ActionLog::Send_puzzle_finishes_s(record, false);
}

void SendEvent(const PuzzleGame& game, Result result) {
    const auto save = EventProgress::SaveOf(GetStageContext().mEventType);
    if (!save) return;
    auto record = Describe<ActionLog::ActionLog_puzzle_finishes_e>(game, result);
    record.ev_id = save->GetActionLogEventID();
    record.stage_index = save->CurrentStageDispID;
    ActionLog::Send_puzzle_finishes_e(record, false);
}

void SendEmergency(const PuzzleGame& game, Result result) {
    constexpr int32_t StageTypeOfKind = 7;
    const StageContext& stage = GetStageContext();
    auto record = Describe<ActionLog::ActionLog_puzzle_finishes_i>(game, result);
    const auto save = ScheduleManager::Instance()->mCurrentSave_EmergencyQuest();
    const auto data = ScheduleManager::Instance()->mCurrentSchedule_EmergencyQuestData;
    if (!IsOnCityStages(stage.mEventType) && save) record.ev_id = save->GetActionLogEventID();
    record.stage_type = StageTypeOfKind;
    record.play_cnt_total = 1;
    if (stage.mPuzzleStage)
        record.reward_item = ActionLog::CreateParameterQuestReward(*stage.mPuzzleStage, stage.mEventType);
    record.e_level = Save().mPlayer->GetMaterQuestCurrentID();
    record.adjust_group = data ? data->GetUserRank(Save().mPlayer->CurrentStageDisplayID()) : 0;
    record.interrupt_index = record.occurrence_num = save ? save->QuestIndex : 0;
    ActionLog::Send_puzzle_finishes_i(record, false);
}

} // namespace

void SendFinish(const PuzzleGame& game, Result result) {
    switch (GetStageContext().mStageType) {
        case StageType::Normal:
        case StageType::Boss:
            return ActionLog::Send_puzzle_finishes(Describe<ActionLog::ActionLog_puzzle_finishes>(game, result), false);
        case StageType::EndContents: return SendMaster(game, result);
        case StageType::Sub: return SendQuest(game, result);
        case StageType::Event: return SendEvent(game, result);
        case StageType::Emergency: return SendEmergency(game, result);
        case StageType::Repel: {
            auto record = Describe<ActionLog::ActionLog_puzzle_finishes_r>(game, result);
            record.quest_id = GetStageContext().RepelDataId;
            return ActionLog::Send_puzzle_finishes_r(record, false);
        }
        case StageType::None: return;
    }
}

} // namespace FinishLogs
