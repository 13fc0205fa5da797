/*
 * Registers the start of a stage with the server and reports what the player is doing. Open runs
 * three requests side by side, for the master quest, a contest and the cooperative battle. Each
 * clears its own fields in the StageContext and then stores its answer there, so they don't
 * disturb each other. Only the contest decides the result of Open. TellActivity is independent of
 * these and works from the type of the stage.
 */
#include "puzzle/stage/StageSessions.h"

#include "core/DateTimeUtil.h"
#include "design/companions/VisitMyMewkinData.h"
#include "design/events/UserActivityManifest.h"
#include "design/puzzle/StageDatas.h"
#include "engine/async/Reply.h"
#include "engine/text/Format.h"
#include "events/ScheduleManager.h"
#include "puzzle/results/EventProgress.h"
#include "puzzle/results/FinishPosts.h"
#include "save/UserData.h"
#include "save/events/EventCoopMonsterBattleESSave.h"
#include "save/events/EventEatingContestSave.h"
#include "save/events/EventGrunbelRaceSave.h"
#include "save/player/PlayerMasterQuestData.h"
#include "server/ApiRequest.h"
#include "server/BriefCalls.h"
#include "server/ConnectingPanel.h"
#include "server/records/ContestRecords.h"
#include "server/records/ProfileRecords.h"
#include "session/ServiceState.h"
#include "session/StageContext.h"

using namespace tavro_App_API;
using Define::Stage::StageType;

