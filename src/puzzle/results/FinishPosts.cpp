#include "puzzle/results/FinishPosts.h"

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
#include "session/ServiceState.h"
#include "session/StageContext.h"

namespace FinishPosts {
namespace {

using namespace tavro_App_API;
using Flag = Define::OtherFlag::Id;

Data::UserData& Save() { return *Data::UserData::Instance(); }

// Ends with the answer or the failure; a call that was refused has failed. What is accepted leaves the queue at once,
// before anybody else can send it again.
template <class Answer, class Request>
Task<> Send(ApiCall<Answer, Request> call, Request request,
            std::function<void(const std::type_identity_t<Shared<Answer>>&)> accept) {
    if (GetService().OfflineMode) co_return;
    const Reply<bool> ended;
    const auto take = [accept, tell = ended.Tells(true)](const Shared<Answer>& answer) {
        if (answer && answer->ServerTime > 0) DateTimeUtil::SetServerTime(answer->ServerTime);
        accept(answer);
        tell();
    };
    call(request, {Process, take}, ended.Tells<const Shared<ErrorResponse>&>(false),
         {.Mute = true, .ShowConnect = true});
    co_await ended.Get();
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
    const auto waits = [save](const PostCompetitionPuzzleFinishRequest& request) {
        return save->CompetitionPuzzleFinishRequestList.Find([&](const auto& record) {
            return record.PuzzleSessionID == request.PuzzleSessionID && record.StageID == request.StageID;
        }) != nullptr;
    };
    const auto requests = save->GetCompetitionPuzzleFinishRequestList();
    for (const PostCompetitionPuzzleFinishRequest& request : requests) {
        if (!waits(request)) continue; // the posts of the win before may still be running
        *post.Answer = nullptr;
        co_await Send(post.Call, request, [=](const Shared<PostCompetitionPuzzleFinishResponse>& answer) {
            *post.Answer = answer;
            if (save->RemoveMasterQuestPuzzleFinishRequestList(request)) Save().SaveEventData();
        });
    }
    co_return requests.IsEmpty() || !waits(requests.Last());
}

Task<bool> PostRaid(Shared<Data::User::EventCoopMonsterBattleESSave> save) {
    if (!save) co_return true;
    const auto place = [save](const Data::User::PostRaidPuzzleFinishRequest& record) {
        const auto& queue = save->CompetitionPuzzleFinishRequestList;
        for (int32_t i = 0; i < queue.Count(); ++i)
            if (queue[i].PuzzleSessionID == record.PuzzleSessionID && queue[i].StageID == record.StageID) return i;
        return -1;
    };
    const auto waiting = save->CompetitionPuzzleFinishRequestList;
    for (const Data::User::PostRaidPuzzleFinishRequest& record : waiting) {
        if (place(record) < 0) continue;
        const PostRaidPuzzleFinishRequest request{.PuzzleSessionID = record.PuzzleSessionID,
                                                  .RaidID = record.ScheduleId,
                                                  .Score = record.Score,
                                                  .StageID = Text(std::to_string(record.StageID))};
        co_await Send(ApiRequest::PostRaidPuzzleFinish, request, [=](const Shared<ResponseBase>&) {
            if (place(record) < 0) return;
            save->CompetitionPuzzleFinishRequestList.RemoveAt(place(record));
            Save().SaveEventData();
        });
    }
    co_return save->CompetitionPuzzleFinishRequestList.IsEmpty();
}

Task<bool> PostMasterQuest() {
    const Shared<Data::User::Player::MasterQuestData> quest = Save().mPlayer->MasterQuestSaveData;
    const auto drop = [quest](const PostMasterQuestPuzzleFinishRequest& request) {
        if (!quest->RemoveMasterQuestPuzzleFinishRequestList(request)) return false;
        Save().SavePlayerData();
        return true;
    };
    for (const PostMasterQuestPuzzleFinishRequest& request : quest->GetMasterQuestPuzzleFinishRequestList()) {
        const bool isQueued = quest->MasterQuestPuzzleFinishRequestList.Find(
            [&](const auto& record) { return record.PuzzleSessionID == request.PuzzleSessionID; });
        if (!isQueued || (IsStale(request) && drop(request))) continue;
        co_await Send(ApiRequest::PostMasterQuestPuzzleFinish, request,
                      [=](const Shared<ResponseBase>&) { drop(request); });
        if (IsStale(request)) drop(request);
    }
    co_return quest->MasterQuestPuzzleFinishRequestList.IsEmpty();
}

Level NoteLevel() {
    const StageContext& stage = GetStageContext();
    using Define::Stage::StageType;
    if (StageHooks::IsTestPlay() || stage.IsSubQuestStage) return {};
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
