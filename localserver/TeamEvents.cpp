#include "Accounts.h"
#include "Friends.h"
#include "Neighbours.h"
#include "Scores.h"
#include "server/Api.h"
#include "server/records/ContestRecords.h"

using AppServer::API;
using namespace tavro_App_API;

namespace {

// --- The raid: a team of four collects tokens for one mission after another

constexpr int TeamSize = 4;
constexpr int32_t PointsOfToken = 10; // the contest points for which a neighbour gets a token

struct Mission {
    int64_t EndsAt = 0, Since = 0;
    Dict<Text, int32_t> Before; // tokens won before this mission, by member
    List<Text> Team;
    int64_t EnteredAt = 0; // when the player first formed a team in this raid
    DESCRIBED(Mission);
};
DESCRIBE(Mission, FIELD(EndsAt), FIELD(Since), FIELD(Before), FIELD(Team), FIELD(EnteredAt));

constexpr const char* MissionKind = "mission";

// Completes the player's team. Prefers members who weren't in the last one, and friends among them.
List<Text> FormTeam(const Call& call, List<Text> team, const List<Text>& before) {
    const List<Text> neighbours = Neighbours::All(call.Data);
    const auto add = [&](const Text& id, bool isNew) {
        if (team.Count() < TeamSize && !team.Contains(id) && before.Contains(id) != isNew) team.Add(id);
    };
    for (const bool isNew : {true, false}) {
        for (const Store::Entry& entry : call.Data.AllTexts(call.Player, Friends::Friend)) add(entry.Name, isNew);
        for (const Text& id : neighbours) add(id, isNew);
    }
    return team;
}

// Returns the tokens that a member has won in this mission. Neighbours win them as time passes. So do friends until
// they enter the raid themselves; their own tokens are added then. A friend who rarely plays still wins as many as a
// neighbour, so that it never costs the player anything to have friends.
int32_t TokensOf(const Call& call, const Text& raid, const Mission& mission, const Text& member) {
    const int64_t end = mission.EndsAt > 0 ? std::min(call.Now, mission.EndsAt) : call.Now;
    const auto byHimself = [&](int64_t until) {
        return Neighbours::PointsAfter(member, until - mission.Since) / PointsOfToken;
    };
    const int32_t own = Scores::Of(call.Data, raid, member).Points - mission.Before.Get(member, 0);
    if (member == call.Player) return own;
    const int64_t entered = call.Data.Get<Mission>(member, MissionKind, raid).EnteredAt;
    return std::max(own + byHimself(std::min(entered, end)), byHimself(end));
}

template <class Member>
List<Member> DescribeTeam(const Call& call, const Text& raid, const Mission& mission) {
    List<Member> members = List<Member>::Empty();
    for (const Text& id : mission.Team) {
        Member member = DescribePlayer<Member>(GetProfile(call.Data, id));
        member.IsSendHeart = Friends::HasSentToday(call.Data, id, call.Player, call.Now);
        member.Score = TokensOf(call, raid, mission, id);
        members.Add(member);
    }
    return members;
}

void EditTeam(Call& call, PostRaidTeamEditResponse& answer) {
    const Text raid = call.Read<PostRaidTeamEditRequest>().RaidID;
    Mission mission = call.Mine<Mission>(MissionKind, raid);
    if (mission.Since == 0) {
        mission.Since = mission.EnteredAt = call.Now;
        // The game has already counted these tokens.
        mission.Before.Put(call.Player, Scores::Of(call.Data, raid, call.Player).Points);
    }
    mission.Team = FormTeam(call, {call.Player}, mission.Team.IsAbsent() ? List<Text>::Empty() : mission.Team);
    call.Keep(MissionKind, raid, mission);
    Scores::Add(call, raid, 0);
    answer.UserList = DescribeTeam<RaidTeamEditFriendInfo>(call, raid, mission);
}

void TellStatus(Call& call, PostRaidStatusResponse& answer) {
    const auto request = call.Read<PostRaidStatusRequest>();
    Mission mission = call.Mine<Mission>(MissionKind, request.RaidID);
    if (mission.Team.IsAbsent()) return;
    if (mission.Team.RemoveIf([&](const Text& member) { return WasDeleted(call.Data, member); }) > 0) {
        mission.Team = FormTeam(call, mission.Team, mission.Team);
        call.Keep(MissionKind, request.RaidID, mission);
    }
    if (mission.EndsAt != request.StatusUnixtime) {
        // The first mission begins with the team, and each later one at the end of the last, so that neighbours play on
        // while the player is away. A mission that ends early keeps its start.
        constexpr int64_t Day = 24 * 3600;
        if (mission.EndsAt != 0 && request.StatusUnixtime > mission.EndsAt) {
            mission.Since = std::min(std::max(mission.EndsAt, request.StatusUnixtime - Day), call.Now);
            for (const auto& [player, score] : Scores::All(call.Data, request.RaidID))
                mission.Before.Put(player, score.Points);
        }
        mission.EndsAt = request.StatusUnixtime;
        call.Keep(MissionKind, request.RaidID, mission);
    }
    answer.FriendList = DescribeTeam<RaidStatusFriendInfo>(call, request.RaidID, mission);
}

// --- The search: friends help with digging

constexpr int64_t SecondsOfDig = 7200;
constexpr int32_t MostDigs = 5; // by a neighbour at one ruin

struct Ruin {
    int32_t Digs = 0;
    int32_t FriendDigs = 0; // the number that the game has restored
    int64_t Since = 0;
    Dict<Text, int32_t> Helpers; // the digs of each friend, including those who have left
    DESCRIBED(Ruin);
};
DESCRIBE(Ruin, FIELD(Digs), FIELD(FriendDigs), FIELD(Since), FIELD(Helpers));

Text DigsOf(const Text& event) { return "dig " + event; }

void DescribeRuins(Call& call, GetSearchEventStatusResponse& answer) {
    const Text kind = DigsOf(call.Inputs[0]);
    const List<Text> neighbours = Neighbours::All(call.Data);
    answer.Unexplored = List<UnexploredInfo>::Empty();
    for (auto& [id, ruin] : call.Data.All<Ruin>(call.Player, kind)) {
        UnexploredInfo info{.SelfDigCount = ruin.Digs, .UnexploredID = std::atoi(id.Str().c_str())};
        for (const Store::Entry& entry : call.Data.AllTexts(call.Player, Friends::Friend)) {
            const int64_t own = call.Data.Get<Ruin>(entry.Name, kind, id).Digs;
            const int64_t digs = neighbours.Contains(entry.Name)
                                     ? std::min<int64_t>((call.Now - ruin.Since) / SecondsOfDig, MostDigs)
                                     : own;
            if (digs <= 0) continue;
            ruin.Helpers.Put(entry.Name, std::max(static_cast<int32_t>(digs), ruin.Helpers.Get(entry.Name, 0)));
            info.UserInfo.Add(DescribePlayer<SearchEventUserInfo>(GetProfile(call.Data, entry.Name)));
        }
        call.Data.Put(call.Player, kind, id, ruin);
        for (const auto& [helper, digs] : ruin.Helpers) info.FriendDigCount += digs;
        info.FriendDigCount = std::max(info.FriendDigCount, ruin.FriendDigs);
        answer.Unexplored.Add(info);
    }
}

void Dig(Call& call, PostSearchEventDigResponse& answer) {
    const auto request = call.Read<PostSearchEventDigRequest>();
    const Text kind = DigsOf(request.EventID), id = ToText(request.UnexploredID);
    Ruin ruin = call.Data.Get<Ruin>(call.Player, kind, id);
    if (ruin.Since == 0) ruin.Since = call.Now;
    ruin.Digs += request.Count;
    call.Data.Put(call.Player, kind, id, ruin);
    // Tells friends at once, since the player may have left before they look.
    for (const Store::Entry& entry : call.Data.AllTexts(call.Player, Friends::Friend)) {
        Ruin theirs = call.Data.Get<Ruin>(entry.Name, kind, id);
        if (theirs.Since == 0) continue;
        theirs.Helpers.Put(call.Player, ruin.Digs);
        call.Data.Put(entry.Name, kind, id, theirs);
    }
    answer.SelfDigCount = ruin.Digs;
}

void RestoreRuins(Call& call, ResponseBase&) {
    const auto request = call.Read<PutSearchEventStatusRequest>();
    if (request.RestoreUnexploredSlice.IsAbsent()) return;
    for (const RestoreUnexplored& known : request.RestoreUnexploredSlice) {
        const Text kind = DigsOf(request.EventID), id = ToText(known.UnexploredID);
        Ruin ruin = call.Data.Get<Ruin>(call.Player, kind, id);
        if (ruin.Since == 0) ruin.Since = call.Now;
        ruin.Digs = known.SelfDigCount;
        ruin.FriendDigs = known.FriendDigCount;
        call.Data.Put(call.Player, kind, id, ruin);
    }
}

} // namespace

