#include "Accounts.h"
#include "DataFile.h"
#include "EventCalendar.h"
#include "Neighbours.h"
#include "Pages.h"
#include "Scores.h"
#include "engine/text/Format.h"
#include "engine/text/Parse.h"
#include "engine/values/Random.h"
#include "server/Api.h"
#include "server/records/ContestRecords.h"

using AppServer::API;
using namespace tavro_App_API;

namespace {

// For the master ranking. Its results wait for players who come once a month.
constexpr int64_t RoundSeconds = 7 * 86400, ResultSeconds = 28 * 86400;

constexpr int64_t Day = 86400;

// Returns from 0 to 1 how well a made-up player does in this contest.
double MoodOf(const Text& contest, const Text& id) {
    return static_cast<double>(std::hash<std::string>()(contest.Str() + id.Str()) % 1000) / 1000;
}

// Returns from 0 to 1 how much a made-up player plays, which is the same in all contests.
double PaceOf(const Text& id) {
    constexpr double Fastest = 46;
    return std::min(Neighbours::PointsAfter(id, Neighbours::RoundSeconds) / Fastest, 1.0);
}

// Returns the points in an eating contest. All rivals are about as good as a player who plays every day.
int32_t Eaten(const Text& contest, const Text& id, int64_t seconds) {
    constexpr double InDay = 850;
    return static_cast<int32_t>(InDay * static_cast<double>(seconds) / Day *
                                (0.55 + 0.2 * PaceOf(id) + 0.7 * MoodOf(contest, id)));
}

// Returns the points of a made-up player, who wins between a few and thirty stages a day. They grow by a whole stage at
// a time.
int32_t Win(double slowest, double fastest, int32_t inStage, double zeal, int64_t seconds) {
    const double inDay = slowest * std::pow(fastest / slowest, zeal);
    return static_cast<int32_t>(inDay * static_cast<double>(seconds) / Day) * inStage;
}
int32_t Run(const Text& contest, const Text& id, int64_t seconds) {
    return Win(4, 31, 13, MoodOf(contest, id), seconds);
}
// Returns from 0 to 1 how much a made-up player plays in this contest. Those who play more usually win, but not always.
double ZealOf(const Text& contest, const Text& id) { return 0.3 * PaceOf(id) + 0.7 * MoodOf(contest, id); }
int32_t UseSpecials(const Text& contest, const Text& id, int64_t seconds) {
    return Win(3, 32, 13, ZealOf(contest, id), seconds);
}
int32_t WinCups(const Text& contest, const Text& id, int64_t seconds) {
    return Win(3, 32, 2, ZealOf(contest, id), seconds);
}

// The players who compete with each other in a contest, as stored for one of them.
struct Group {
    int32_t StartedAt = 0;
    int32_t Entries = 0; // how often the player has entered the contest
    bool IsOver = false;
    List<Text> Members; // the player's own id comes first
    Text Form;          // the name of a Form
    int32_t EntriesToday = 0;
    int32_t FirstStartedAt = 0; // when the made-up members began; 0 in old records, where they began with the player
    List<CompetitionRankingRewards> Prizes; // as the player has seen them; empty before that
    int32_t Begin() const { return FirstStartedAt > 0 ? FirstStartedAt : StartedAt; }
    DESCRIBED(Group);
};
DESCRIBE(Group, FIELD(StartedAt), FIELD(Entries), FIELD(IsOver), FIELD(Members), FIELD(Form), FIELD(EntriesToday),
         FIELD(FirstStartedAt), FIELD(Prizes));

// The rules of a kind of contest: the size of a group, who can be in it, and how rivals score.
struct Form {
    const char* Name;
    int32_t Size;
    bool Grows = false; // whether players who enter later join the group
    bool HasStrangers = true;
    bool HasPlayers = true;         // false if all rivals are made up
    bool IsForMasters = false;      // only for players who have won all stages
    bool HasPartner = false;        // the second member is a partner, for whom the player may choose a friend
    bool IsAhead = true;            // whether rivals may have started before the player
    int32_t MostInDay = 100;        // entries of a player per day, one after the other
    int32_t MostInStage = 1000000;  // points from one stage
    const char* Prizes = "ranking"; // the prefix of the file with the rewards
    int32_t (*Points)(const Text& contest, const Text& id, int64_t seconds) = UseSpecials; // for made-up players
} constexpr Forms[] = {
    {.Name = "ranking", .Size = 20, .Grows = true},
    // No real players: when they enter their next race, their points return to zero, and they would run backwards here.
    {.Name = "race", .Size = 2, .HasPlayers = false, .IsAhead = false, .MostInDay = 3, .Prizes = "race", .Points = Run},
    {.Name = "master", .Size = 20, .Grows = true, .HasStrangers = false, .IsForMasters = true, .Points = WinCups},
    {.Name = "eating", .Size = 4, .HasPartner = true, .MostInStage = 300, .Prizes = "eating", .Points = Eaten},
};
constexpr const Form &Ranking = Forms[0], &Race = Forms[1], &Master = Forms[2], &Eating = Forms[3];

const Form& FormOf(const Group& group) {
    for (const Form& form : Forms)
        if (group.Form == form.Name) return form;
    return Ranking;
}

constexpr const char* Kind = "group";

Group GetGroup(const Call& call, const Text& contest) { return call.Mine<Group>(Kind, contest); }

// Masters compete within a week. In rounds that began with an earlier version, a member may be of another week.
bool IsOfWeek(const Group& group, int64_t time) { return group.StartedAt / RoundSeconds == time / RoundSeconds; }

// Returns all possible rivals: players who have entered before, then the made-up ones in random order.
List<Text> Rivals(const Call& call, const Text& contest, const Form& form) {
    List<Text> rivals = List<Text>::Empty();
    for (const auto& [player, score] : Scores::All(call.Data, contest)) {
        const Group theirs = call.Data.Get<Group>(player, Kind, contest);
        // In a small group, a rival who entered days ago would have a lead that nobody can make up for.
        const bool isInTime = form.Grows || call.Now < theirs.StartedAt + Day;
        if (form.HasPlayers && player != call.Player && !WasDeleted(call.Data, player) && isInTime) rivals.Add(player);
    }
    List<Text> neighbours = Neighbours::All(call.Data);
    if (form.IsForMasters) neighbours.RemoveIf([](const Text& id) { return !Neighbours::IsMaster(id); });
    RandomSource random; // own source, since the game may draw from the shared one on another thread
    for (int i = neighbours.Count(); i > 0; --i) {
        const int drawn = random.Range(0, i);
        rivals.Add(neighbours[drawn]);
        neighbours.RemoveAt(drawn);
    }
    return rivals;
}

// Adds the calling player to the groups of the members who have entered before.
void MeetThem(const Call& call, const Text& contest, const Group& group) {
    for (const Text& id : group.Members) {
        Group theirs = call.Data.Get<Group>(id, Kind, contest);
        if (theirs.Entries == 0 || theirs.Members.Contains(call.Player)) continue;
        theirs.Members.Add(call.Player);
        call.Data.Put(id, Kind, contest, theirs);
    }
}

// Returns the player's group for a contest. Forms a new one if there is none, or if the last one is over.
Group Match(Call& call, const Text& contest, const Form& form) {
    Group group = GetGroup(call, contest);
    if (group.Entries > 0 && !group.IsOver) return group;
    constexpr int32_t NoMoreToday = 46;
    if (GameDay(group.StartedAt) != GameDay(call.Now)) group.EntriesToday = 0;
    if (group.EntriesToday >= form.MostInDay) throw Refusal{400, NoMoreToday};
    ++group.EntriesToday;
    group.StartedAt = static_cast<int32_t>(call.Now);
    ++group.Entries;
    group.IsOver = false;
    group.Form = form.Name;
    group.Prizes.Clear();
    group.Members = {call.Player};
    if (form.HasPartner) group.Members.Add("partnersa__");
    for (const Text& rival : Rivals(call, contest, form))
        if (group.Members.Count() < form.Size) group.Members.Add(rival);
    // The made-up members began with the first player, so that all players see the same points.
    group.FirstStartedAt = group.StartedAt;
    for (const Text& id : group.Members) {
        const Group theirs = call.Data.Get<Group>(id, Kind, contest);
        if (form.Grows && theirs.Entries > 0 && id != call.Player)
            group.FirstStartedAt = std::min(group.FirstStartedAt, theirs.Begin());
    }
    for (int i = 10; form.HasStrangers && group.Members.Count() < form.Size; ++i)
        group.Members.Add("rival" + ToText(i) + (i % 3 ? "tk__" : "sa__"));
    Scores::Forget(call.Data, contest, call.Player);
    Scores::Add(call, contest, 0);
    call.Keep(Kind, contest, group);
    if (form.Grows) MeetThem(call, contest, group);
    return group;
}

template <class User>
List<User> Describe(const Call& call, const Group& group) {
    List<User> users = List<User>::Empty();
    for (const Text& id : group.Members) {
        const Text name = GetProfile(call.Data, id).Name;
        users.Add({id, name.IsAbsent() ? Text("") : name});
    }
    return users;
}

// Returns when the contest ends; later points don't count. The master ranking has weekly rounds instead of a schedule.
int64_t EndOf(const Call& call, const Text& contest, const Group& group) {
    if (&FormOf(group) == &Master) return (group.StartedAt / RoundSeconds + 1) * RoundSeconds;
    for (const auto& schedule : EventsUntil(call, call.Now))
        if (schedule.ScheduleID == contest) return schedule.InvalidAt;
    constexpr int64_t Longest = 30 * 86400; // schedules are dropped some time after their end
    return group.StartedAt + Longest;
}

bool IsPartner(const Group& group, const Text& id) { return FormOf(group).HasPartner && group.Members[1] == id; }

// Returns the members who take part. A player who has deleted their account doesn't, except that a partner's place is
// taken by a made-up player.
List<Text> Present(const Call& call, const Text& contest, const Group& group) {
    List<Text> present = group.Members;
    present.RemoveIf([&](const Text& id) {
        const Group theirs = call.Data.Get<Group>(id, Kind, contest);
        const bool isLate = FormOf(group).IsForMasters && theirs.Entries > 0 && !IsOfWeek(theirs, group.StartedAt);
        return isLate || (WasDeleted(call.Data, id) && !IsPartner(group, id));
    });
    return present;
}

// Returns the points of a member. A made-up member scores as time passes. So does the partner until they enter the
// contest themselves; their own points are added then. A partner who rarely plays still scores like a made-up one, so
// that choosing a friend never costs the player a prize.
int32_t PointsOf(const Call& call, const Text& contest, const Group& group, const Text& id, int64_t end) {
    const Form& form = FormOf(group);
    const Score own = Scores::Of(call.Data, contest, id);
    // Rivals have played for two days at least, also if the player enters in the last hour.
    constexpr int64_t Least = 2 * 86400;
    const int64_t start = form.IsAhead ? std::min<int64_t>(group.Begin(), end - Least) : group.Begin();
    const auto byHimself = [&](int64_t until) { return form.Points(contest, id, std::max<int64_t>(until - start, 0)); };
    const int32_t alone = byHimself(std::min(call.Now, end));
    if (own.At == 0) return alone;
    if (!IsPartner(group, id)) return own.Points;
    return std::max(own.Points + byHimself(call.Data.Get<Group>(id, Kind, contest).StartedAt), alone);
}

template <class Record>
List<Record> Standings(const Call& call, const Text& contest) {
    List<Record> standings = List<Record>::Empty();
    const Group group = GetGroup(call, contest);
    if (group.Entries == 0) return standings;
    const int64_t end = EndOf(call, contest, group);
    for (const Text& id : Present(call, contest, group)) {
        const UserInfoResponse profile = GetProfile(call.Data, id);
        const Score own = Scores::Of(call.Data, contest, id);
        Record record;
        record.ActivityData = profile.ActivityData;
        record.FriendID = id;
        record.RirePower = profile.RirePower;
        record.Score = PointsOf(call, contest, group, id, end);
        record.UpdatedAt = own.At > 0 ? own.At : group.Begin();
        standings.Add(record);
    }
    standings.Sort([](const Record& a, const Record& b) {
        return a.Score != b.Score ? a.Score > b.Score : a.UpdatedAt < b.UpdatedAt;
    });
    return standings;
}

// Returns the prizes of a contest. Once the player has seen them, they stay the same, even if the file changes. Throws
// if the file has a mistake. The game then shows the result later, while it would forget a prize that is left out.
List<CompetitionRankingRewards> Rewards(const Call& call, const Text& contest) {
    Group group = GetGroup(call, contest);
    if (!group.Prizes.IsEmpty()) return group.Prizes;
    const Text file = Text(FormOf(group).Prizes) + "-rewards.json";
    group.Prizes = DataFile::ReadWhole<List<CompetitionRankingRewards>>(file, DataFile::Read(file));
    if (group.Entries > 0) call.Keep(Kind, contest, group);
    return group.Prizes;
}

void AnswerMatching(const Call& call, const Group& group, PostCompetitionRankingMatchingResponse& answer) {
    answer.CompetitionRankingMatchingUsers = Describe<CompetitionRankingMatchingUsers>(call, group);
    answer.RankingCount = group.Entries;
    answer.ScoreUpperLimit = FormOf(group).MostInStage;
}

Operation Matches(Text prefix, const Form& form) {
    return Does<PostCompetitionRankingMatchingResponse>(
        [prefix, form](Call& call, PostCompetitionRankingMatchingResponse& answer) {
            const Text ranking = call.Read<PostCompetitionRankingMatchingRequest>().RankingID;
            call.Data.PutText(call.Player, "entered" + prefix, ranking, "1");
            AnswerMatching(call, Match(call, ranking, form), answer);
        });
}
// Opens a session for each running contest, since the game starts no stage without one. The list of entered contests
// may be lost, so the calendar's contests are added.
Operation StartsPuzzle(Text prefix, Text event) {
    return Does<GetCompetitionPuzzleStartResponse>([=](Call& call, GetCompetitionPuzzleStartResponse& answer) {
        Set<Text> running;
        for (const Store::Entry& entry : call.Data.AllTexts(call.Player, "entered" + prefix))
            if (call.Now < EndOf(call, entry.Name, GetGroup(call, entry.Name))) running.Add(entry.Name);
            else call.Data.Remove(call.Player, "entered" + prefix, entry.Name);
        for (const auto& schedule : EventsUntil(call, call.Now))
            if (schedule.ScheduleType == event && schedule.ValidAt <= call.Now && call.Now < schedule.InvalidAt)
                running.Add(schedule.ScheduleID);
        for (const Text& contest : running)
            answer.PuzzleSessionRecords.Add({Scores::OpenSession(call, contest), contest});
    });
}
Operation FinishesPuzzle() {
    return Does<PostCompetitionPuzzleFinishResponse>([](Call& call, PostCompetitionPuzzleFinishResponse& answer) {
        const auto request = call.Read<PostCompetitionPuzzleFinishRequest>();
        Scores::CloseSession(call, request.PuzzleSessionID, request.RankingID, request.RankingID, request.Score);
        answer.RankingRecords = Standings<CompetitionUserRecord>(call, request.RankingID);
    });
}
Operation GivesRanking() {
    return Does<GetCompetitionRankingResponse>([](Call& call, GetCompetitionRankingResponse& answer) {
        answer.CompetitionRankingRewards = Rewards(call, call.Inputs[0]);
        answer.RankingCount = GetGroup(call, call.Inputs[0]).Entries;
        answer.RankingRecords = Standings<CompetitionUserRecord>(call, call.Inputs[0]);
    });
}

void GiveReward(Call& call, GetCompetitionRankingRewardResponse& answer) {
    const auto standings = Standings<CompetitionUserRecord>(call, call.Inputs[0]);
    answer.Reward = List<CompetitionItemSet>::Empty();
    for (const CompetitionRankingRewards& reward : Rewards(call, call.Inputs[0]))
        if (reward.Rank <= standings.Count() && standings[reward.Rank - 1].FriendID == call.Player)
            answer.Reward = reward.ItemSet;
}

void ChoosePartner(Call& call, PostCompetitionRankingMatchingResponse& answer) {
    const auto request = call.Read<PutCompetitionRankingMatchingPartnerRequest>();
    Group group = GetGroup(call, request.RankingID);
    if (group.Members.Count() != Eating.Size) throw Refusal{400};
    MustExist(call.Data, request.FriendID);
    if (request.FriendID == call.Player) throw Refusal{400};
    // If the new partner was a rival in this group, a stranger takes that place.
    for (int i = 2; i < Eating.Size; ++i)
        if (group.Members[i] == request.FriendID) group.Members[i] = "rival" + ToText(10 + i) + "tk__";
    group.Members[1] = request.FriendID;
    call.Keep(Kind, request.RankingID, group);
    AnswerMatching(call, group, answer);
}

constexpr const char* Rounds = "cup"; // records that name the contest of each of the player's rounds

Text NameOf(const Text& ranking, int32_t count) { return ranking + " " + ToText(count); }

// Returns the contest of a round of the master ranking. Each player counts their own rounds, but all who enter one in
// the same week compete. Rounds that began with an earlier version have a contest of their own.
Text ContestOf(const Call& call, const Text& ranking, int32_t count) {
    const Text round = NameOf(ranking, count), contest = call.Data.GetText(call.Player, Rounds, round);
    return contest.IsAbsent() ? round : contest;
}

// Returns the contest for a player who enters this round now. The game enters again if it has missed the response. In
// the same week, the contest stays the same; later, the player begins anew, since the first one is over.
Text EnterRound(const Call& call, const Text& ranking, int32_t count) {
    const Text before = ContestOf(call, ranking, count);
    if (IsOfWeek(GetGroup(call, before), call.Now)) return before;
    const Text contest = ranking + " of week " + ToText(call.Now / RoundSeconds);
    call.Data.PutText(call.Player, Rounds, NameOf(ranking, count), contest);
    // Each round begins at zero, even if the player has entered another one this week, because the clock was wrong.
    call.Data.Remove(call.Player, Kind, contest);
    return contest;
}

void AddMasterRanking(Operations& operations) {
    operations.Put(API::PostMasterRankingMatching,
                   Does<PostMasterRankingMatchingResponse>([](Call& call, PostMasterRankingMatchingResponse& answer) {
                       const auto request = call.Read<PostMasterRankingMatchingRequest>();
                       const int64_t start = call.Now / RoundSeconds * RoundSeconds;
                       answer.ValidAt = static_cast<int32_t>(start);
                       answer.InvalidAt = static_cast<int32_t>(start + RoundSeconds);
                       answer.BufferedAt = static_cast<int32_t>(start + RoundSeconds + ResultSeconds);
                       const Text contest = EnterRound(call, request.MasterRankingID, request.MasterRankingCount);
                       answer.MasterRankingMatchingUsers =
                           Describe<MasterRankingMatchingUser>(call, Match(call, contest, Master));
                   }));
    operations.Put(API::GetMasterQuestPuzzleStart,
                   Does<GetMasterQuestPuzzleStartResponse>([](Call& call, GetMasterQuestPuzzleStartResponse& answer) {
                       answer.PuzzleSessionRecord = New<PuzzleSessionRecord>();
                       answer.PuzzleSessionRecord->PuzzleSessionID = Scores::OpenSession(call, call.Inputs[0]);
                       answer.PuzzleSessionRecord->RankingID = call.Inputs[0];
                   }));
    operations.Put(API::PostMasterQuestPuzzleFinish, Does<ResponseBase>([](Call& call, ResponseBase&) {
                       const auto request = call.Read<PostMasterQuestPuzzleFinishRequest>();
                       Scores::CloseSession(call, request.PuzzleSessionID, request.MasterRankingID,
                                            ContestOf(call, request.MasterRankingID, request.MasterRankingCount),
                                            request.Score);
                   }));
    operations.Put(API::GetMasterRanking,
                   Does<GetMasterRankingResponse>([](Call& call, GetMasterRankingResponse& answer) {
                       const int32_t count = std::atoi(call.Inputs[1].Str().c_str());
                       const Text contest = ContestOf(call, call.Inputs[0], count);
                       answer.RankingRecords = Standings<MasterUserRecord>(call, contest);
                   }));
}

Text VotesIn(const Text& event) { return "votes " + event; }

// Adds the votes to those that all players have given to this candidate.
void CountVotes(Call& call, ResponseBase&) {
    const auto vote = call.Read<PutVoteSingleRequest>();
    if (vote.Amount < 1) throw Refusal{400};
    const Text kind = VotesIn(vote.EventID), candidate = ToText(vote.VoteID);
    const int32_t before = ParseOr(call.Data.GetText("", kind, candidate).View(), 0);
    call.Data.PutText("", kind, candidate, ToText(before + vote.Amount));
}

} // namespace

