/*
 * Works out what a won stage counts for and puts it into the saved queues that FinishPosts later
 * sends. MasterCups values the stage for the master quest, and Queue adds a record for each
 * ranking or battle the stage takes part in. The records take their session ID from the response
 * to the stage's start, which ties the win to that play. The scores also go into WinParamter,
 * where Post picks them up. Nothing here writes the save, so the caller must do that afterwards.
 */
#include "puzzle/results/FinishRecords.h"

#include "core/define/Stage.h"
#include "design/puzzle/PuzzleStageData.h"
#include "events/ScheduleManager.h"
#include "puzzle/PuzzleLog.h"
#include "puzzle/results/EventProgress.h"
#include "puzzle/results/Gains.h"
#include "puzzle/results/WinParamter.h"
#include "save/UserData.h"
#include "save/events/EventCoopMonsterBattleESSave.h"
#include "save/events/EventEatingContestSave.h"
#include "save/events/EventGrunbelRaceSave.h"
#include "save/player/PlayerMasterQuestData.h"
#include "server/records/ContestRecords.h"
#include "session/ServiceState.h"
#include "session/StageContext.h"

namespace FinishRecords {
namespace {

using Define::Stage::EventType;
using Define::Stage::StageType;
using MasterQuest = Data::User::Player::MasterQuestData;

Data::User::Player& ThePlayer() { return *Data::UserData::Instance()->mPlayer; }

// The record is queued only if the start response has a session, but the cups are added to the
// player's own score in either case. Both ranks begin as the current one, so no change shows until
// AnswerMaster sets the new rank.
void QueueMaster(WinParamter& win) {
    MasterQuest& quest = *ThePlayer().MasterQuestSaveData;
    const auto session = GetStageContext().MasterQuestPuzzleStartResponse;
    if (session && session->PuzzleSessionRecord)
        quest.AddMasterQuestPuzzleFinishRequestList({.MasterRankingCount = quest.MasterQuestCount,
                                                     .MasterRankingID = session->PuzzleSessionRecord->RankingID,
                                                     .PuzzleSessionID = session->PuzzleSessionRecord->PuzzleSessionID,
                                                     .Score = win.mastercup,
                                                     .StageID = quest.PrevMasterQuestStageID});
    const auto own = quest.GetUserData(ThePlayer().FriendCode);
    if (!own) return;
    win.master_ranking_rank_old = win.master_ranking_rank_new = own->Rank;
    own->Score += win.mastercup;
}

// Does nothing without a battle save or a start response, so Queue can call it without checking
// the kind of stage.
void QueueRaid(int32_t tokens) {
    const auto save = EventProgress::Battle();
    const auto session = GetStageContext().GetCoopMonsterBattlePuzzleStartResponse;
    if (!save || !session) return;
    save->CompetitionPuzzleFinishRequestList.Add({.PuzzleSessionID = session->PuzzleSessionID,
                                                  .ScheduleId = Text(std::to_string(save->ScheduleId)),
                                                  .Score = tokens,
                                                  .StageID = save->CurrentStageDispID});
}

void QueueCompetition(const Shared<Data::User::EventRankingSave>& save,
                      const Shared<tavro_App_API::GetCompetitionPuzzleStartResponse>& start, int32_t score) {
    if (!save || !start) return;
    // The start response holds a list of sessions, so the one that belongs to this save is picked
    // by its ranking ID.
    const auto* session =
        start->PuzzleSessionRecords.Find([&](const auto& record) { return record.RankingID == save->ID; });
    save->AddCompetitionPuzzleFinishRequestList({.PuzzleSessionID = session ? session->PuzzleSessionID : Text(""),
                                                 .RankingID = save->ID,
                                                 .Score = score,
                                                 .StageID = Gains::StageId()});
}

} // namespace

int32_t MasterCups(bool isLossCounted) {
    using Flag = MasterQuest::FlagBit;
    const StageContext& stage = GetStageContext();
    const MasterQuest& quest = *ThePlayer().MasterQuestSaveData;
    if (!stage.IsMasterQuestStage || !quest.IsOn(Flag::MatchingComplete) || !quest.IsOn(Flag::WatchedStartPopup) ||
        GetService().OfflineMode || !stage.MasterQuestPuzzleStartResponse || !stage.mPuzzleStageParData)
        return 0;
    const auto difficulty = static_cast<int32_t>(stage.mPuzzleStageParData->Difficulty);
    // Difficulties 0, 1 and 2 are worth 2, 4 and 6 cups, and other values nothing.
    const int32_t cups = difficulty >= 0 && difficulty <= 2 ? 2 * difficulty + 2 : 0;
    // The full number needs a PlayCount of at most 1 and no loss; otherwise it is halved, so 6
    // becomes 3. With isLossCounted one loss is allowed, so a LosePlayCount of 1 still gives 6.
    return quest.PlayCount <= 1 && quest.LosePlayCount < (isLossCounted ? 2 : 1) ? cups : cups / 2;
}

void Queue(WinParamter& win) {
    const StageContext& stage = GetStageContext();
    const PuzzleLog& log = GetPuzzleLog();
    const Ref<ScheduleManager> events = ScheduleManager::Instance();
    if (stage.IsMasterQuestStage && !GetService().OfflineMode) QueueMaster(win);
    // Tokens from the board and from rewards are sent as one score.
    QueueRaid(EventProgress::BoardTokens(win) + win.rewardEventTokenPoint);
    if (stage.PuzzleSPRankingValidStage) {
        // The race below uses the same count, so a stage that is valid for both puts the same
        // score into two saves.
        QueueCompetition(events->mCurrentSave_SpRanking(), stage.GetSpRankingPuzzleStartResponse, log.use_sp_piece);
        win.sp_ranking_point = log.use_sp_piece;
    }
    if (stage.PuzzleGrunbelRaceValidStage) {
        QueueCompetition(events->mCurrentSave_GrunbelRace(), stage.GetGrunbelRacePuzzleStartResponse, log.use_sp_piece);
        win.grunbelrace_point = log.use_sp_piece;
        // This holds until GoalOf works out the real state, after the record has been sent.
        win.grunbelrace_goal_type = Define::RaceGoalType::Running;
    }
    if (stage.IsPuzzleEatingContestValidStage) {
        QueueCompetition(events->mCurrentSave_EatingContest(), stage.GetEationgContestPuzzleStartResponse,
                         log.eatingContestCounter);
        win.eating_point = log.eatingContestCounter;
    }
}

} // namespace FinishRecords