void AddTeamEvents(Operations& operations) {
    operations.Put(API::GetRaidPuzzleStart,
                   Does<GetRaidPuzzleStartResponse>([](Call& call, GetRaidPuzzleStartResponse& answer) {
                       answer.PuzzleSessionID = Scores::OpenSession(call, call.Inputs[0]);
                   }));
    operations.Put(API::PostRaidPuzzleFinish, Does<ResponseBase>([](Call& call, ResponseBase&) {
                       const auto request = call.Read<PostRaidPuzzleFinishRequest>();
                       Scores::CloseSession(call, request.PuzzleSessionID, request.RaidID, request.RaidID,
                                            request.Score);
                   }));
    operations.Put(API::PostRaidPuzzleDoubleUp, Does<ResponseBase>([](Call& call, ResponseBase&) {
                       const auto request = call.Read<PostRaidDoubleUpRequest>();
                       Scores::DoubleUp(call, request.PuzzleSessionID, request.RaidID, request.Score);
                   }));
    operations.Put(API::PostRaidTeamEdit, Does<PostRaidTeamEditResponse>(EditTeam));
    operations.Put(API::PostRaidStatus, Does<PostRaidStatusResponse>(TellStatus));

    operations.Put(API::GetSearchEventStatus, Does<GetSearchEventStatusResponse>(DescribeRuins));
    operations.Put(API::PostSearchEventDig, Does<PostSearchEventDigResponse>(Dig));
    operations.Put(API::PutSearchEventStatus, Does<ResponseBase>(RestoreRuins));
    operations.Put(API::PutDebugSearchEventReset, Does<ResponseBase>([](Call& call, ResponseBase&) {
                       call.Data.RemoveAll(call.Player, DigsOf(call.Read<PutDebugSearchEventResetRequest>().EventID));
                   }));
}