namespace StageSessions {
namespace {

// 5 hours: after a ranking at 10:00, the next is requested from 15:00 on.
constexpr int64_t SecondsBetweenRankings = 18000;

Data::User::Player& ThePlayer() { return *Data::UserData::Instance()->mPlayer; }

// Updates the player's rivals in the master quest. The stage doesn't wait for this.
Task<> RefreshRivals() {
    const Shared<Data::User::Player::MasterQuestData> quest = ThePlayer().MasterQuestSaveData;
    const int64_t now = DateTimeUtil::NowSeconds();
    if (!quest->IsOn(Data::User::Player::MasterQuestData::FlagBit::MatchingComplete) || !quest->IsInPeriod() ||
        now - quest->GetMasterRankingRequestLastTime < SecondsBetweenRankings)
        co_return;
    co_await FinishPosts::PostMasterQuest(); // sends queued wins first, so that the ranking includes them
    const auto answer = co_await ApiRequest::GetMasterRanking.Ask(quest->CurrentMasterQuestVersion,
                                                                  quest->MasterQuestCount, {.Mute = true});
    if (!answer || answer->RankingRecords.IsEmpty()) co_return; // an empty ranking would delete all rivals
    // Read again instead of using quest, because the player's data may have been replaced during
    // the requests above.
    Data::User::Player::MasterQuestData& current = *ThePlayer().MasterQuestSaveData;
    auto& rivals = current.MasterRankingMatchingUserList;
    // Runs backwards, so that RemoveAt only shifts entries that were already visited. The loop
    // updates or removes known rivals; it doesn't add others from the ranking.
    for (int32_t i = rivals.Count() - 1; i >= 0; --i) {
        const auto rival = rivals[i];
        if (!rival) continue;
        const auto isRival = [&](const MasterUserRecord& record) { return record.FriendID == rival->FriendID; };
        const MasterUserRecord* record = answer->RankingRecords.Find(isRival);
        if (!record) {
            rivals.RemoveAt(i);
            continue;
        }
        rival->Score = record->Score;
        rival->RirePower = record->RirePower;
        // The player is in this list too. That entry takes its UserMewkinData from the local data
        // instead of the answer.
        if (rival->FriendID == ThePlayer().FriendCode)
            rival->UserMewkinData->Copy(New<VisitMyMewkinData>(VisitMyMewkinData::OfPlayer()));
    }
    // Set only after a usable answer, so that a failed request doesn't start the waiting time and
    // the next stage can try again.
    current.GetMasterRankingRequestLastTime = DateTimeUtil::NowSeconds();
    current.MasterRankingMatchingUserListSort();
    Data::UserData::Instance()->SavePlayerData();
}

Task<> OpenMasterQuest() {
    StageContext& stage = GetStageContext();
    // Cleared before the checks, or an early return would leave the answer for the previous stage
    // in place.
    stage.MasterQuestPuzzleStartResponse = nullptr;
    const bool isOfMap = stage.mStageType == StageType::Normal || stage.mStageType == StageType::EndContents;
    const Data::User::Player::MasterQuestData& quest = *ThePlayer().MasterQuestSaveData;
    if (!stage.IsMasterQuestStage || !isOfMap || GetService().OfflineMode ||
        DateTimeUtil::NowSeconds() >= quest.InvalidAt)
        co_return;
    StartProcessTask(RefreshRivals());
    stage.MasterQuestPuzzleStartResponse = co_await BriefCalls::AskAnyway(
        ApiRequest::GetMasterQuestPuzzleStart, quest.CurrentMasterQuestVersion, quest.PrevMasterQuestStageID);
}

// A ranking that counts all stages. If several are running, only the first one gets a session.
struct Contest {
    Shared<Data::User::EventRankingSave> Save;
    const ApiCall<GetCompetitionPuzzleStartResponse, int32_t>* Start = nullptr;
    // These two point to members of StageContext, so that OpenContest can store the answer and the
    // flag of any contest with the same code.
    Shared<GetCompetitionPuzzleStartResponse> StageContext::*Answer = nullptr;
    bool StageContext::*IsValid = nullptr;
};

Contest FindContest() {
    const StageType type = GetStageContext().mStageType;
    const bool counts = type == StageType::Normal || type == StageType::EndContents || type == StageType::Emergency ||
                        (type == StageType::Event && !GetStageContext().IsBeginnerEventStage());
    if (!counts || !ScheduleManager::IsExist()) return {};
    const Ref<ScheduleManager> schedules = ScheduleManager::Instance();
    // The order sets the priority: if the first and the third can be played, the first is
    // returned. An empty Save in the result means that there is none.
    for (const Contest& contest : {
             Contest{schedules->mCurrentSave_SpRanking(), &ApiRequest::GetCompetitionPuzzleStart,
                     &StageContext::GetSpRankingPuzzleStartResponse, &StageContext::PuzzleSPRankingValidStage},
             Contest{schedules->mCurrentSave_GrunbelRace(), &ApiRequest::GetCompetitionRacePuzzleStart,
                     &StageContext::GetGrunbelRacePuzzleStartResponse, &StageContext::PuzzleGrunbelRaceValidStage},
             Contest{schedules->mCurrentSave_EatingContest(), &ApiRequest::GetCompetitionEatingPuzzleStart,
                     &StageContext::GetEationgContestPuzzleStartResponse,
                     &StageContext::IsPuzzleEatingContestValidStage},
         })
        if (contest.Save && contest.Save->IsPlayEnable()) return contest;
    return {};
}

// False only if the server answered without a session for this contest. Without a contest, offline
// or without an answer, the result is true and the stage is played without one.
Task<bool> OpenContest() {
    StageContext& stage = GetStageContext();
    stage.GetSpRankingPuzzleStartResponse = stage.GetGrunbelRacePuzzleStartResponse =
        stage.GetEationgContestPuzzleStartResponse = nullptr;
    stage.PuzzleSPRankingValidStage = stage.PuzzleGrunbelRaceValidStage = stage.IsPuzzleEatingContestValidStage = false;
    const Contest contest = FindContest();
    if (!contest.Save || GetService().OfflineMode) co_return true;
    const auto answer = co_await BriefCalls::AskAnyway(*contest.Start, stage.mStage ? stage.mStage->stageid : 0);
    if (!answer) co_return true;
    stage.*contest.Answer = answer;
    // Set as soon as there is an answer, even if it has no session for this contest and the result
    // is false.
    stage.*contest.IsValid = true;
    // The answer may hold sessions of several rankings, so the first record alone wouldn't prove a
    // place in this one.
    const auto isOfIt = [&](const PuzzleSessionRecord& record) { return record.RankingID == contest.Save->ID; };
    co_return answer->PuzzleSessionRecords.Find(isOfIt) != nullptr;
}

Task<> OpenBattle() {
    StageContext& stage = GetStageContext();
    stage.GetCoopMonsterBattlePuzzleStartResponse = nullptr;
    const auto save = ScheduleManager::IsExist() ? EventProgress::Battle() : nullptr;
    if (!save || GetService().OfflineMode) co_return;
    stage.GetCoopMonsterBattlePuzzleStartResponse = co_await BriefCalls::AskAnyway(
        ApiRequest::GetRaidPuzzleStart, ToText(save->ScheduleId), ToText(save->CurrentStageDispID));
}

// Empty for stages that aren't reported. The type of the event matters only for event stages,
// which leave the first switch by break and reach the second.
Nullable<UserActivityManifest::TYPE> Activity() {
    using enum Define::Stage::EventType;
    using TYPE = UserActivityManifest::TYPE;
    switch (GetStageContext().mStageType) {
        case StageType::Normal: return TYPE::QUEST;
        // The same type of stage is reported differently depending on whether the player's master
        // quest is active.
        case StageType::Emergency: return ThePlayer().IsMasterQuestActive() ? TYPE::MASTER_QUEST : TYPE::QUEST;
        case StageType::EndContents: return TYPE::MASTER_QUEST;
        case StageType::Sub: return TYPE::SUB_QUEST;
        case StageType::Event: break;
        default: return {};
    }
    switch (GetStageContext().mEventType) {
        case BeginnerEvent: return TYPE::QUEST;
        case SeasonPassES: return TYPE::SEASON_QUEST;
        case Bingo: return TYPE::BINGO_QUEST;
        case CoopMonsterBattleES: return TYPE::COOP_QUEST;
        default: return {};
    }
}

} // namespace

Task<bool> Open() {
    const ConnectingPanel::Held sign(false); // appears if it takes long
    // In parallel, so that the player only waits for the slowest request.
    const Task<> quest = StartProcessTask(OpenMasterQuest()), battle = StartProcessTask(OpenBattle());
    const bool hasPlace = co_await OpenContest();
    // Both have to end before Open returns, since the stage would otherwise start while their
    // answers are still missing from the StageContext. This holds even if the contest has no
    // place.
    co_await quest;
    co_await battle;
    co_return hasPlace;
}

void TellActivity() {
    const Nullable<UserActivityManifest::TYPE> type = Activity();
    const int64_t now = DateTimeUtil::NowSeconds();
    // The player's data decides whether this type is due again. If not, nothing is saved or sent.
    if (!type.HasValue() || !ThePlayer().IsSendUserActivity(type.Value(), now)) return;
    // Every reported activity also counts as a login. Both are marked before the JSON is made
    // below, so that it can include them.
    for (const auto done : {UserActivityManifest::TYPE::LOGIN, type.Value()}) ThePlayer().SetUserActivity(done, now);
    Data::UserData::Instance()->SavePlayerData();
    // Nobody waits for this request, and its callbacks are empty. The activity is already saved,
    // so a failure here doesn't undo it.
    if (!GetService().OfflineMode)
        ApiRequest::PutMeActivity({.ActivityData = ThePlayer().GetMyActivityJson()}, {}, {}, {.Mute = true});
}

} // namespace StageSessions
