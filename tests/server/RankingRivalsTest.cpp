#include "ServerTest.h"
#include "engine/text/Format.h"
#include "server/Api.h"
#include "server/records/ContestRecords.h"

#include <random>

namespace {

using namespace tavro_App_API;
using AppServer::API;

struct RankingRivalsTest : ServerTest {
    static constexpr int64_t Week = 7 * 86400;

    // Returns the player's rank after a week with this many points.
    int32_t PlaceWith(const Text& ranking, int32_t points) {
        Ask(API::PostCompetitionRankingMatching, {PostCompetitionRankingMatchingRequest{.RankingID = ranking}});
        Server.SetClockAhead(Ahead += Week);
        const auto records = Ask<GetCompetitionRankingResponse>(API::GetCompetitionRanking, {ranking})->RankingRecords;
        EXPECT_EQ(records.Count(), 20);
        int32_t place = 1;
        for (const CompetitionUserRecord& record : records) place += record.Score > points;
        return place;
    }
    int64_t Ahead = 0;
};

// Runs a hundred rankings for each kind of player. A stage gives about 13 special pieces.
TEST_F(RankingRivalsTest, LetAGoodWeekWin) {
    constexpr double InStage = 13, Days = 7;
    const struct {
        const char* Player;
        double StagesInDay;
        int Least, Most;          // rankings won out of a hundred
        int BestPlace, LastPlace; // range of most ranks
    } players[] = {{"careful", 25, 40, 85, 1, 3}, {"ordinary", 15, 0, 15, 2, 9}, {"lazy", 5, 0, 0, 13, 20}};
    LogIn("ann");
    std::mt19937 random(7);
    std::uniform_real_distribution<double> mood(0.8, 1.2); // players don't play the same amount every week
    for (const auto& player : players) {
        std::vector<int> places(21);
        for (int i = 0; i < 100; ++i)
            ++places[PlaceWith(Format("{0} {1}", player.Player, i),
                               static_cast<int32_t>(Days * player.StagesInDay * InStage * mood(random)))];
        int usual = 0;
        std::string shares;
        for (int place = 1; place <= 20; ++place) {
            if (player.BestPlace <= place && place <= player.LastPlace) usual += places[place];
            shares += std::to_string(places[place]) + " ";
        }
        EXPECT_GE(places[1], player.Least) << player.Player;
        EXPECT_LE(places[1], player.Most) << player.Player;
        EXPECT_GE(usual, 85) << player.Player << ": " << shares;
        RecordProperty(player.Player, shares);
    }
}

TEST_F(RankingRivalsTest, LetNobodyWinWithAStageInTheLastHour) {
    LogIn("ann");
    const int64_t now = std::time(nullptr), lastHour = 40 * 60;
    const auto events = Server.Events().Between(now, now + 8 * Week);
    const auto* ranking = events.Find(
        [=](const auto& each) { return each.ScheduleType == "SP_Ranking" && each.InvalidAt > now + lastHour; });
    Server.SetClockAhead(Ahead = ranking->InvalidAt - lastHour - now);
    constexpr int32_t InStage = 13;
    EXPECT_GT(PlaceWith(ranking->ScheduleID, InStage), 10);
}

} // namespace
