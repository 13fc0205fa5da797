#include "ServerTest.h"

#include "DataFile.h"
#include "server/Api.h"
#include "server/records/ContestRecords.h"

// Tests what the local server keeps about contests while its files, its version or the week change.
namespace {

using namespace tavro_App_API;
using AppServer::API;

struct LocalContestsTest : ServerTest {
    ~LocalContestsTest() { DataFile::Use(); }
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

} // namespace
