/*
 * Builds the analytics record for the end of a play and sends it. SendFinish settles the stage
 * type, gathers the facts of the play and picks the record that belongs to the type. Describe then
 * fills in the fields that this record shares with others, and the branches add what is special to
 * them. The values are read from the game, the play's log and the saves at the time of the call,
 * so these must be up to date before. Building a record can also change a save, because describing
 * the goals counts them.
 */
#include "puzzle/results/FinishLogs.h"

#include "analytics/PuzzleLogs.h"
#include "core/define/Stage.h"
#include "design/events/EventEmergencyQuestData.h"
#include "design/missions/SubQuestData.h"
#include "events/ScheduleManager.h"
#include "puzzle/PuzzleLog.h"
#include "puzzle/PuzzleUtil.h"
#include "puzzle/board/BoardCells.h"
#include "puzzle/board/Refill.h"
#include "puzzle/define/Tables.h"
#include "puzzle/monsters/PuzzleRepelAdapter.h"
#include "puzzle/results/Gains.h"
#include "puzzle/results/PlayFacts.h"
#include "puzzle/results/WinParamter.h"
#include "puzzle/special/SpecialMix.h"
#include "puzzle/stage/StageScore.h"
#include "puzzle/stage/WinProcess.h"
#include "save/UserData.h"
#include "save/missions/SubQuest.h"
#include "save/player/PlayerMasterQuestData.h"
#include "save/puzzle/StageSaves.h"
#include "session/StageContext.h"

#include <numeric>

