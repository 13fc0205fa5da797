/*
 * Empties the saved queues of finish records by sending them one by one, and reports what is left.
 * The public Post functions hand a round to InTurn, which keeps rounds of one kind from
 * overlapping. The round awaits Send record by record, and the accept handler takes the record out
 * of the save. A refused record stays queued and the round goes on, while an unanswered one stops
 * further sending. RestOf then turns the state of the queue and the result of the round into a
 * Rest. The player's level goes its own way: NoteLevel before the save, SendLevel after it.
 */
#include "puzzle/results/FinishPosts.h"

#include "core/DateTimeUtil.h"
#include "core/define/OtherFlag.h"
#include "core/define/Stage.h"
#include "core/hooks/StageHooks.h"
#include "engine/values/Static.h"
#include "save/UserData.h"
#include "save/events/EventCoopMonsterBattleESSave.h"
#include "save/events/EventRankingSave.h"
#include "save/player/PlayerMasterQuestData.h"
#include "server/ApiRequest.h"
#include "server/BriefCalls.h"
#include "server/records/ContestRecords.h"
#include "server/records/ProfileRecords.h"
#include "server/records/SessionRecords.h"
#include "session/ServiceState.h"
#include "session/StageContext.h"

namespace FinishPosts {
namespace {

using namespace tavro_App_API;
using Flag = Define::OtherFlag::Id;

Data::UserData& Save() { return *Data::UserData::Instance(); }

// If there is no response, the round ends, since the next request would take just as long.
enum class Outcome : uint8_t { Unanswered, Refused, Accepted };

// Sends a record. If it is accepted, it is removed from the queue at once, even if the caller no longer waits.
template <class Answer, class Request>
Task<Outcome> Send(ApiCall<Answer, Request> call, Request request,
                   std::function<void(const std::type_identity_t<Shared<Answer>>&)> accept) {
    return BriefCalls::Send<Outcome>(call.Name, [=](const Reply<Outcome>& ended) {
        // The handlers run after this lambda has returned, so they hold a copy of the callback and
        // not a reference to it.
        const Callback<Outcome> tell = ended;
        const auto take = [accept, tell](const Shared<Answer>& answer) {
            if (answer && answer->ServerTime > 0) DateTimeUtil::SetServerTime(answer->ServerTime);
            // accept comes before tell, so that a caller that resumes finds the record already
            // gone from the queue.
            accept(answer);
            tell(Outcome::Accepted);
        };
        const auto fail = [tell](const Shared<ErrorResponse>& error) {
            // Without an error object the status counts as 0, which is unanswered like 502 to 504.
            // A 400 or a 500 gives Refused, so the round goes on with the next record.
            const int32_t status = error ? error->Status : 0;
            // A proxy may respond in place of a server that can't be reached.
            const bool isAway = status <= 0 || (status >= 502 && status <= 504);
            tell(isAway ? Outcome::Unanswered : Outcome::Refused);
        };
        return call(request, {Process, take}, {Process, fail}, {.Mute = true});
    });
}

// Runs the rounds of one kind one after the other. A caller that comes during a round waits for its end first, so that
// all wins count for it. A round continues even if the caller's screen closes. Returns true if the server has received
// all records.
Task<bool> InTurn(const char* kind, Task<bool> round) {
    // Offline the round isn't started, so records that are still queued are reported as Unheard.
    if (GetService().OfflineMode) co_return false;
    // The key is the name of the API call, so rounds of different calls don't wait for each other.
    // A finished task stays here until the next round of its kind replaces it.
    static Static<Dict<Text, Task<bool>>> s_Rounds{Dict<Text, Task<bool>>::Empty()};
    const auto isRunning = [=] {
        const Task<bool>* running = s_Rounds.Find(kind);
        return running && running->IsRunning();
    };
    co_await Until([&] { return !isRunning(); });
    // There must be no co_await between the end of the wait and this line, or two callers could
    // both start a round.
    s_Rounds.Put(kind, StartProcessTask(round));
    // A later caller may replace the entry once this round has ended, so this one keeps its own
    // task to read the result from.
    const Task<bool> running = s_Rounds[kind];
    co_await Until([=] { return !running.IsRunning(); });
    co_return running.Result() && *running.Result();
}

// An empty queue gives None even if the round failed. If a record is left, isHeard tells a refusal
// from a round that was cut short.
Rest RestOf(bool isWaiting, bool isHeard) { return !isWaiting ? Rest::None : isHeard ? Rest::Refused : Rest::Unheard; }

// Joins a contest's API call with the field of the StageContext that keeps its response, from
// which FinishRecords later takes the scores.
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

// A record is stale if its ranking or count isn't the current one, or if both end times have
// passed. With InvalidAt 100 and BufferedAt 200 it can still be sent at 150 and at 200, but not at
// 201.
bool IsStale(const PostMasterQuestPuzzleFinishRequest& request) {
    const Data::User::Player::MasterQuestData& quest = *Save().mPlayer->MasterQuestSaveData;
    const int64_t now = DateTimeUtil::NowSeconds();
    return request.MasterRankingID != quest.CurrentMasterQuestVersion ||
           (now > quest.InvalidAt && now > quest.BufferedAt) || request.MasterRankingCount != quest.MasterQuestCount;
}

// Session and stage together identify a record, here and in TellRaid.
bool Waits(const Data::User::EventRankingSave& save, const PostCompetitionPuzzleFinishRequest& request) {
    return save.CompetitionPuzzleFinishRequestList.Find([&](const auto& record) {
        return record.PuzzleSessionID == request.PuzzleSessionID && record.StageID == request.StageID;
    }) != nullptr;
}

// The stored response is cleared before each send, so that after a refusal no response to an
// earlier record remains.
Task<bool> TellContest(Contest contest, Shared<Data::User::EventRankingSave> save) {
    const ContestCall post = CallOf(contest);
    for (const PostCompetitionPuzzleFinishRequest& request : save->GetCompetitionPuzzleFinishRequestList()) {
        if (!Waits(*save, request)) continue; // the race has ended meanwhile
        *post.Answer = nullptr;
        const Outcome outcome =
            co_await Send(post.Call, request, [=](const Shared<PostCompetitionPuzzleFinishResponse>& answer) {
                *post.Answer = answer;
                if (save->RemoveMasterQuestPuzzleFinishRequestList(request)) Save().SaveEventData();
            });
        // This record and the ones after it stay queued for a later round.
        if (outcome == Outcome::Unanswered) co_return false;
    }
    co_return true;
}

Task<bool> TellRaid(Shared<Data::User::EventCoopMonsterBattleESSave> save) {
    using Record = Data::User::PostRaidPuzzleFinishRequest;
    // The loop needs a copy, because drop removes entries from the queue while it runs.
    const auto waiting = save->CompetitionPuzzleFinishRequestList;
    for (const Record& record : waiting) {
        const auto drop = [=](const Shared<ResponseBase>&) {
            auto& queue = save->CompetitionPuzzleFinishRequestList;
            // Goes backwards, so that RemoveAt doesn't shift entries that are still to be checked.
            // Duplicates of the record are removed too.
            for (int32_t i = queue.Count() - 1; i >= 0; --i)
                if (queue[i].PuzzleSessionID == record.PuzzleSessionID && queue[i].StageID == record.StageID)
                    queue.RemoveAt(i);
            Save().SaveEventData();
        };
        const PostRaidPuzzleFinishRequest win{record.PuzzleSessionID, record.ScheduleId, record.Score,
                                              ToText(record.StageID)};
        if (co_await Send(ApiRequest::PostRaidPuzzleFinish, win, drop) == Outcome::Unanswered) co_return false;
    }
    co_return true;
}

Task<bool> TellMasterQuest() {
    const Shared<Data::User::Player::MasterQuestData> quest = Save().mPlayer->MasterQuestSaveData;
    const auto drop = [quest](const PostMasterQuestPuzzleFinishRequest& request) {
        if (quest->RemoveMasterQuestPuzzleFinishRequestList(request)) Save().SavePlayerData();
    };
    bool isSilent = false;
    // After an unanswered request the loop goes on without sending, because stale records further
    // back must still be dropped.
    for (const PostMasterQuestPuzzleFinishRequest& request : quest->GetMasterQuestPuzzleFinishRequestList()) {
        if (!IsStale(request) && !isSilent) {
            const Outcome outcome = co_await Send(ApiRequest::PostMasterQuestPuzzleFinish, request,
                                                  [=](const Shared<ResponseBase>&) { drop(request); });
            isSilent = outcome == Outcome::Unanswered;
        }
        // Checked again, since the ranking can end during the wait above. A record that was
        // refused and has become stale is dropped here.
        if (IsStale(request)) drop(request);
    }
    co_return !isSilent;
}

} // namespace

Task<Rest> PostContest(Contest contest, Shared<Data::User::EventRankingSave> save) {
    if (!save) co_return Rest::None;
    // The response of an earlier stage is cleared, so that it can't be taken for a new one if no
    // record is accepted now.
    const ContestCall post = CallOf(contest);
    *post.Answer = nullptr;
    // Taken before the round, so that its last entry is the newest win. Only that one decides the
    // result: if the first of three records is refused and the last accepted, this returns None.
    const auto requests = save->GetCompetitionPuzzleFinishRequestList();
    const bool isHeard = co_await InTurn(post.Call.Name, TellContest(contest, save));
    co_return RestOf(!requests.IsEmpty() && Waits(*save, requests.Last()), isHeard);
}

Task<Rest> PostRaid(Shared<Data::User::EventCoopMonsterBattleESSave> save) {
    if (!save) co_return Rest::None;
    const bool isHeard = co_await InTurn(ApiRequest::PostRaidPuzzleFinish.Name, TellRaid(save));
    // Unlike in contests, any record that is left counts here, even an older one.
    co_return RestOf(!save->CompetitionPuzzleFinishRequestList.IsEmpty(), isHeard);
}

Task<Rest> PostMasterQuest() {
    const bool isHeard = co_await InTurn(ApiRequest::PostMasterQuestPuzzleFinish.Name, TellMasterQuest());
    co_return RestOf(!Save().mPlayer->MasterQuestSaveData->MasterQuestPuzzleFinishRequestList.IsEmpty(), isHeard);
}

Level NoteLevel() {
    const StageContext& stage = GetStageContext();
    using Define::Stage::StageType;
    if (StageHooks::IsTestPlay() || stage.IsSubQuestStage) return {};
    if (stage.mStageType != StageType::Normal && stage.mStageType != StageType::EndContents) return {};
    Data::User::Player& player = *Save().mPlayer;
    // Offline the level is owed: the save that follows writes the flag, and the empty Level makes
    // SendLevel do nothing.
    if (GetService().OfflineMode) {
        player.OtherFlag.On(Flag::OfflineAPIRequest);
        return {};
    }
    player.LastPutMeLevel = DateTimeUtil::Now();
    const int32_t quest = player.MasterQuestSaveData->CurrentMasterQuestID;
    // With a quest ID of 4, a master quest stage gives 5 and another stage gives 4.
    return {player.CurrentStageDisplayID(), stage.IsMasterQuestStage ? quest + 1 : quest, true};
}

void SendLevel(const Level& level) {
    if (!level.IsDue) return;
    // This runs after the caller's save, so it has to write the flag itself.
    const auto owe = [] {
        Save().mPlayer->OtherFlag.On(Flag::OfflineAPIRequest);
        Save().SavePlayerData();
    };
    if (!ApiRequest::PutMeLevel({.Level = level.Stage, .MasterQuestLevel = level.MasterQuest}, {}, {Process, owe},
                                {.Mute = true}))
        owe(); // the request was refused
}

} // namespace FinishPosts
