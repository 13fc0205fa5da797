/*
 * Tests the star contest below its screens: StarGroup works on a save that the fixture owns, and
 * the tests look at that save, the item counts and the web calls. Match fetches the rivals,
 * Refresh reports waiting wins and then asks for scores, TakeRecords sorts the members, and
 * TakePrize collects the reward. The tests run Match before the steps that need members. Scripted
 * answers are replaced along the way to play failures, late reports and the end of the contest.
 */
#include "events/ranking/StarGroup.h"

#include "core/DateTimeUtil.h"
#include "design/companions/VisitMyMewkinData.h"
#include "engine/platform/Device.h"
#include "save/events/EventSpRankingSave.h"
#include "save/items/Item.h"
#include "save/player/Player.h"
#include "server/ServerHooks.h"
#include "server/records/ContestRecords.h"
#include "ui/PopupTest.h"

namespace {

using namespace tavro_App_API;
using Seen = Data::User::IEventSave::FlagBit;

struct RankingGroupTest : PopupTest {
    const Shared<Data::User::EventSpRankingSave> Reached = New<Data::User::EventSpRankingSave>();
    // Must stay below Reached: members are initialised in the order of their declaration, and the
    // group is built from that save.
    StarGroup Group{Reached};

    RankingGroupTest() {
        Reached->ID = "77";
        Reached->InitWork();
        Data::UserData::Instance()->mPlayer->FriendCode = "me";
        Device::Get().FixedReachability = Network::Local;
        Web.On("/", {.Body = "{}"});
        // Two of the four users are bots with an empty name, at positions 1 and 3; the tests
        // address them by these positions.
        Web.On("/competition/ranking/matching", {.Body = R"({"CompetitionRankingMatchingUsers": [
            {"FriendID": "me", "Name": "Mimi"}, {"FriendID": "atk__", "Name": ""},
            {"FriendID": "you", "Name": "Momo"}, {"FriendID": "bsa__", "Name": ""}]})"});
    }
    int Heard(const char* path) const {
        int count = 0;
        for (const WebCall& call : Web.Calls()) count += call.Address.Contains(path);
        return count;
    }
    // Gives a reference to the list in the save, so a later call sees what Match or TakeRecords
    // has changed.
    const auto& Members() const { return Reached->CompetitionRankingMatchingUsersList; }
};

TEST_F(RankingGroupTest, MeetsItsRivalsOnce) {
    ASSERT_TRUE(Complete(Group.Match()));
    ASSERT_EQ(Members().Count(), 4);
    // The answer holds no bot type, so it has to come from the FriendID: "atk__" becomes 1 and
    // "bsa__" becomes 2. The empty name is filled in, too, while a real player's name stays as
    // sent.
    EXPECT_EQ(Members()[1]->BotType, 1);
    EXPECT_EQ(Members()[3]->BotType, 2);
    EXPECT_EQ(Members()[2]->Name, "Momo");
    EXPECT_FALSE(Members()[1]->Name.IsEmpty());
    EXPECT_GT(Members()[1]->UserMewkinData->MaterialItemId, 0) << "it wears something";
    ASSERT_TRUE(Complete(Group.Match()));
    // The second Match succeeds from the rivals in the save, without another request.
    EXPECT_EQ(Heard("/matching"), 1);
}

// The home sends these requests by itself. If only the contests fail, it must not open an error dialog, which would
// lead to the title.
TEST_F(RankingGroupTest, GivesUpWithoutAWord) {
    int dialogs = 0;
    ServerHooks::ShowErrorDialog = [&](auto...) { ++dialogs; };
    // A server error, a lost connection and an answer that never comes. The last would hang
    // forever without a time limit of the group's own, which is why the time is measured below.
    const ScriptedAnswer faults[] = {{.Status = 500}, {.Dropped = true}, {.Seconds = ScriptedAnswer::Never}};
    for (const ScriptedAnswer& fault : faults) {
        // This broader address also has to replace the matching answer from the constructor, or
        // Match would succeed.
        Web.On("/competition/", fault);
        const double start = Time::RealSeconds();
        EXPECT_FALSE(Complete(Group.Match()));
        EXPECT_FALSE(Complete(Group.Refresh()));
        EXPECT_LT(Time::RealSeconds() - start, 12);
    }
    EXPECT_EQ(dialogs, 0);
}

TEST_F(RankingGroupTest, OrdersByScoreAndKnowsWhoComesAndGoes) {
    ASSERT_TRUE(Complete(Group.Match()));
    // Remembered before the records arrive, because the record of this bot brings no power and the
    // expected value is 3 above the old one.
    const int32_t power = Members()[1]->RirePower;
    // Sorted by score this gives atk__ with 80, then you and me with 50 each, then new with 10.
    // The tie goes to the smaller UpdatedAt, 5 before 9, so the player is third. The bot bsa__ has
    // no record and leaves the group, which keeps the count at 4.
    ASSERT_TRUE(Complete(Group.TakeRecords({{.FriendID = "me", .Score = 50, .UpdatedAt = 9},
                                       {.FriendID = "atk__", .Score = 80, .UpdatedAt = 9},
                                       {.FriendID = "you", .RirePower = 600, .Score = 50, .UpdatedAt = 5},
                                       {.FriendID = "new", .Score = 10}})));
    ASSERT_EQ(Members().Count(), 4);
    EXPECT_EQ(Members()[3]->FriendID, "new") << "has come meanwhile";
    EXPECT_EQ(Members()[0]->RirePower, power + 3);
    EXPECT_EQ(Members()[1]->FriendID, "you") << "who was there first";
    EXPECT_EQ(Members()[1]->RirePower, 600);
    EXPECT_EQ(Group.Place(), 3);
}

