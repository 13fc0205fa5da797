/*
 * Checks how a contest between two pairs of eaters is set up, scored and paid out, and when the
 * player's boost may start. EatingTeams and EatingBoost work on the save that the fixture hands
 * them, so the tests read most results from Reached. Scripted web replies stand in for the server.
 * Prizes need a fixed order: match and meet the teams, refresh to learn the prizes, take the
 * scores, then take the prizes.
 */
#include "events/eating/EatingTeams.h"

#include "core/DateTimeUtil.h"
#include "design/companions/VisitMyMewkinData.h"
#include "engine/platform/Device.h"
#include "events/eating/EatingBoost.h"
#include "save/events/EventEatingContestSave.h"
#include "save/items/Item.h"
#include "save/player/Player.h"
#include "ui/PopupTest.h"

namespace {

using namespace tavro_App_API;
using Seen = Data::User::IEventSave::FlagBit;

struct EatingTeamsTest : PopupTest {
    // Has to stay above Teams, whose initializer uses it, because members are built in the order
    // of their declaration.
    const Shared<Data::User::EventEatingContestSave> Reached = New<Data::User::EventEatingContestSave>();
    EatingTeams Teams{Reached};

    EatingTeamsTest() {
        Reached->ID = "77";
        Reached->ValidAt = DateTimeUtil::NowSeconds() - 10;
        Reached->InValidAt = Reached->BufferedAt = DateTimeUtil::NowSeconds() + 100000;
        Reached->InitWork();
        // Equals the FriendID "me" in the replies below, which is how the player is told apart
        // from the other three.
        Data::UserData::Instance()->mPlayer->FriendCode = "me";
        Device::Get().FixedReachability = Network::Local;
        Web.On("/", {.Body = "{}"});
        // The player comes second here, and two users have no name. So the tests can tell whether
        // the code moves the player to the front and fills in the missing names.
        Web.On("/competition-eating/ranking/matching",
               {.Body = R"({"ScoreUpperLimit": 300, "CompetitionRankingMatchingUsers": [{"FriendID": "pasa__"},
                {"FriendID": "me", "Name": "Mimi"}, {"FriendID": "atk__"}, {"FriendID": "you", "Name": "Momo"}]})"});
        // RankingRecords is empty, so the points in these tests come from Score. Rank 1 pays the
        // winning team 40, rank 2 pays the losing team 7, and the 100 of rank 3 go to the best
        // eater.
        Web.On("/competition/ranking?", {.Body = R"({"CompetitionRankingRewards": [
            {"Rank": 1, "ItemSet": [{"ItemID": 5, "ItemNum": 40}]}, {"Rank": 2, "ItemSet": [{"ItemID": 5, "ItemNum": 7}]},
            {"Rank": 3, "ItemSet": [{"ItemID": 5, "ItemNum": 100}]}], "RankingRecords": []})"});
    }
    void Meet() { Teams.Meet(Complete(Teams.Match())); }
    void Score(int32_t me, int32_t partner, int32_t rival, int32_t other) const {
        Teams.TakeRecords({{.FriendID = "me", .RirePower = 0, .Score = me},
                           {.FriendID = "pasa__", .Score = partner},
                           {.FriendID = "atk__", .Score = rival},
                           {.FriendID = "you", .RirePower = 600, .Score = other}});
    }
    const auto& Users() const { return Reached->EatingContestUsers; }
};

TEST_F(EatingTeamsTest, SeatsThePlayerFirstAndIntroducesTheOthers) {
    Meet();
    ASSERT_EQ(Users().Count(), 4);
    EXPECT_EQ(Users()[0]->FriendID, "me");
    EXPECT_EQ(Users()[1]->FriendID, "pasa__") << "the partner";
    EXPECT_EQ(Users()[3]->GroupID, 3);
    EXPECT_EQ(Reached->ScoreUpperLimit, 300);
    const auto introduced = StartProcessTask(Teams.Introduce());
    RunUntil([&] { return !introduced.IsRunning(); });
    EXPECT_FALSE(Users()[2]->Name.IsEmpty());
    EXPECT_EQ(Users()[3]->Name, "Momo");
    EXPECT_GT(Users()[1]->UserMewkinData->MaterialItemId, 0) << "it wears something";
    EXPECT_TRUE(Reached->Has(Seen::MatchingDataSet));
}

TEST_F(EatingTeamsTest, KeepsThePointsOfAPartnerWhoLeaves) {
    Meet();
    Score(0, 900, 0, 0);
    // A later record with fewer points must not lower the 900 that are already saved.
    Score(0, 400, 0, 0);
    EXPECT_EQ(Users()[1]->Score, 900);
}

