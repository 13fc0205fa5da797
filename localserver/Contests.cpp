#include "Accounts.h"
#include "server/records/ContestRecords.h"

using AppServer::API;
using namespace tavro_App_API;

namespace {

constexpr int64_t RoundSeconds = 7 * 86400, ResultSeconds = 2 * 86400;
constexpr int GroupSize = 20;

struct Score {
    int32_t Points = 0, At = 0;
    DESCRIBED(Score);
};

// Everybody in a ranking, with all the points since it began.
void AddScore(Call& call, const Text& ranking, int32_t points) {
    Score score = call.Data.Get<Score>("", "ranking " + ranking, call.Player);
    score.Points += points;
    score.At = static_cast<int32_t>(call.Now);
    call.Data.Put("", "ranking " + ranking, call.Player, score);
}

template <class Record>
List<Record> Standings(const Call& call, const Text& ranking) {
    List<Record> standings = List<Record>::Empty();
    for (const auto& [player, score] : call.Data.All<Score>("", "ranking " + ranking)) {
        const UserInfoResponse profile = GetProfile(call.Data, player);
        Record record;
        record.ActivityData = profile.ActivityData;
        record.FriendID = player;
        record.RirePower = profile.RirePower;
        record.Score = score.Points;
        record.UpdatedAt = score.At;
        standings.Add(record);
    }
    standings.Sort([](const Record& a, const Record& b) { return a.Score > b.Score; });
    return standings;
}

// The players who are there, and made-up rivals for the free places.
template <class User>
List<User> Group(Call& call, const Text& ranking) {
    AddScore(call, ranking, 0);
    List<User> group;
    for (const Store::Entry& entry : call.Data.AllTexts("", "ranking " + ranking))
        if (entry.Name != call.Player) group.Add({entry.Name, GetProfile(call.Data, entry.Name).Name});
    while (group.Count() < GroupSize - 1) group.Add({"rival" + ToText(group.Count()) + "tk__", ""});
    return group;
}

Text OpenSession(Call& call, const Text& ranking) {
    const Text session = RandomCode(4);
    call.Data.PutText(call.Player, "puzzle", session, ranking);
    return session;
}
// A score counts once, however often it arrives.
void CloseSession(Call& call, const Text& session, const Text& ranking, int32_t points) {
    if (call.Data.GetText(call.Player, "finished-puzzle", session) == ranking) return;
    if (call.Data.GetText(call.Player, "puzzle", session) != ranking) throw Refusal{400};
    call.Data.Remove(call.Player, "puzzle", session);
    call.Data.PutText(call.Player, "finished-puzzle", session, ranking);
    AddScore(call, ranking, points);
}

Operation Matches() {
    return Does<PostCompetitionRankingMatchingResponse>([](Call& call, PostCompetitionRankingMatchingResponse& answer) {
        const Text ranking = call.Read<PostCompetitionRankingMatchingRequest>().RankingID;
        call.Data.PutText(call.Player, "entered", ranking, "1");
        answer.CompetitionRankingMatchingUsers = Group<CompetitionRankingMatchingUsers>(call, ranking);
        answer.RankingCount = 1;
        answer.ScoreUpperLimit = 1000000;
    });
}
Operation StartsPuzzle() {
    return Does<GetCompetitionPuzzleStartResponse>([](Call& call, GetCompetitionPuzzleStartResponse& answer) {
        for (const Store::Entry& entry : call.Data.AllTexts(call.Player, "entered"))
            answer.PuzzleSessionRecords.Add({OpenSession(call, entry.Name), entry.Name});
    });
}
Operation FinishesPuzzle() {
    return Does<PostCompetitionPuzzleFinishResponse>([](Call& call, PostCompetitionPuzzleFinishResponse& answer) {
        const auto request = call.Read<PostCompetitionPuzzleFinishRequest>();
        CloseSession(call, request.PuzzleSessionID, request.RankingID, request.Score);
        answer.RankingRecords = Standings<CompetitionUserRecord>(call, request.RankingID);
    });
}
Operation GivesRanking() {
    return Does<GetCompetitionRankingResponse>([](Call& call, GetCompetitionRankingResponse& answer) {
        answer.RankingCount = 1;
        answer.RankingRecords = Standings<CompetitionUserRecord>(call, call.Inputs[0]);
    });
}

void DescribeRuins(Call& call, GetSearchEventStatusResponse& answer) {
    for (const auto& [ruin, info] : call.Data.All<UnexploredInfo>(call.Player, "dig " + call.Inputs[0]))
        answer.Unexplored.Add(info);
}

} // namespace

DESCRIBE(Score, FIELD(Points), FIELD(At));