Text WinnerOfVote(const Store& data, const List<Text>& candidates, int64_t now) {
    constexpr int32_t MostTickets = 30; // about as many as an eager player gets
    const Text vote = LastOf(data, "PopularityVote", now);
    if (vote.IsEmpty() || candidates.IsEmpty()) return "";
    Dict<Text, int32_t> votes;
    for (const Text& candidate : candidates)
        votes.Put(candidate, ParseOr(data.GetText("", VotesIn(vote), candidate).View(), 0));
    for (const Text& id : Neighbours::All(data)) {
        const auto favourite = static_cast<int32_t>(MoodOf(vote, id) * candidates.Count());
        votes[candidates[favourite]] += static_cast<int32_t>(MostTickets * PaceOf(id));
    }
    Text winner = candidates[0];
    for (const auto& [candidate, count] : votes)
        if (count > votes[winner]) winner = candidate;
    return winner;
}

void AddContests(Operations& operations) {
    const struct {
        const char *Prefix, *Event;
        Form Group;
        API Match, Start, Finish, Ranking;
    } kinds[] = {
        {"", "SP_Ranking", Ranking, API::PostCompetitionRankingMatching, API::GetCompetitionPuzzleStart,
         API::PostCompetitionPuzzleFinish, API::GetCompetitionRanking},
        {"-race", "Snoutle_Race", Race, API::PostCompetitionRaceRankingMatching, API::GetCompetitionRacePuzzleStart,
         API::PostCompetitionRacePuzzleFinish, API::GetCompetitionRaceRanking},
        {"-eating", "EatingContest", Eating, API::PostCompetitionEatingRankingMatching,
         API::GetCompetitionEatingPuzzleStart, API::PostCompetitionEatingPuzzleFinish,
         API::GetCompetitionEatingRanking}};
    for (const auto& kind : kinds) {
        operations.Put(kind.Match, Matches(kind.Prefix, kind.Group));
        operations.Put(kind.Start, StartsPuzzle(kind.Prefix, kind.Event));
        operations.Put(kind.Finish, FinishesPuzzle());
        operations.Put(kind.Ranking, GivesRanking());
    }
    operations.Put(API::GetCompetitionRankingReward, Does<GetCompetitionRankingRewardResponse>(GiveReward));
    operations.Put(API::PutCompetitionEatingRankingMatchingPartner,
                   Does<PostCompetitionRankingMatchingResponse>(ChoosePartner));
    // Marks the race as over, so that the next matching finds a new rival.
    operations.Put(API::PutCompetitionRaceRankingFinish, Does<ResponseBase>([](Call& call, ResponseBase&) {
                       const Text ranking = call.Read<PostCompetitionRankingFinishRequest>().RankingID;
                       Group group = GetGroup(call, ranking);
                       group.IsOver = true;
                       call.Keep(Kind, ranking, group);
                   }));
    operations.Put(API::PutDebugCompetitionReset, Does<ResponseBase>([](Call& call, ResponseBase&) {
                       const Text ranking = call.Read<PutDebugCompetitionResetRequest>().RankingID;
                       Scores::Forget(call.Data, ranking, call.Player);
                       call.Data.Remove(call.Player, Kind, ranking);
                   }));
    operations.Put(API::PutVoteSingle, Does<ResponseBase>(CountVotes));
    AddMasterRanking(operations);
}
