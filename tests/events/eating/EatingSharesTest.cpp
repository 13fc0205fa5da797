/*
 * Plays eating contests against the local server to check its balance and the choice of opponents.
 * Enter() joins a contest and returns the players at the tables, and Eat() hands in a score for
 * it. Wins() combines the two into a simulated week, moves the server's clock to its end and lets
 * EatingTeams decide who is ahead. The clock belongs to the server and keeps its value, so Wins()
 * sets it back before each contest.
 */
#include "engine/values/Random.h"
#include "events/eating/EatingTeams.h"
#include "save/UserData.h"
#include "save/events/EventEatingContestSave.h"
#include "save/player/Player.h"
#include "server/Api.h"
#include "server/ServerTest.h"

namespace {

using namespace tavro_App_API;
using AppServer::API;

// Measures how often different players win against the made-up ones of the local server, in a hundred contests each.
struct EatingSharesTest : ServerTest {
    static constexpr int32_t Contests = 100, Days = 7;

    struct Style {
        const char* Name;
        int32_t Stages;      // won per day
        float Boosted;       // share of the stages that are played with a boost
        int32_t Least, Most; // limits for the number of contests won
    };

    EatingTeams::Entrants Enter(const Text& contest) {
        const auto met = Ask<PostCompetitionRankingMatchingResponse>(
            API::PostCompetitionEatingRankingMatching, {PostCompetitionRankingMatchingRequest{.RankingID = contest}});
        return met->CompetitionRankingMatchingUsers;
    }
    void Eat(const Text& contest, int32_t score) {
        // The answer can contain sessions of several contests, so the score goes just to those of
        // the given one.
        const auto begun = Ask<GetCompetitionPuzzleStartResponse>(API::GetCompetitionEatingPuzzleStart, {1001});
        for (const auto& session : begun->PuzzleSessionRecords)
            if (session.RankingID == contest)
                Ask(API::PostCompetitionEatingPuzzleFinish,
                    {PostCompetitionPuzzleFinishRequest{
                        .PuzzleSessionID = session.PuzzleSessionID, .RankingID = contest, .Score = score}});
    }
    bool Wins(const Style& style, const Text& contest) {
        const auto save = New<Data::User::EventEatingContestSave>();
        EatingTeams teams(save);
        Server.SetClockAhead(0);
        teams.Meet(Enter(contest));
        constexpr float Pieces = 46; // average number of orange pieces in a stage
        float score = 0;
        // A boost doubles a stage. For 15 stages a day and a share of 0.35, that is 105 stages
        // with 46 * 1.35 = 62.1 pieces on average, or about 6500 points.
        for (int32_t i = 0; i < Days * style.Stages; ++i)
            score += Pieces * Random::Range(0.6f, 1.4f) * (Random::Range(0.0f, 1.0f) < style.Boosted ? 2 : 1);
        Server.SetClockAhead(Days * 86400);
        // The points of the whole week are handed in at once, after the clock has moved.
        Eat(contest, static_cast<int32_t>(score));
        teams.TakeRecords(Ask<GetCompetitionRankingResponse>(API::GetCompetitionRanking, {contest})->RankingRecords);
        return teams.IsAhead();
    }
};

TEST_F(EatingSharesTest, GoodPlayersWinMostlyAndLazyOnesDont) {
    // The last two numbers apply to 100 contests. The ranges leave room for chance and don't
    // overlap, so the styles must stay clearly apart.
    constexpr Style Styles[] = {
        {"careful", 22, 0.5f, 85, 100}, {"ordinary", 15, 0.35f, 35, 78}, {"lazy", 5, 0.2f, 0, 12}};
    for (const Style& style : Styles) {
        int32_t won = 0;
        for (int32_t i = 0; i < Contests; ++i) {
            // A new player for each contest, so that no one meets their former self.
            const Text name = Format("{0} {1}", style.Name, i);
            Data::UserData::Instance()->mPlayer->FriendCode = LogIn(name.Str().c_str());
            // The number of stages is part of the contest's name, so the styles never share one:
            // "221000" is the first for careful players, "151000" for ordinary ones.
            won += Wins(style, Format("{0}{1}", style.Stages, 1000 + i));
        }
        std::printf("%s players win %d of %d eating contests\n", style.Name, won, Contests);
        EXPECT_GE(won, style.Least) << style.Name;
        EXPECT_LE(won, style.Most) << style.Name;
    }
}

TEST_F(EatingSharesTest, PlayersOfOneServerEatAgainstEachOther) {
    const Text ann = LogIn("ann");
    Enter("7");
    Eat("7", 120);
    LogIn("bob");
    const EatingTeams::Entrants met = Enter("7");
    ASSERT_EQ(met.Count(), 4);
    // The second player joins the same contest shortly afterwards and finds the first among the
    // four.
    EXPECT_EQ(met[2].FriendID, ann);
    const auto ranking = Ask<GetCompetitionRankingResponse>(API::GetCompetitionRanking, {Text("7")});
    EXPECT_EQ(ranking->RankingRecords.Find([&](const auto& each) { return each.FriendID == ann; })->Score, 120);

    // The first player's points are now two days old, so a newcomer must not be put at the same
    // tables.
    Server.SetClockAhead(2 * 86400);
    LogIn("cleo");
    for (const auto& each : Enter("7")) EXPECT_NE(each.FriendID, ann) << "who has a lead of two days";
}

} // namespace