void AddContests(Operations& operations) {
    const struct {
        API Match, Start, Finish, Ranking;
    } kinds[] = {{API::PostCompetitionRankingMatching, API::GetCompetitionPuzzleStart, API::PostCompetitionPuzzleFinish,
                  API::GetCompetitionRanking},
                 {API::PostCompetitionRaceRankingMatching, API::GetCompetitionRacePuzzleStart,
                  API::PostCompetitionRacePuzzleFinish, API::GetCompetitionRaceRanking},
                 {API::PostCompetitionEatingRankingMatching, API::GetCompetitionEatingPuzzleStart,
                  API::PostCompetitionEatingPuzzleFinish, API::GetCompetitionEatingRanking}};
    for (const auto& kind : kinds) {
        operations.Put(kind.Match, Matches());
        operations.Put(kind.Start, StartsPuzzle());
        operations.Put(kind.Finish, FinishesPuzzle());
        operations.Put(kind.Ranking, GivesRanking());
    }
    operations.Put(API::PutDebugCompetitionReset, Does<ResponseBase>([](Call& call, ResponseBase&) {
                       call.Data.RemoveAll("", "ranking " + call.Read<PutDebugCompetitionResetRequest>().RankingID);
                   }));

    operations.Put(API::PostMasterRankingMatching,
                   Does<PostMasterRankingMatchingResponse>([](Call& call, PostMasterRankingMatchingResponse& answer) {
                       const auto request = call.Read<PostMasterRankingMatchingRequest>();
                       const int64_t start = call.Now / RoundSeconds * RoundSeconds;
                       answer.ValidAt = static_cast<int32_t>(start);
                       answer.InvalidAt = static_cast<int32_t>(start + RoundSeconds);
                       answer.BufferedAt = static_cast<int32_t>(start + RoundSeconds + ResultSeconds);
                       answer.MasterRankingMatchingUsers =
                           Group<MasterRankingMatchingUser>(call, request.MasterRankingID);
                   }));
    operations.Put(API::GetMasterQuestPuzzleStart,
                   Does<GetMasterQuestPuzzleStartResponse>([](Call& call, GetMasterQuestPuzzleStartResponse& answer) {
                       answer.PuzzleSessionRecord = New<PuzzleSessionRecord>();
                       answer.PuzzleSessionRecord->PuzzleSessionID = OpenSession(call, call.Inputs[0]);
                       answer.PuzzleSessionRecord->RankingID = call.Inputs[0];
                   }));
    operations.Put(API::PostMasterQuestPuzzleFinish, Does<ResponseBase>([](Call& call, ResponseBase&) {
                       const auto request = call.Read<PostMasterQuestPuzzleFinishRequest>();
                       CloseSession(call, request.PuzzleSessionID, request.MasterRankingID, request.Score);
                   }));
    operations.Put(API::GetMasterRanking,
                   Does<GetMasterRankingResponse>([](Call& call, GetMasterRankingResponse& answer) {
                       answer.RankingRecords = Standings<MasterUserRecord>(call, call.Inputs[0]);
                   }));

    operations.Put(API::GetRaidPuzzleStart,
                   Does<GetRaidPuzzleStartResponse>([](Call& call, GetRaidPuzzleStartResponse& answer) {
                       answer.PuzzleSessionID = OpenSession(call, call.Inputs[0]);
                   }));
    operations.Put(API::PostRaidPuzzleFinish, Does<ResponseBase>([](Call& call, ResponseBase&) {
                       const auto request = call.Read<PostRaidPuzzleFinishRequest>();
                       CloseSession(call, request.PuzzleSessionID, request.RaidID, request.Score);
                   }));
    operations.Put(API::PostRaidPuzzleDoubleUp, Does<ResponseBase>([](Call& call, ResponseBase&) {
                       const auto request = call.Read<PostRaidDoubleUpRequest>();
                       AddScore(call, request.RaidID, request.Score);
                   }));
    operations.Put(API::PostRaidTeamEdit,
                   Does<PostRaidTeamEditResponse>([](Call& call, PostRaidTeamEditResponse& answer) {
                       AddScore(call, call.Read<PostRaidTeamEditRequest>().RaidID, 0);
                       const UserInfoResponse me = GetProfile(call.Data, call.Player);
                       answer.UserList.Add({.MewkinData = me.MewkinData, .FriendID = call.Player, .Name = me.Name});
                   }));
    operations.Put(API::PostRaidStatus, Does<PostRaidStatusResponse>([](Call& call, PostRaidStatusResponse& answer) {
                       const Text raid = call.Read<PostRaidStatusRequest>().RaidID;
                       for (const auto& [player, score] : call.Data.All<Score>("", "ranking " + raid))
                           answer.FriendList.Add(
                               {.FriendID = player, .Name = GetProfile(call.Data, player).Name, .Score = score.Points});
                   }));

    operations.Put(API::GetSearchEventStatus, Does<GetSearchEventStatusResponse>(DescribeRuins));
    operations.Put(API::PostSearchEventDig,
                   Does<PostSearchEventDigResponse>([](Call& call, PostSearchEventDigResponse& answer) {
                       const auto request = call.Read<PostSearchEventDigRequest>();
                       const Text event = "dig " + request.EventID, ruin = ToText(request.UnexploredID);
                       auto info = call.Data.Get<UnexploredInfo>(call.Player, event, ruin);
                       info.UnexploredID = request.UnexploredID;
                       info.SelfDigCount += request.Count;
                       call.Data.Put(call.Player, event, ruin, info);
                       answer.SelfDigCount = info.SelfDigCount;
                   }));
    operations.Put(API::PutSearchEventStatus, Does<ResponseBase>([](Call& call, ResponseBase&) {
                       const auto request = call.Read<PutSearchEventStatusRequest>();
                       for (const RestoreUnexplored& ruin : request.RestoreUnexploredSlice)
                           call.Data.Put(call.Player, "dig " + request.EventID, ToText(ruin.UnexploredID),
                                         UnexploredInfo{.FriendDigCount = ruin.FriendDigCount,
                                                        .SelfDigCount = ruin.SelfDigCount,
                                                        .UnexploredID = ruin.UnexploredID});
                   }));
    operations.Put(API::PutDebugSearchEventReset, Does<ResponseBase>([](Call& call, ResponseBase&) {
                       call.Data.RemoveAll(call.Player, "dig " + call.Read<PutDebugSearchEventResetRequest>().EventID);
                   }));
}
