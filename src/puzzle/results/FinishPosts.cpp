#include "puzzle/results/FinishPosts.h"

#include "app/ServiceState.h"
#include "app/StageContext.h"
#include "core/DateTimeUtil.h"
#include "core/define/OtherFlag.h"
#include "core/define/Stage.h"
#include "core/hooks/StageHooks.h"
#include "engine/async/Reply.h"
#include "save/UserData.h"
#include "save/events/EventCoopMonsterBattleESSave.h"
#include "save/events/EventRankingSave.h"
#include "save/player/PlayerMasterQuestData.h"
#include "server/ApiRequest.h"
#include "server/records/ContestRecords.h"
#include "server/records/ProfileRecords.h"

namespace FinishPosts {
namespace {

using namespace tavro_App_API;
using Flag = Define::OtherFlag::Id;

Data::UserData& Save() { return *Data::UserData::Instance(); }

// Whether the server has accepted it. A call that was refused has not.
template <class Answer, class Request>
Task<bool> Send(ApiCall<Answer, Request> call, Request request, Shared<Answer>* answer = nullptr) {
    if (answer) *answer = nullptr;
    if (GetService().OfflineMode) co_return false;
    const Reply<bool> accepted;
    const auto take = [answer, tell = accepted.Tells(true)](const Shared<Answer>& record) {
        if (answer) *answer = record;
        if (record && record->ServerTime > 0) DateTimeUtil::SetServerTime(record->ServerTime);
        tell();
    };
    call(request, {Process, take}, accepted.Tells<const Shared<ErrorResponse>&>(false),
         {.Mute = true, .ShowConnect = true});
    co_return co_await accepted.Get();
}

struct ContestCall {
    ApiCall<PostCompetitionPuzzleFinishResponse, PostCompetitionPuzzleFinishRequest> Call;
    Shared<PostCompetitionPuzzleFinishResponse>* Answer;
};
ContestCall CallOf(Contest contest) {
    StageContext& stage = GetStageContext();
    switch (contest) {
        case Contest::SpRanking:
            return {ApiRequest::PostCompetitionPuzzleFinish, &stage.PostSpRankingPuzzleFinishResponse};
        case Contest::GrunbelRace:
            return {ApiRequest::PostCompetitionRacePuzzleFinish, &stage.PostGrunbelRacePuzzleFinishResponse};
        case Contest::EatingContest: break;
    }
    return {ApiRequest::PostCompetitionEatingPuzzleFinish, &stage.PostEationgContestPuzzleFinishResponse};
}

bool IsStale(const PostMasterQuestPuzzleFinishRequest& request) {
    const Data::User::Player::MasterQuestData& quest = *Save().mPlayer->MasterQuestSaveData;
    const int64_t now = DateTimeUtil::NowSeconds();
    return request.MasterRankingID != quest.CurrentMasterQuestVersion ||
           (now > quest.InvalidAt && now > quest.BufferedAt) || request.MasterRankingCount != quest.MasterQuestCount;
}

} // namespace

Task<bool> PostContest(Contest contest, Shared<Data::User::EventRankingSave> save) {
    if (!save) co_return true;
    const ContestCall post = CallOf(contest);
    *post.Answer = nullptr;
    for (const PostCompetitionPuzzleFinishRequest& request : save->GetCompetitionPuzzleFinishRequestList()) {
        // The posts of the win before may still be running.
        const bool isQueued = save->CompetitionPuzzleFinishRequestList.Find([&](const auto& record) {
            return record.PuzzleSessionID == request.PuzzleSessionID && record.StageID == request.StageID;
        });
        if (!isQueued || !co_await Send(post.Call, request, post.Answer)) continue;
        if (save->RemoveMasterQuestPuzzleFinishRequestList(request)) Save().SaveEventData();
    }
    co_return save->CompetitionPuzzleFinishRequestList.IsEmpty();
}

Task<bool> PostRaid(Shared<Data::User::EventCoopMonsterBattleESSave> save) {
    if (!save) co_return true;
    auto& queue = save->CompetitionPuzzleFinishRequestList;
    const auto isSame = [](const auto& a, const auto& b) {
        return a.PuzzleSessionID == b.PuzzleSessionID && a.StageID == b.StageID && a.Score == b.Score;
    };
    const auto waiting = queue;
    for (const auto& record : waiting) {
        const auto find = [&] {
            for (int32_t i = 0; i < queue.Count(); ++i)
                if (isSame(queue[i], record)) return i;
            return -1;
        };
        if (find() < 0) continue;
        const PostRaidPuzzleFinishRequest request{.PuzzleSessionID = record.PuzzleSessionID,
                                                  .RaidID = record.ScheduleId,
                                                  .Score = record.Score,
                                                  .StageID = Text(std::to_string(record.StageID))};
        if (!co_await Send(ApiRequest::PostRaidPuzzleFinish, request)) continue;
        if (const int32_t at = find(); at >= 0) {
            queue.RemoveAt(at);
            Save().SaveEventData();
        }
    }
    co_return queue.IsEmpty();
}

Task<bool> PostMasterQuest() {
    const Shared<Data::User::Player::MasterQuestData> quest = Save().mPlayer->MasterQuestSaveData;
    const auto drop = [&](const PostMasterQuestPuzzleFinishRequest& request) {
        if (!quest->RemoveMasterQuestPuzzleFinishRequestList(request)) return false;
        Save().SavePlayerData();
        return true;
    };
    for (const PostMasterQuestPuzzleFinishRequest& request : quest->GetMasterQuestPuzzleFinishRequestList()) {
        const bool isQueued = quest->MasterQuestPuzzleFinishRequestList.Find(
            [&](const auto& record) { return record.PuzzleSessionID == request.PuzzleSessionID; });
        if (!isQueued || (IsStale(request) && drop(request))) continue;
        const bool isAccepted = co_await Send(ApiRequest::PostMasterQuestPuzzleFinish, request);
        if (isAccepted || IsStale(request)) drop(request);
    }
    co_return quest->MasterQuestPuzzleFinishRequestList.IsEmpty();
}

Level NoteLevel() {
    const StageContext& stage = GetStageContext();
    using Define::Stage::StageType;
    if (StageHooks::IsStageEditorTestPlay() || stage.IsSubQuestStage) return {};
    if (stage.mStageType != StageType::Normal && stage.mStageType != StageType::EndContents) return {};
    Data::User::Player& player = *Save().mPlayer;
    if (GetService().OfflineMode) {
        player.OtherFlag.On(Flag::OfflineAPIRequest);
        return {};
    }
    player.LastPutMeLevel = DateTimeUtil::Now();
    const int32_t quest = player.MasterQuestSaveData->CurrentMasterQuestID;
    return {player.CurrentStageDisplayID(), stage.IsMasterQuestStage ? quest + 1 : quest, true};
}

void SendLevel(const Level& level) {
    if (!level.IsDue) return;
    const auto owe = [] {
        Save().mPlayer->OtherFlag.On(Flag::OfflineAPIRequest);
        Save().SavePlayerData();
    };
    if (!ApiRequest::PutMeLevel({.Level = level.Stage, .MasterQuestLevel = level.MasterQuest}, {}, {Process, owe},
                                {.Mute = true}))
        owe(); // refused
}

} // namespace FinishPosts
