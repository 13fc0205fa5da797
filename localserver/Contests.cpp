#include "Accounts.h"
#include "EventCalendar.h"
#include "Neighbours.h"
#include "Scores.h"
#include "engine/files/Files.h"
#include "engine/text/Format.h"
#include "engine/values/Random.h"
#include "server/Api.h"
#include "server/records/ContestRecords.h"

using AppServer::API;
using namespace tavro_App_API;

namespace {

constexpr int64_t RoundSeconds = 7 * 86400, ResultSeconds = 7 * 86400;

constexpr double Day = 86400;

// Each has good and bad contests: from 0 to 1.
double MoodOf(const Text& contest, const Text& id) {
    return static_cast<double>(std::hash<std::string>()(contest.Str() + id.Str()) % 1000) / 1000;
}

// From 0 to 1, and the same every time.
double PaceOf(const Text& id) {
    constexpr double Fastest = 46;
    return std::min(Neighbours::PointsAfter(id, Neighbours::RoundSeconds) / Fastest, 1.0);
}

// All eat about as much as somebody who plays every day.
int32_t Eaten(const Text& contest, const Text& id, int64_t seconds) {
    constexpr double InDay = 850;
    return static_cast<int32_t>(InDay * static_cast<double>(seconds) / Day *
                                (0.55 + 0.2 * PaceOf(id) + 0.7 * MoodOf(contest, id)));
}

// Some win a few stages a day, and others thirty. Their points come with each stage.
int32_t Win(double slowest, double fastest, int32_t inStage, double zeal, int64_t seconds) {
    const double inDay = slowest * std::pow(fastest / slowest, zeal);
    return static_cast<int32_t>(inDay * static_cast<double>(seconds) / Day) * inStage;
}
int32_t Run(const Text& contest, const Text& id, int64_t seconds) {
    return Win(4, 31, 13, MoodOf(contest, id), seconds);
}
// Over a week those who play more than others do so in most rankings.
double ZealOf(const Text& contest, const Text& id) { return 0.3 * PaceOf(id) + 0.7 * MoodOf(contest, id); }
int32_t UseSpecials(const Text& contest, const Text& id, int64_t seconds) {
    return Win(3, 32, 13, ZealOf(contest, id), seconds);
}
int32_t WinCups(const Text& contest, const Text& id, int64_t seconds) {
    return Win(3, 32, 2, ZealOf(contest, id), seconds);
}

// Whom a player meets in one contest, from the matching until its end.
struct Group {
    int32_t StartedAt = 0;
    int32_t Entries = 0; // how often the player has entered
    bool IsOver = false;
    List<Text> Members; // the player comes first
    Text Form;          // its name
    int32_t EntriesToday = 0;
    DESCRIBED(Group);
};
DESCRIBE(Group, FIELD(StartedAt), FIELD(Entries), FIELD(IsOver), FIELD(Members), FIELD(Form), FIELD(EntriesToday));

// How many meet, and whether strangers without a profile take the free places.
struct Form {
    const char* Name;
    int32_t Size;
    bool Grows = false; // by players who enter later
    bool HasStrangers = true;
    bool HasPlayers = true;         // or only made-up ones
    bool IsForMasters = false;      // who have won all stages
    bool HasPartner = false;        // at the second place, for whom the player may choose a friend
    bool IsAhead = true;            // the others don't begin with the player
    int32_t MostInDay = 100;        // that a player enters one after the other
    int32_t MostInStage = 1000000;  // points
    const char* Prizes = "ranking"; // a file of data
    int32_t (*Points)(const Text& contest, const Text& id, int64_t seconds) = UseSpecials; // of who isn't really there
} constexpr Forms[] = {
    {.Name = "ranking", .Size = 20, .Grows = true},
    // Whoever goes on to the next race begins at zero there, and would run backwards in that of another player.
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

// Players who have entered before, then the neighbours, in any order.
List<Text> Rivals(const Call& call, const Text& contest, const Form& form) {
    List<Text> rivals = List<Text>::Empty();
    for (const auto& [player, score] : Scores::All(call.Data, contest))
        if (form.HasPlayers && player != call.Player) rivals.Add(player);
    List<Text> neighbours = Neighbours::All(call.Data);
    if (form.IsForMasters) neighbours.RemoveIf([](const Text& id) { return !Neighbours::IsMaster(id); });
    RandomSource random; // the game's own may be drawing on another thread
    for (int i = neighbours.Count(); i > 0; --i) {
        const int drawn = random.Range(0, i);
        rivals.Add(neighbours[drawn]);
        neighbours.RemoveAt(drawn);
    }
    return rivals;
}

// Players who have entered before see who comes.
void MeetThem(const Call& call, const Text& contest, const Group& group) {
    for (const Text& id : group.Members) {
        Group theirs = call.Data.Get<Group>(id, Kind, contest);
        if (theirs.Entries == 0 || theirs.Members.Contains(call.Player)) continue;
        theirs.Members.Add(call.Player);
        call.Data.Put(id, Kind, contest, theirs);
    }
}

// The same one when the game asks again, until the contest is over for the player.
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
    group.Members = {call.Player};
    if (form.HasPartner) group.Members.Add("partnersa__");
    for (const Text& rival : Rivals(call, contest, form))
        if (group.Members.Count() < form.Size) group.Members.Add(rival);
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

// Nobody scores once the contest is over. Masters have rounds in place of a schedule.
int64_t EndOf(const Call& call, const Text& contest, const Group& group) {
    if (&FormOf(group) == &Master) return (group.StartedAt / RoundSeconds + 1) * RoundSeconds;
    for (const auto& schedule : call.Events.Between(call.Now, call.Now))
        if (schedule.ScheduleID == contest) return schedule.InvalidAt;
    constexpr int64_t Longest = 30 * 86400; // it is forgotten some time after its end
    return group.StartedAt + Longest;
}

// Who enters later begins at zero in his own team, and goes on in that of the friend who has chosen him before.
int32_t PointsOf(const Call& call, const Text& contest, const Group& group, const Text& id, int64_t end) {
    const Form& form = FormOf(group);
    const Score own = Scores::Of(call.Data, contest, id);
    // Whoever comes in the last hour meets rivals who have played before.
    constexpr int64_t Least = 2 * 86400;
    const int64_t start = form.IsAhead ? std::min<int64_t>(group.StartedAt, end - Least) : group.StartedAt;
    const auto byHimself = [&](int64_t until) { return form.Points(contest, id, std::max<int64_t>(until - start, 0)); };
    if (own.At == 0) return byHimself(std::min(call.Now, end));
    const bool isPartner = form.HasPartner && group.Members[1] == id;
    return own.Points + (isPartner ? byHimself(call.Data.Get<Group>(id, Kind, contest).StartedAt) : 0);
}

template <class Record>
List<Record> Standings(const Call& call, const Text& contest) {
    List<Record> standings = List<Record>::Empty();
    const Group group = GetGroup(call, contest);
    if (group.Entries == 0) return standings;
    const int64_t end = EndOf(call, contest, group);
    for (const Text& id : group.Members) {
        const UserInfoResponse profile = GetProfile(call.Data, id);
        const Score own = Scores::Of(call.Data, contest, id);
        Record record;
        record.ActivityData = profile.ActivityData;
        record.FriendID = id;
        record.RirePower = profile.RirePower;
        record.Score = PointsOf(call, contest, group, id, end);
        record.UpdatedAt = own.At > 0 ? own.At : group.StartedAt;
        standings.Add(record);
    }
    standings.Sort([](const Record& a, const Record& b) {
        return a.Score != b.Score ? a.Score > b.Score : a.UpdatedAt < b.UpdatedAt;
    });
    return standings;
}

List<CompetitionRankingRewards> Rewards(const Group& group) {
    const Text file = Text(LOCALSERVER_DATA "/") + FormOf(group).Prizes + "-rewards.json";
    return Json::Read<List<CompetitionRankingRewards>>(Files::ReadText(file).View());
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
// Without a session no stage begins while a contest runs, so it needs no record of who has entered: that may be lost.
Operation StartsPuzzle(Text prefix, Text event) {
    return Does<GetCompetitionPuzzleStartResponse>([=](Call& call, GetCompetitionPuzzleStartResponse& answer) {
        Set<Text> running;
        for (const Store::Entry& entry : call.Data.AllTexts(call.Player, "entered" + prefix))
            if (call.Now < EndOf(call, entry.Name, GetGroup(call, entry.Name))) running.Add(entry.Name);
            else call.Data.Remove(call.Player, "entered" + prefix, entry.Name);
        for (const auto& schedule : call.Events.Between(call.Now, call.Now))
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
        const Group group = GetGroup(call, call.Inputs[0]);
        answer.CompetitionRankingRewards = Rewards(group);
        answer.RankingCount = group.Entries;
        answer.RankingRecords = Standings<CompetitionUserRecord>(call, call.Inputs[0]);
    });
}

void GiveReward(Call& call, GetCompetitionRankingRewardResponse& answer) {
    const auto standings = Standings<CompetitionUserRecord>(call, call.Inputs[0]);
    answer.Reward = List<CompetitionItemSet>::Empty();
    for (const CompetitionRankingRewards& reward : Rewards(GetGroup(call, call.Inputs[0])))
        if (reward.Rank <= standings.Count() && standings[reward.Rank - 1].FriendID == call.Player)
            answer.Reward = reward.ItemSet;
}

void ChoosePartner(Call& call, PostCompetitionRankingMatchingResponse& answer) {
    const auto request = call.Read<PutCompetitionRankingMatchingPartnerRequest>();
    Group group = GetGroup(call, request.RankingID);
    if (group.Members.Count() != Eating.Size) throw Refusal{400};
    MustExist(call.Data, request.FriendID);
    if (request.FriendID == call.Player) throw Refusal{400};
    // Who was a rival leaves the place to a stranger.
    for (int i = 2; i < Eating.Size; ++i)
        if (group.Members[i] == request.FriendID) group.Members[i] = "rival" + ToText(10 + i) + "tk__";
    group.Members[1] = request.FriendID;
    call.Keep(Kind, request.RankingID, group);
    AnswerMatching(call, group, answer);
}

// Each round of the master ranking begins at zero.
Text RoundOf(const Text& ranking, int32_t count) { return ranking + " " + ToText(count); }

void AddMasterRanking(Operations& operations) {
    operations.Put(API::PostMasterRankingMatching,
                   Does<PostMasterRankingMatchingResponse>([](Call& call, PostMasterRankingMatchingResponse& answer) {
                       const auto request = call.Read<PostMasterRankingMatchingRequest>();
                       const int64_t start = call.Now / RoundSeconds * RoundSeconds;
                       answer.ValidAt = static_cast<int32_t>(start);
                       answer.InvalidAt = static_cast<int32_t>(start + RoundSeconds);
                       answer.BufferedAt = static_cast<int32_t>(start + RoundSeconds + ResultSeconds);
                       const Text round = RoundOf(request.MasterRankingID, request.MasterRankingCount);
                       answer.MasterRankingMatchingUsers =
                           Describe<MasterRankingMatchingUser>(call, Match(call, round, Master));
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
                                            RoundOf(request.MasterRankingID, request.MasterRankingCount),
                                            request.Score);
                   }));
    operations.Put(API::GetMasterRanking,
                   Does<GetMasterRankingResponse>([](Call& call, GetMasterRankingResponse& answer) {
                       const int32_t count = std::atoi(call.Inputs[1].Str().c_str());
                       answer.RankingRecords = Standings<MasterUserRecord>(call, RoundOf(call.Inputs[0], count));
                   }));
}

// What the player has given to each candidate of an event.
void CountVotes(Call& call, ResponseBase&) {
    const auto vote = call.Read<PutVoteSingleRequest>();
    if (vote.Amount < 1) throw Refusal{400};
    const Text kind = "votes " + vote.EventID, candidate = ToText(vote.VoteID);
    const Text before = call.Data.GetText(call.Player, kind, candidate);
    const int32_t votes = before.IsAbsent() ? 0 : std::atoi(before.Str().c_str());
    call.Data.PutText(call.Player, kind, candidate, ToText(votes + vote.Amount));
}

} // namespace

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
    // The next matching finds a new rival.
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
