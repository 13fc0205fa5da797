/*
 * Updates the counters that carry over from one won stage to the next, from power-up levels to the
 * position in an event's stages. The functions read the stage context to see what the stage counts
 * for, and return early if their event isn't running or doesn't apply. RaisePowerUp also writes
 * its result back to the context, so that context and save agree. AdvanceStage finishes with the
 * mission of a co-op battle, whose progress comes from the log of the play.
 */
#include "analytics/ActionLogManager.h"
#include "analytics/EventLogs.h"
#include "core/define/Stage.h"
#include "design/events/EventBeginnerEventData.h"
#include "design/events/EventBingoData.h"
#include "design/events/EventCoopMonsterBattleESData.h"
#include "design/events/EventEmergencyQuestData.h"
#include "design/events/EventPowerUpData.h"
#include "design/events/EventSeasonPassESData.h"
#include "design/events/Schedule.h"
#include "events/ScheduleManager.h"
#include "events/StageEvent.h"
#include "puzzle/PuzzleLog.h"
#include "puzzle/results/EventProgress.h"
#include "save/UserData.h"
#include "save/events/EventCoopMonsterBattleESSave.h"
#include "save/events/EventEmergencyQuestSave.h"
#include "save/events/EventPowerUpSave.h"
#include "save/player/PlayerMasterQuestData.h"
#include "session/StageContext.h"

