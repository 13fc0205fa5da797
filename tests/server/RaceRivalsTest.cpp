#include "ServerTest.h"
#include "engine/text/Format.h"
#include "server/Api.h"
#include "server/records/ContestRecords.h"

#include <random>

namespace {

using namespace tavro_App_API;
using AppServer::API;

struct RaceRivalsTest : ServerTest {
    static constexpr int32_t Target = 200; // the same as in the calendar
    static constexpr double Day = 86400, Longest = 6;
    int64_t Ahead = 0;
    int Races = 0;

    // Returns whether a player with this many points per day reaches the goal first.
    bool Wins(double inDay) {
        const Text race = Format("race {0}", ++Races);
        const auto found = Ask<PostCompetitionRankingMatchingResponse>(
            API::PostCompetitionRaceRankingMatching, {PostCompetitionRankingMatchingRequest{.RankingID = race}});
        EXPECT_EQ(found->CompetitionRankingMatchingUsers.Count(), 2);
        const double days = Target / inDay;
        if (days > Longest) return false;
        Server.SetClockAhead(Ahead += static_cast<int64_t>(days * Day));
        const auto records = Ask<GetCompetitionRankingResponse>(API::GetCompetitionRaceRanking, {race})->RankingRecords;
        const Text& rival = found->CompetitionRankingMatchingUsers.Last().FriendID;
        return records.Find([&](const auto& each) { return each.FriendID == rival; })->Score < Target;
    }
};

// Runs a hundred races for each kind of player. A stage gives about 13 special pieces. The rivals are drawn at random,
// so the limits are wide.
TEST_F(RaceRivalsTest, LetGoodPlayersWinMostly) {
    constexpr double InStage = 13;
    const struct {
        const char* Player;
        double StagesInDay;
        int Least, Most; // races won out of a hundred
    } players[] = {{"careful", 25, 75, 100}, {"ordinary", 15, 45, 88}, {"lazy", 5, 1, 32}};
    LogIn("ann");
    std::mt19937 random(7);
    std::uniform_real_distribution<double> mood(0.8, 1.2); // players don't play the same amount every day
    for (const auto& player : players) {
        int won = 0;
        for (int i = 0; i < 100; ++i) won += Wins(player.StagesInDay * InStage * mood(random));
        EXPECT_GE(won, player.Least) << player.Player;
        EXPECT_LE(won, player.Most) << player.Player;
        RecordProperty(player.Player, won);
    }
}

TEST_F(RaceRivalsTest, ComeThreeTimesADay) {
    const auto match = [this](int status) {
        return Ask(API::PostCompetitionRaceRankingMatching, {PostCompetitionRankingMatchingRequest{.RankingID = "5"}},
                   status);
    };
    LogIn("ann");
    for (int i = 0; i < 3; ++i) {
        match(200);
        // The game repeats the request if the response is lost.
        for (int time = 0; time < 2; ++time) {
            Ask(API::PutCompetitionRaceRankingFinish, {PostCompetitionRankingFinishRequest{.RankingID = "5"}});
            const auto ranking = Ask<GetCompetitionRankingResponse>(API::GetCompetitionRaceRanking, {Text("5")});
            EXPECT_EQ(ranking->RankingRecords.Count(), 2) << "of the last race, until the next one";
        }
    }
    EXPECT_EQ(match(400).As<ErrorResponse>()->Code, 46);
    Server.SetClockAhead(static_cast<int64_t>(Day));
    match(200);
}

} // namespace