namespace FinishLogs {
namespace {

using Define::Stage::StageType;

Data::UserData& Save() { return *Data::UserData::Instance(); }

// The spans point into the lists of the score and don't own them. Use the result while the game
// exists and before the lists change.
ActionLog::PieceCounts Pieces(const PuzzleGame& game) {
    const auto view = [](const List<int32_t>& counts) {
        return std::span<const int32_t>(counts.Data(), static_cast<size_t>(counts.Count()));
    };
    return {view(game.Score->mCrushNums_forLog), view(game.Score->mMakeSPNums_forLog), game.Mixes->mTotalSPMixCrushNum};
}

// Creates a record with all of these fields that it has.
template <class Record>
Record Describe(const PuzzleGame& game, const PlayFacts& facts, Result result) {
    const PuzzleLog& log = GetPuzzleLog();
    const StageScore& score = *game.Score;
    Record record;
    // Comes first, so that a field set below replaces the copied value if both have it.
    facts.CopyTo(record);
#define SET(Name, ...) \
    if constexpr (requires { record.Name; }) record.Name = __VA_ARGS__
    // SET compiles to nothing for a record without the field. The value isn't evaluated then
    // either, so a call with side effects doesn't happen.
    SET(result, result);
    SET(use_booster, ActionLog::CreateParamterPuzzleUseItems(log));
    SET(count_next, log.count_next);
    SET(can_move, score.mMoveLimitNum);
    SET(remain_move, score.GetRemainMoveNum());
    SET(play_time, static_cast<int64_t>(PuzzleLog::Clock() - log.began));
    const auto& spawned = game.Spawns->mSpawnNums;
    // Sums the spawned pieces over the whole list: 4, 0 and 3 give 7.
    SET(drops_num, std::accumulate(spawned.Data(), spawned.Data() + spawned.Count(), 0));
    SET(continue_cnt, log.continue_cnt);
    SET(booster_cnt, log.GetTotalUseItemNum());
    SET(use_move, score.mUseMoveNum);
    SET(shuffle_cnt, log.shuffle_cnt);
    const auto played = Save().mStages->GetPuzzleStageSave(Gains::StageId());
    // A stage without a save is reported with 0 plays.
    SET(play_cnt_total, played ? played->PlayNum() : 0);
    SET(seed, PuzzleUtil::GetRandomSeed());
    SET(double_speed, Define::Puzzle::TimeScaleTbl[static_cast<size_t>(GetStageContext().PuzzleTimeScale)]);
    SET(buff, ActionLog::CreateParamterPuzzleBuffs(log, log.continue_cnt));
    SET(rush_gauge, log.zozorefultime_gauge_count);
    SET(rush_act, log.zozorefultime_act_count);
    SET(rush_move, log.zozorefultime_move_count);
    SET(act, ActionLog::CreateParamterPuzzleAct(Pieces(game), log));
    SET(power_act, ActionLog::CreateParamterRirePowerSkillAct(log));
    SET(campaign, ActionLog::CreateParamterCampaign());
    // Counts the play for each goal in the player's saves, so Describe may run just once per play.
    SET(requirements_info, GetActionLogConditionJson(game));
#undef SET
    return record;
}

// Needs the result of the win process and the master quest data, both of which are dereferenced.
void AddCups(ActionLog::ActionLog_puzzle_finishes_m& record, const PuzzleGame& game, Result result) {
    const Data::User::Player::MasterQuestData& quest = *Save().mPlayer->MasterQuestSaveData;
    const int32_t cups = game.Wins->Result()->mastercup;
    record.cup_get = cups;
    // The cups are added to the player's score for a win only. A score of 50 and 3 cups are
    // reported as 53 after a win and as 50 otherwise.
    record.cup_num_total = quest.GetUserScore(Save().mPlayer->FriendCode) + (result == Result::Win ? cups : 0);
    record.clear_num_total = result == Result::Win ? quest.CurrentRankingMasterClearNum : 0;
}

int32_t QuestProgress(int64_t quest) {
    const auto type = static_cast<SubQuestData::Set::SubQuestType>(GetStageContext().SubQuestType);
    // In a normal quest, the last digit of the stage id is the progress: an id ending in 7 gives
    // 7.
    if (type == SubQuestData::Set::SubQuestType::Normal) return Gains::StageId() % 10;
    const auto tour = Save().mSubQuest->GetUnitPerMaterialTour(static_cast<int32_t>(quest));
    // StageIndex counts from 0 and the report from 1. Without a tour, the first step is reported.
    return tour ? tour->StageIndex + 1 : 1;
}

// Marks the stages of monsters on the island. Their ids belong to city 4.
void MarkBossStage() {
    StageContext& stage = GetStageContext();
    const int32_t id = Gains::StageId();
    // Ids from 4000000 to 4999999 belong to the city. Other stage types keep their type even in
    // this range.
    if ((stage.mStageType == StageType::Normal || stage.mStageType == StageType::Boss) && id >= 4000000 && id < 5000000)
        stage.mStageType = StageType::Boss;
}

int32_t RankOfPlayer() {
    const auto data = ScheduleManager::Instance()->mCurrentSchedule_EmergencyQuestData;
    // Rank 0 means that there is no data for the emergency quest.
    return data ? data->GetUserRank(Save().mPlayer->CurrentStageDisplayID()) : 0;
}

} // namespace

void SendFinish(const PuzzleGame& game, Result result) {
    // Must come before the switch, which chooses the record by this type.
    MarkBossStage();
    const PlayFacts facts;
    // Returns before a record is built, so this function doesn't count the goals of such a play
    // either.
    if (!facts.IsTold) return;
    switch (GetStageContext().mStageType) {
        case StageType::EndContents: {
            auto record = Describe<ActionLog::ActionLog_puzzle_finishes_m>(game, facts, result);
            AddCups(record, game, result);
            return ActionLog::Send_puzzle_finishes_m(record, false);
        }
        case StageType::Sub: {
            auto record = Describe<ActionLog::ActionLog_puzzle_finishes_s>(game, facts, result);
            // Depends on the quest id from the facts, which QuestProgress uses to look up a tour.
            record.quest_progress = QuestProgress(facts.quest_id);
            return ActionLog::Send_puzzle_finishes_s(record, false);
        }
        case StageType::Emergency: {
            auto record = Describe<ActionLog::ActionLog_puzzle_finishes_i>(game, facts, result);
            // Replaces the number of plays that Describe has read from the stage's save.
            record.play_cnt_total = 1;
            record.adjust_group = RankOfPlayer();
            return ActionLog::Send_puzzle_finishes_i(record, false);
        }
        case StageType::Event:
            return ActionLog::Send_puzzle_finishes_e(
                Describe<ActionLog::ActionLog_puzzle_finishes_e>(game, facts, result), false);
        case StageType::Repel: {
            auto record = Describe<ActionLog::ActionLog_puzzle_finishes_r>(game, facts, result);
            // Without a battle in the game, the four fields for health keep the values that
            // Describe has left.
            if (const PuzzleRepelAdapter* battle = PuzzleRepelAdapter::Of(game)) {
                record.start_hp_p = battle->Stage().tarvinMaxHp;
                record.remain_hp_p = battle->AllyHp();
                record.start_hp_e = battle->MonsterMaxHp();
                record.remain_hp_e = battle->MonsterHp();
            }
            return ActionLog::Send_puzzle_finishes_r(record, false);
        }
        // Normal stages and those marked as Boss end up here, as do the types without a case of
        // their own.
        default:
            return ActionLog::Send_puzzle_finishes(Describe<ActionLog::ActionLog_puzzle_finishes>(game, facts, result),
                                                   false);
    }
}

} // namespace FinishLogs