// Counts the plays of events, and moves on to their next stages.
namespace EventProgress {
namespace {

using Define::Stage::EventType;
using Define::Stage::StageType;

ScheduleManager& Events() { return *ScheduleManager::Instance(); }
Data::User::Player& ThePlayer() { return *Data::UserData::Instance()->mPlayer; }

void AdvanceMission(Data::User::EventCoopMonsterBattleESSave& battle) {
    if (!battle.Mission) return;
    // A reference into the save. It must keep the old value until the log below has been sent,
    // because get_num is the difference to it.
    int32_t& progress = battle.Mission->MissionProgress;
    const PuzzleLog& log = GetPuzzleLog();
    // A mission for special pieces counts those of the last stage only.
    int32_t reached = battle.IsSpecialPieceMission() ? log.use_sp_piece : progress + log.coopMonsterBattleCounter;
    // Limits the progress to the goal of the mission. With progress 7, 5 more from this stage and
    // a goal of 10, reached is 10 and the log reports a gain of 3. If the mission isn't found in
    // the data, there is no limit.
    if (const auto data = battle.getMaster())
        for (const auto& mission : data->MissionList)
            if (mission->MissionId == battle.Mission->MissionId) {
                if (progress >= mission->Num) return; // already done, but not yet shown
                reached = std::min(reached, mission->Num);
                break;
            }
    // No log is sent for a stage that hasn't changed the progress.
    if (reached == progress) return;
    ActionLog::Send_event_challenge_advance_raid({.play_id = ActionLogManager::Instance()->playid,
                                                  .ev_id = battle.GetActionLogEventID(),
                                                  .attend = battle.GetMissionDayNum(),
                                                  .challenge_id = battle.Mission->MissionId,
                                                  .get_num = reached - progress,
                                                  .point_num = reached},
                                                 false);
    // The progress can also fall, since a mission for special pieces starts anew with each stage:
    // 4 pieces and then 2 give 2. The progress shown is lowered along with it, so that it doesn't
    // exceed the real one.
    progress = reached;
    // The progress that the player sees.
    battle.Mission->BeforeMissionProgress = std::min(battle.Mission->BeforeMissionProgress, reached);
}

} // namespace

void RaisePowerUp() {
    StageContext& stage = GetStageContext();
    if (!stage.mPuzzlePowerUpValidStage || stage.mEventType == EventType::BeginnerEvent) return;
    const auto schedule = Events().mCurrentSchedule_PowerUp;
    const auto save = Events().mCurrentSave_PowerUp();
    const auto data = Events().mCurrentSchedule_PowerUpData;
    if (!schedule || !schedule->IsInForce() || !save || !data) return;
    // The level was reduced at the start of the stage. Restores it after the win.
    save->mLevel = stage.mPuzzlePowerUpLevel;
    // The win count is restored together with the level, from the values that the stage context
    // has kept.
    save->mWinCount = stage.mPuzzlePowerUpWinCount;
    // At the highest level the restored values stay, and wins are no longer counted.
    if (save->mLevel >= data->MaxLevel()) return;
    save->mWinCount = ++stage.mPuzzlePowerUpWinCount;
    const auto next = data->GetLevelInfo(save->mLevel + 1);
    // Too few wins leave the level alone but keep the new count. If the next level needs 3 wins,
    // the third one raises the level and sets the count back to 0.
    if (!next || save->mWinCount < next->win) return;
    save->mLevel = ++stage.mPuzzlePowerUpLevel;
    save->mWinCount = stage.mPuzzlePowerUpWinCount = 0;
    // Set just for a win that has raised the level, not for one that merely restored it.
    stage.mPuzzlePowerUpLevelUp = true;
}

void CountPlay() {
    const StageContext& stage = GetStageContext();
    const EventType event = stage.mEventType;
    // These two events count on ordinary stages, the others on stages of type Event. The flag is
    // used in both branches to drop the combinations that don't fit.
    const bool isOnOtherStages = event == EventType::SeasonPassNS || event == EventType::CoopMonsterBattleNS;
    if (stage.mStageType == StageType::Normal || stage.mStageType == StageType::EndContents ||
        stage.mStageType == StageType::Emergency) {
        if (stage.IsMasterQuestStage) {
            // FinishLogs reports this number as it stands, so it includes the win only if this has
            // run before.
            ++ThePlayer().MasterQuestSaveData->CurrentRankingMasterClearNum;
            ++ThePlayer().MasterQuestSaveData->StatsPlayCount;
        }
        // Comes after the master quest counters, which don't depend on the event.
        if (!isOnOtherStages) return;
    } else if (stage.mStageType != StageType::Event || isOnOtherStages) {
        return;
    }
    if (const auto save = SaveOf(event)) ++save->StatsPlayCount;
}

void AdvanceEmergencyQuest() {
    const auto save = Events().mCurrentSave_EmergencyQuest();
    const auto data = Events().mCurrentSchedule_EmergencyQuestData;
    if (!save || !data || !save->IsPlayEnable()) return;
    ++save->PlayCount;
    // The quest is inactive after a play until enough plays have been counted.
    save->IsActive = false;
    const auto stage = data->GetStageData(save->QuestIndex);
    // With an AppearCount of 3, the first two plays stop here. The third resets the count,
    // activates the quest again and moves on to the next index. Without data for the index, the
    // quest stays inactive.
    if (!stage || save->PlayCount < stage->AppearCount) return;
    save->PlayCount = 0;
    save->IsActive = true;
    save->IsShowing = false;
    // Raised last, because the AppearCount above belongs to the old index.
    ++save->QuestIndex;
    ThePlayer().IsShowWarning = true;
}

void AdvanceStage() {
    const EventType event = GetStageContext().mEventType;
    const auto save = SaveOf(event);
    if (!save) return;
    // This number keeps growing, while the index below starts again. AddAgain subtracts 1 from it
    // to name the stage that was won.
    ++save->CurrentStageDispID;
    ++save->CurrentStageIndex;
    const StageEvent* kind = StageEvent::Find(event);
    const int32_t stages = kind ? kind->Count() : 0;
    // With 20 stages, index 19 is followed by 0. If the number of stages is unknown, the index
    // isn't limited.
    if (stages > 0 && save->CurrentStageIndex >= stages) save->CurrentStageIndex = 0;
    if (const auto battle = Battle()) AdvanceMission(*battle);
}

} // namespace EventProgress