TEST_F(EatingTeamsTest, GivesWhatTheTeamAndTheBestEaterHaveWonOnce) {
    // In the first row 510 points beat 500, which pays 40 + 100. In the third 510 lose to 700,
    // which pays 7, but the player's 500 equal the best rival's, so the 100 come on top.
    const struct {
        int32_t Me, Partner, Rival, Other, Acorns;
    } cases[] = {{500, 10, 300, 200, 140}, // the team is ahead, and the player has the most points
                 {100, 400, 300, 200, 40}, // a tie counts as a win
                 {500, 10, 500, 200, 107}, // the team is behind, but the player counts as the best since they sit first
                 {0, 0, 300, 200, 7}};
    for (const auto& [me, partner, rival, other, acorns] : cases) {
        // Each row needs new teams, since a partner's points don't fall. With the 400 of the
        // second row kept, the third would stand at 900 to 700 and pay for a win.
        Meet();
        // Marks the prizes as not yet taken, or the row before would block this one.
        Reached->Set(Seen::WatchedRewardPopup, false);
        ASSERT_TRUE(Complete(Teams.Refresh()));
        Score(me, partner, rival, other);
        const int32_t before = Data::UserData::Instance()->mItem->Acorn();
        List<WinEntry> won;
        EXPECT_TRUE(Teams.TakePrizes(won));
        EXPECT_FALSE(Teams.TakePrizes(won)) << "again";
        // Compared after both calls, so that a second payment would show up here.
        EXPECT_EQ(Data::UserData::Instance()->mItem->Acorn() - before, acorns);
    }
}

// Otherwise the result wouldn't open by itself.
TEST_F(EatingTeamsTest, RemembersWinsThatTheServerTookWithoutTellingTheScores) {
    Meet();
    Reached->AddCompetitionPuzzleFinishRequestList({.PuzzleSessionID = "s", .RankingID = "77", .Score = 5});
    // Only the request for the scores fails. The queued win still reaches the server, so it has to
    // leave the queue and yet be remembered in the save.
    Web.On("/competition/ranking?", {.Status = 400, .Body = "{}"});
    EXPECT_FALSE(Complete(Teams.Refresh()));
    EXPECT_TRUE(Reached->CompetitionPuzzleFinishRequestList.IsEmpty());
    EXPECT_TRUE(Reached->HasScored("me"));
}

TEST_F(EatingTeamsTest, GivesNothingBeforeTheServerSaysWhat) {
    Meet();
    List<WinEntry> won;
    EXPECT_FALSE(Teams.TakePrizes(won));
    EXPECT_FALSE(Reached->Has(Seen::WatchedRewardPopup));
}

TEST_F(EatingTeamsTest, BoostsByItselfAndForJewels) {
    const EatingBoost boost(Reached);
    EXPECT_FALSE(boost.IsReady()) << "the teams are unknown";
    Meet();
    Reached->Set(Seen::WatchedStartPopup);
    EXPECT_TRUE(boost.IsReady());
    EXPECT_TRUE(boost.SetAutoBoost());
    EXPECT_TRUE(Reached->IsBoosting());
    EXPECT_FALSE(boost.SetAutoBoost());
    EXPECT_FALSE(boost.SetReBoost());
    const int64_t ready = Reached->boostRecoverTime;
    // Moves the start back by one whole duration, which ends the boost but not the wait for the
    // next free one.
    Reached->BoostStartTime -= Reached->boostDuration;
    EXPECT_FALSE(boost.IsReady()) << "it cools down";
    EXPECT_TRUE(boost.SetReBoost());
    EXPECT_TRUE(Reached->IsBoosting());
    // A boost for jewels must not push back the time of the next free one.
    EXPECT_EQ(Reached->boostRecoverTime, ready);

    Reached->BoostStartTime = DateTimeUtil::NowSeconds() + 4; // allows for small corrections of the clock by the server
    // Called for its effect on the save: it ends a boost whose start lies too far in the future.
    // Four seconds are tolerated, the 600 below are not.
    boost.IsReady();
    EXPECT_TRUE(Reached->IsBoosting());

    // The device's clock was set back.
    Reached->BoostStartTime = DateTimeUtil::NowSeconds() + 600;
    EXPECT_FALSE(boost.IsReady());
    EXPECT_FALSE(Reached->IsBoosting());
    // Ending the boost must not make a new one ready at once, or setting the clock back would pay
    // off.
    EXPECT_GT(Reached->GetRemainBoostRecoverTime(), 0);
}

} // namespace
