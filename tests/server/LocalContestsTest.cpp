#include "ServerTest.h"

#include "DataFile.h"
#include "server/Api.h"
#include "server/records/ContestRecords.h"

// Tests what the local server keeps about contests while its files, its version or the week change.
namespace {

using namespace tavro_App_API;
using AppServer::API;

constexpr int64_t Day = 86400, Week = 7 * Day;

struct LocalContestsTest : ServerTest {
    const Text Ranking = "200";
    const int64_t NextWeek = (std::time(nullptr) / Week + 1) * Week;

    ~LocalContestsTest() { DataFile::Use(); }

    // Sets the clock to a time after the beginning of next week.
    void SetClock(GameServer& server, int64_t seconds) const {
        server.SetClockAhead(NextWeek + seconds - std::time(nullptr));
    }
    // The player takes part in the master ranking. Returns their id.
    Text Enter(const char* player, int32_t round) {
        const Text id = LogIn(player);
        Ask(API::PostMasterRankingMatching,
            {PostMasterRankingMatchingRequest{.MasterRankingCount = round, .MasterRankingID = Ranking}});
        return id;
    }
    void Win(const char* player, int32_t round, int32_t points) {
        LogIn(player);
        const auto start = Ask<GetMasterQuestPuzzleStartResponse>(API::GetMasterQuestPuzzleStart, {Ranking, 1});
        Ask(API::PostMasterQuestPuzzleFinish,
            {PostMasterQuestPuzzleFinishRequest{.MasterRankingCount = round,
                                                .MasterRankingID = Ranking,
                                                .PuzzleSessionID = start->PuzzleSessionRecord->PuzzleSessionID,
                                                .Score = points}});
    }
    // Returns the points that the player sees beside this id; -1 if it isn't in their list.
    int32_t Seen(const char* player, int32_t round, const Text& id) {
        LogIn(player);
        const auto answer = Ask<GetMasterRankingResponse>(API::GetMasterRanking, {Ranking, round});
        const auto* found = answer->RankingRecords.Find([&](const auto& each) { return each.FriendID == id; });
        return found ? found->Score : -1;
    }
};

// An update may bring other prizes while a contest is running, or while its results wait.
TEST_F(LocalContestsTest, PrizesStayAsThePlayerHasSeenThem) {
    const struct {
        API Match, Ranking;
        const char* Id;
    } contests[] = {{API::PostCompetitionRankingMatching, API::GetCompetitionRanking, "1"},
                    {API::PostCompetitionRaceRankingMatching, API::GetCompetitionRaceRanking, "2"},
                    {API::PostCompetitionEatingRankingMatching, API::GetCompetitionEatingRanking, "3"}};
    const auto prizes = [&](const char* player) {
        LogIn(player);
        auto counts = List<int32_t>::Empty();
        for (const auto& contest : contests) {
            Ask(contest.Match, {PostCompetitionRankingMatchingRequest{.RankingID = contest.Id}});
            counts.Add(Ask<GetCompetitionRankingResponse>(contest.Ranking, {Text(contest.Id)})
                           ->CompetitionRankingRewards.Count());
        }
        return counts;
    };
    const List<int32_t> before = prizes("ann");
    const Text folder = Folders::Temporary();
    for (const Text& file : Files::FindFiles(Folders::Package() + "/../../localserver/data", "*.json"))
        Files::Write(folder + "/" + Files::NameOf(file),
                     file.EndsWith("-rewards.json") ? R"([{"Rank": 1, "ItemSet": []}])" : Files::ReadText(file));
    DataFile::Use(folder);
    EXPECT_EQ(prizes("ann"), before);
    const auto won = Ask<GetCompetitionRankingRewardResponse>(API::GetCompetitionRankingReward, {Text("2")});
    EXPECT_FALSE(won->Reward.IsEmpty());
    EXPECT_EQ(prizes("bob"), (List<int32_t>{1, 1, 1}));
    LogIn("ann");
    Ask(API::PutCompetitionRaceRankingFinish, {PostCompetitionRankingFinishRequest{.RankingID = "2"}});
    EXPECT_EQ(prizes("ann")[1], 1) << "the next race";
}

// Each player counts their own rounds, from the week on in which they have won all stages.
TEST_F(LocalContestsTest, MastersOfAWeekMeetInWhicheverRoundTheyAre) {
    SetClock(Server, 0);
    const Text ann = Enter("ann", 1);
    SetClock(Server, Week);
    Enter("ann", 2);
    Win("ann", 2, 3000);
    SetClock(Server, 2 * Week - 60);
    const Text bob = Enter("bob", 1);
    const Text cleo = Enter("cleo", 1);
    Enter("ann", 2); // the response was lost
    EXPECT_EQ(Seen("bob", 1, ann), 3000);
    SetClock(Server, 2 * Week + 60);
    Win("bob", 1, 4000); // the stage began before the end
    Enter("ann", 3);
    Enter("bob", 2);
    Enter("cleo", 1); // her response was lost, too, but the old week is over
    EXPECT_EQ(Seen("ann", 3, bob), 0);
    EXPECT_EQ(Seen("ann", 3, cleo), 0);
    SetClock(Server, 6 * Week - 60);
    EXPECT_EQ(Seen("ann", 2, bob), 4000) << "the results wait for four weeks";
    EXPECT_EQ(Seen("ann", 2, cleo), 0);
    EXPECT_EQ(Seen("bob", 1, ann), 3000);
    EXPECT_EQ(Seen("ann", 1, bob), -1);
}

// Earlier versions kept each round under the player's own number.
TEST_F(LocalContestsTest, ARoundOfMastersGoesOnAfterAnUpdate) {
    const Text file = Folders::Temporary() + "/players.db";
    GameServer updated({.Data = file});
    Start(updated);
    SetClock(updated, Day);
    const Text ann = LogIn("ann"), time = ToText(NextWeek);
    Store(file).PutText(ann, "group", Ranking + " 1",
                        R"({"Entries":1,"Form":"master","Members":[")" + ann + R"("],"StartedAt":)" + time + "}");
    Store(file).PutText("", "ranking " + Ranking + " 1", ann, R"({"Points":70,"At":)" + time + "}");
    Enter("ann", 1);
    Win("ann", 1, 5);
    SetClock(updated, 5 * Week - 60);
    EXPECT_EQ(Seen("ann", 1, ann), 75);
}

} // namespace