// Wins are reported first, since the connection may have failed after the last stage.
TEST_F(RankingGroupTest, TellsItsWinsBeforeItAsksForScores) {
    ASSERT_TRUE(Complete(Group.Match()));
    EXPECT_FALSE(Reached->HasScored("me"));
    // A win that still waits to be sent counts as a score already.
    Reached->AddCompetitionPuzzleFinishRequestList({.PuzzleSessionID = "s", .RankingID = "77", .Score = 5});
    EXPECT_TRUE(Reached->HasScored("me"));
    Web.On("/competition/ranking?", {.Body = R"({"RankingRecords": [{"FriendID": "me", "Score": 5}]})"});
    ASSERT_TRUE(Complete(Group.Refresh()));
    EXPECT_TRUE(Reached->CompetitionPuzzleFinishRequestList.IsEmpty());
    const auto& calls = Web.Calls();
    ASSERT_GE(calls.Count(), 2);
    // Looks from the end of the list, since the matching request stands before these two.
    EXPECT_TRUE(calls[calls.Count() - 2].Address.Contains("/competition/puzzle/finish"));
    EXPECT_TRUE(calls.Last().Address.Contains("/competition/ranking?"));
}

// Wins that are reported after the end would come too late for the prize, so the contest waits until all are sent.
TEST_F(RankingGroupTest, EndsWithAllWinsAlone) {
    ASSERT_TRUE(Complete(Group.Match()));
    Reached->Set(Seen::WatchedStartPopup);
    Reached->AddCompetitionPuzzleFinishRequestList({.PuzzleSessionID = "s", .RankingID = "77", .Score = 5});
    Web.On("/competition/ranking?", {.Body = R"({"RankingRecords": [{"FriendID": "me", "Score": 2}]})"});
    Web.On("/competition/puzzle/finish", {.Dropped = true});
    // Both limits start 1000 seconds ahead. Taking 2000 from InValidAt puts the end 1000 seconds
    // into the past while BufferedAt stays in the future. The same lost report is harmless before
    // the end and makes Refresh fail after it.
    Reached->InValidAt = Reached->BufferedAt = DateTimeUtil::NowSeconds() + 1000;
    EXPECT_TRUE(Complete(Group.Refresh()));
    Reached->InValidAt -= 2000;
    EXPECT_FALSE(Complete(Group.Refresh()));
    for (const int status : {400, 200}) { // stops waiting if the server refuses a win for good
        Web.On("/competition/puzzle/finish", {.Status = status, .Body = "{}"});
        EXPECT_TRUE(Complete(Group.Refresh()));
    }
}

// Without a score the player would get no prize.
TEST_F(RankingGroupTest, RemembersWinsThatTheServerTookWithoutTellingTheScores) {
    ASSERT_TRUE(Complete(Group.Match()));
    Reached->AddCompetitionPuzzleFinishRequestList({.PuzzleSessionID = "s", .RankingID = "77", .Score = 5});
    // The catch-all accepts the win but returns no records for the scores, so Refresh fails
    // although the queue is empty. HasScored must therefore not depend on the queue alone.
    EXPECT_FALSE(Complete(Group.Refresh()));
    EXPECT_TRUE(Reached->CompetitionPuzzleFinishRequestList.IsEmpty());
    EXPECT_TRUE(Reached->HasScored("me"));
}

TEST_F(RankingGroupTest, GivesThePrizeOnce) {
    ASSERT_TRUE(Complete(Group.Match()));
    Web.On("/competition/ranking?", {.Body = R"({"CompetitionRankingRewards": [{"Rank": 1, "ItemSet": []}],
        "RankingRecords": [{"FriendID": "me", "Score": 5}]})"});
    ASSERT_TRUE(Complete(Group.Refresh()));
    const Data::User::Item& items = *Data::UserData::Instance()->mItem;
    const int32_t acorns = items.Acorn();
    List<WinEntry> won;
    Web.On("/competition/ranking/reward", {.Body = R"({"Reward": [{"ItemID": 5, "ItemNum": 40}]})"});
    EXPECT_TRUE(Complete(Group.TakePrize(won)));
    EXPECT_EQ(won.Count(), 1);
    EXPECT_EQ(items.Acorn(), acorns + 40);
    // The server would answer with the same 40 again, so the refusal has to come from the state of
    // the group.
    EXPECT_FALSE(Complete(Group.TakePrize(won)));
    EXPECT_EQ(items.Acorn(), acorns + 40);
}

} // namespace
