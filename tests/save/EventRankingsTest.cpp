/*
 * Checks how event saves order their participants, queue finished stages for the server and decide
 * whether a play, race day or boost counts. The fixture pins the server time to Now, so deadlines
 * can be placed exactly on, before or after the current second. The tests fill a save's user list
 * through Add, run one operation and read the resulting order back as a string of ids.
 */
#include "assets/AssetHooks.h"
#include "core/DateTimeUtil.h"
#include "engine/testing/GameTest.h"
#include "save/events/EventEatingContestSave.h"
#include "save/events/EventGrunbelRaceSave.h"
#include "server/records/ContestRecords.h"

namespace Data::User {
namespace {

using FlagBit = IEventSave::FlagBit;

struct EventRankingsTest : GameTest {
    static constexpr int64_t Now = 1'750'000'000; // 15:06:40 UTC

    EventRankingsTest() { DateTimeUtil::SetServerTime(Now); }

    // The caller gets the same object that the list holds, so a later change through it, such as a
    // new Score, counts in the next sort.
    template <class T>
    static Shared<T> Add(List<Shared<T>>& users, const char* id, int32_t score, int32_t time = 0) {
        const auto user = users.Add(New<T>());
        user->FriendID = id;
        user->Score = score;
        user->UpdatedAt = time;
        return user;
    }
    template <class T>
    static std::string Order(const List<Shared<T>>& users) {
        std::string ids;
        for (const auto& user : users) ids += user->FriendID.View();
        return ids;
    }
};

// The higher score comes first, and among equals the smaller UpdatedAt: c (7 at 10) precedes b (7
// at 20), and a with 5 is last.
TEST_F(EventRankingsTest, SortByScoreThenByWhoWasFirst) {
    EventSpRankingSave save;
    auto& users = save.CompetitionRankingMatchingUsersList;
    Add(users, "a", 5);
    Add(users, "b", 7, 20);
    Add(users, "c", 7, 10);
    save.CompetitionRankingMatchingUsersListSort();
    EXPECT_EQ(Order(users), "cba");
    EXPECT_EQ(save.GetUserScore("b"), 7);
    EXPECT_EQ(save.GetUserScore("x"), 0);
}

TEST_F(EventRankingsTest, RemoveTheStageThatTheServerHasAccepted) {
    using Request = tavro_App_API::PostCompetitionPuzzleFinishRequest;
    EventSpRankingSave save;
    // The first two differ only in the third value, 5 or 7, so a match by stage alone would remove
    // the wrong one.
    const Request requests[] = {{"", "31", 5, 1001001}, {"", "31", 7, 1001001}, {"s", "31", 7, 1001002}};
    for (const Request& request : requests) save.AddCompetitionPuzzleFinishRequestList(request);

    EXPECT_FALSE(save.RemoveMasterQuestPuzzleFinishRequestList({"", "32", 7, 1001001}));
    EXPECT_TRUE(save.RemoveMasterQuestPuzzleFinishRequestList(requests[1])) << "not the other one without a session";
    const List<Request> left = save.GetCompetitionPuzzleFinishRequestList();
    ASSERT_EQ(left.Count(), 2);
    EXPECT_TRUE(EqualFields(left[0], requests[0]));
    EXPECT_TRUE(EqualFields(left[1], requests[2]));
}

TEST_F(EventRankingsTest, CountPlaysOnlineAndInTime) {
    EventSpRankingSave save;
    save._Flags = 5;
    save.InValidAt = Now + 10;
    save.AddCurrentRankingMasterPlayNum(1);
    AssetHooks::IsOffline = [] { return true; };
    save.AddCurrentRankingMasterPlayNum(1);
    AssetHooks::IsOffline = [] { return false; };
    // An end equal to the current second already counts as over, so the third call adds nothing.
    save.InValidAt = Now;
    save.AddCurrentRankingMasterPlayNum(1);
    EXPECT_EQ(save.CurrentRankingMasterPlayNum, 1);
}

TEST_F(EventRankingsTest, LetThePlayerLeadATiedRace) {
    EventGrunbelRaceSave save;
    auto& users = save.CompetitionRankingMatchingUsersList;
    Add(users, "r", 3);
    const auto me = Add(users, "m", 3);
    save.GrunbelRaceMatchingUsersListSort("m");
    EXPECT_EQ(Order(users), "mr");
    me->Score = 2;
    save.GrunbelRaceMatchingUsersListSort("m");
    EXPECT_EQ(Order(users), "rm");
    // With three users the sort leaves the list alone; otherwise x with 9 points would move to the
    // front.
    Add(users, "x", 9);
    save.GrunbelRaceMatchingUsersListSort("m");
    EXPECT_EQ(Order(users), "rmx") << "no race has three";

    save._Flags = 0xFF;
    save.RankingCount = 4;
    save.RaceFinish();
    // 0xFF becomes 0xE0: the five low bits are cleared and the three high ones survive.
    EXPECT_EQ(save._Flags, 0xE0);
    EXPECT_TRUE(users.IsEmpty());
    EXPECT_EQ(save.RankingCount, 4);
}

TEST_F(EventRankingsTest, RaceAgainOnTheNextDay) {
    EventGrunbelRaceSave save;
    EXPECT_FALSE(save.CheckDayMachingLimit());
    save.SetDayMachingLimit(DateTimeUtil::Now());
    EXPECT_FALSE(save.CheckDayMachingLimit());
    DateTimeUtil::SetServerTime(Now + 3 * 3600); // after the change of the day at 18:00
    EXPECT_TRUE(save.CheckDayMachingLimit());
    EXPECT_FALSE(save.IsDayMachingLimit());
}

TEST_F(EventRankingsTest, AddUpTheTeamsOfAContest) {
    EventEatingContestSave save;
    // Scores are group + 1, so groups 0 and 1 make 1 + 2 = 3, and groups 2 and 3 make 3 + 4 = 7.
    // The 5 points of group 4 count for neither team.
    for (const int32_t group : {0, 1, 2, 3, 4, -1})
        Add(save.EatingContestUsers, std::to_string(group).c_str(), group + 1)->GroupID = group;
    EXPECT_EQ(save.GetTeamScore(), (std::array{3, 7}));
    save.EatingContestUsers.Resize(4);
    EXPECT_EQ(save.GetWvpUser()->FriendID, "3");
    save.SetRankEatingContest();
    // Ranks are written into the users without reordering them: the lowest score stays at index 0
    // with rank 4.
    EXPECT_EQ(save.EatingContestUsers[0]->Rank, 4);
    EXPECT_EQ(save.EatingContestUsers[3]->Rank, 1);
    const EventSpRankingSave& ranking = save;
    EXPECT_EQ(ranking.GetUserScore("2"), 3);
}

TEST_F(EventRankingsTest, BoostAndRest) {
    using boost = EventEatingContestSave::boost;
    // Times are seconds relative to Now. A boost begun 100 seconds ago is running whatever its
    // recovery time; after an hour the recovery time decides, and an event that has ended has no
    // boost state.
    const struct {
        int64_t End, Start, Recover;
        boost State;
    } Cases[] = {{100, 0, 0, boost::READY},
                 {100, -100, 5000, boost::BOOSTING},
                 {100, -3600, 50, boost::COOLDOWN},
                 {100, -3600, 0, boost::READY},
                 {-1, -100, 0, boost::None}};
    for (const auto& [end, start, recover, state] : Cases) {
        EventEatingContestSave save;
        save.InValidAt = Now + end;
        // A start of 0 stands for a boost that was not started, so it must not be shifted by Now.
        save.BoostStartTime = start == 0 ? 0 : Now + start;
        save.boostRecoverTime = Now + recover;
        EXPECT_EQ(save.getEatingContestBoostState(), state) << start << ", " << recover;
    }
}

} // namespace
} // namespace Data::User
