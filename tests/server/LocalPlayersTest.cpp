/*
 * Lets several players log in to the local server by turns and checks what it tells them about
 * each other and about the neighbours it makes up. The calls after a log-in act for that player,
 * so the order of the log-ins decides who asks, accepts or wins. Presents, rivals' points and
 * friends' help grow with the server's clock, which the tests set by an offset from the real time.
 * The last tests cover interrupted restores, lost players and requests that the server must turn
 * away.
 */
#include "ServerTest.h"

#include "core/define/Common.h"
#include "design/companions/VisitMyMewkinData.h"
#include "design/events/Schedule.h"
#include "design/island/VisitIslandData.h"
#include "server/Api.h"
#include "server/ApiRequest.h"
#include "server/records/BackupRecords.h"
#include "server/records/ContestRecords.h"
#include "server/records/FriendRecords.h"
#include "server/records/GoodsRecords.h"
#include "server/records/ProfileRecords.h"

// Tests the made-up players of the local server, and what players share on it.
namespace {

using namespace tavro_App_API;
using AppServer::API;

constexpr int Day = 86400;

struct LocalPlayersTest : ServerTest {
    const Text LoginPath = "/api/" + Define::Common::URLVersion() + "/android/login";

    // Sets the clock to this many seconds after the beginning of a game day, some days from now.
    void SetClock(int64_t days, int64_t seconds) {
        // The game's day begins at 18:00 UTC, so 18 hours are taken off before rounding down to
        // whole days and added again afterwards. At 10:00 UTC this gives 18:00 of the day before,
        // and SetClock(1, 100) then means 18:01:40 today.
        const int64_t now = std::time(nullptr), today = (now - 18 * 3600) / Day * Day + 18 * 3600;
        Server.SetClockAhead(today + days * Day + seconds - now);
    }
    // For calls that must fail: expects status 400 and returns the code of the error, which tells
    // the reasons apart.
    int32_t Refused(API api, std::initializer_list<AppServer::Input> inputs) {
        return Ask<ErrorResponse>(api, inputs, 400)->Code;
    }
};

TEST_F(LocalPlayersTest, NeighboursBecomeFriendsAndSendPresents) {
    SetClock(1, 100);
    const Text me = LogIn("ann");
    EXPECT_EQ(me.Size(), 12u);
    const auto visitors = Ask<GetVisitorResponse>(API::GetVisitor, {20})->VisitorProfiles;
    EXPECT_EQ(visitors.Count(), 18);
    const auto candidates = Ask<GetCandidateFriendsResponse>(API::GetRaidFriendsCandidates, {5})->CandidateList;
    ASSERT_EQ(candidates.Count(), 5);
    const Text mira = candidates[0].FriendID;
    EXPECT_EQ(Ask<UserInfoResponse>(API::GetUsersSearch, {mira})->Name, candidates[0].Name);
    EXPECT_GT(VisitMyMewkinData::FromJson(candidates[0].MewkinData)->MaterialItemId, 0);
    const auto island = VisitIslandData::FromJson(Ask<GetIslandResponse>(API::GetIsland, {mira, Text("")})->IslandData);
    ASSERT_TRUE(island);
    EXPECT_TRUE(island->ProgressList.Contains(island->Progress));

    Ask(API::PostFriendRequestsFromMeSend, {mira}, 201);
    // The codes are 27 for a request that is already pending, 61 for the player's own id, 60 for
    // an id that nobody has and, further down, 36 for somebody who is a friend already. The
    // unknown id has the usual 12 characters, so its length can't be the reason.
    EXPECT_EQ(Refused(API::PostFriendRequestsFromMeSend, {mira}), 27);
    EXPECT_EQ(Refused(API::PostFriendRequestsFromMeSend, {me}), 61);
    EXPECT_EQ(Refused(API::PostFriendRequestsFromMeSend, {Text("NOBODY234567")}), 60);
    EXPECT_TRUE(Ask<FriendListResponse>(API::GetFriends)->Users.IsEmpty());
    // The request was sent at second 100 of the day. By second 200 the neighbour has accepted,
    // without anybody acting for her.
    SetClock(1, 200);
    EXPECT_EQ(Ask<FriendListResponse>(API::GetFriends)->Users.Count(), 1);
    EXPECT_EQ(Refused(API::PostFriendRequestsFromMeSend, {mira}), 36);
    const auto detail = Ask<GetUserDetailResponse>(API::GetUsersDetail, {mira});
    EXPECT_EQ(detail->FriendStatus, 3);
    EXPECT_GT(detail->BuildingCount, 0);
    EXPECT_FALSE(detail->IsSendPresent);

    // Together with the first day, these are five days with log-ins. A present on every other day
    // makes 3 if it begins with the first of them, or 2 if it begins with the second.
    for (int day = 2; day < 6; ++day) {
        SetClock(day, 100);
        LogIn("ann");
    }
    const int presents = Ask<GetPresentsResponse>(API::GetPresents)->Presents.Count();
    EXPECT_TRUE(presents == 2 || presents == 3) << presents << ", on every other of five days";
}

// A neighbour sends a friend request each day, unless another one is pending. Neighbours also return presents.
TEST_F(LocalPlayersTest, NeighboursAskToBeFriends) {
    const auto whoAsks = [&](int day) {
        SetClock(day, 100);
        LogIn("ann");
        Ask(API::GetFriends);
        return Ask<ReqUserListResponse>(API::GetFriendRequestsToMe)->Users;
    };
    EXPECT_TRUE(whoAsks(1).IsEmpty());
    // Day 2 brings a request, and on day 3 the same one is still waiting. Once it is accepted, day
    // 4 can bring the next.
    const auto first = whoAsks(2);
    ASSERT_EQ(first.Count(), 1);
    EXPECT_EQ(whoAsks(3)[0].FriendID, first[0].FriendID);
    Ask(API::PutFriendRequestsToMeAccept, {first[0].FriendID});
    EXPECT_EQ(whoAsks(4).Count(), 1);

    const auto presents = [&] { return Ask<GetPresentsResponse>(API::GetPresents)->Presents.Count(); };
    const int before = presents();
    // Just the neighbour accepted above is a friend; the one who asked on day 4 is not. So the
    // presents sent on two days bring two back.
    for (const int day : {5, 6}) {
        whoAsks(day);
        Ask(API::PutFriendsGoodSendAll);
        Ask(API::GetFriends);
    }
    EXPECT_EQ(presents() - before, 2);
}

TEST_F(LocalPlayersTest, PresentsCountByTheDaysOfTheGame) {
    // Bob logs in last, so the request comes from him, and ann must log in again to accept it.
    const Text ann = LogIn("ann"), bob = LogIn("bob");
    Ask(API::PostFriendRequestsFromMeSend, {ann}, 201);
    LogIn("ann");
    Ask(API::PutFriendRequestsToMeAccept, {bob});
    // Ten minutes before and five minutes after the change of day belong to two game days, so both
    // presents go through. Seven hours into the second one it is 1:00 UTC: the calendar date has
    // changed but the game's day hasn't, so the third is refused.
    SetClock(1, -600);
    Ask(API::SendGood, {bob});
    SetClock(1, 300);
    Ask(API::SendGood, {bob});
    SetClock(1, 7 * 3600); // after midnight
    EXPECT_EQ(Refused(API::SendGood, {bob}), ApiRequest::PUTFRIENDGOOD_CODE_ALREADYSEND);
    EXPECT_TRUE(Ask<GetUserDetailResponse>(API::GetUsersDetail, {bob})->IsSendPresent);
}

TEST_F(LocalPlayersTest, RivalsStandInTheRankings) {
    const Text me = LogIn("ann");
    // The size of each group also serves as the id of its ranking, which keeps the three contests
    // apart.
    const struct {
        API Match, Ranking;
        int Size;
    } contests[] = {{API::PostCompetitionRankingMatching, API::GetCompetitionRanking, 20},
                    {API::PostCompetitionRaceRankingMatching, API::GetCompetitionRaceRanking, 2},
                    {API::PostCompetitionEatingRankingMatching, API::GetCompetitionEatingRanking, 4}};
    for (const auto& contest : contests) {
        const Text id = ToText(contest.Size);
        const auto match = [&] {
            return Ask<PostCompetitionRankingMatchingResponse>(contest.Match,
                                                               {PostCompetitionRankingMatchingRequest{.RankingID = id}})
                ->CompetitionRankingMatchingUsers;
        };
        const auto users = match();
        ASSERT_EQ(users.Count(), contest.Size);
        EXPECT_EQ(users[0].FriendID, me);
        EXPECT_EQ(match()[1].FriendID, users[1].FriendID) << "asked again";
        // The clock goes a day ahead so that the rivals have scored, and back again before a
        // partner is chosen further down. Ann has won no stage by then, so she must come last.
        Server.SetClockAhead(Day);
        const auto ranking = Ask<GetCompetitionRankingResponse>(contest.Ranking, {id});
        Server.SetClockAhead(0);
        for (const auto& user : users)
            EXPECT_TRUE(ranking->RankingRecords.Find([&](const auto& each) { return each.FriendID == user.FriendID; }));
        EXPECT_EQ(ranking->RankingRecords.Last().FriendID, me) << "who has not played";
        EXPECT_GT(ranking->RankingRecords[0].Score, 0);
        EXPECT_EQ(ranking->CompetitionRankingRewards[0].Rank, 1);
        if (contest.Size == 2)
            EXPECT_EQ(Ask<GetCompetitionRankingRewardResponse>(API::GetCompetitionRankingReward, {id})->Reward.Count(),
                      2);
        if (contest.Size != 4) continue;
        EXPECT_TRUE(users[1].FriendID.EndsWith("sa__"));
        // In the eating contest, the second place of the list belongs to the partner. Choosing the
        // player from the third place moves them to the second, and somebody else must then stand
        // in the third, while the list stays at four.
        const auto chosen = Ask<PostCompetitionRankingMatchingResponse>(
            API::PutCompetitionEatingRankingMatchingPartner,
            {PutCompetitionRankingMatchingPartnerRequest{.FriendID = users[2].FriendID, .RankingID = id}});
        ASSERT_EQ(chosen->CompetitionRankingMatchingUsers.Count(), 4);
        EXPECT_EQ(chosen->CompetitionRankingMatchingUsers[1].FriendID, users[2].FriendID);
        EXPECT_NE(chosen->CompetitionRankingMatchingUsers[2].FriendID, users[2].FriendID);
    }
}

TEST_F(LocalPlayersTest, PlayersMeetInARanking) {
    for (const char* device : {"ann", "bob"}) {
        LogIn(device);
        Ask(API::PostCompetitionRankingMatching, {PostCompetitionRankingMatchingRequest{.RankingID = "5"}});
    }
    const Text ann = LogIn("ann"), bob = LogIn("bob");
    for (const char* device : {"ann", "bob"}) {
        LogIn(device);
        const auto records =
            Ask<GetCompetitionRankingResponse>(API::GetCompetitionRanking, {Text("5")})->RankingRecords;
        for (const Text& id : {ann, bob})
            EXPECT_TRUE(records.Find([&](const auto& each) { return each.FriendID == id; })) << device;
    }
}

TEST_F(LocalPlayersTest, EachRoundOfTheMasterRankingBeginsAtZero) {
    const Text me = LogIn("ann");
    // Weeks are counted from the beginning of Unix time. If 100,000 seconds of a week have passed,
    // another 604,800 - 100,000 = 504,800 lead to the next one.
    constexpr int Round = 7 * Day;
    // Starts at the beginning of a round, since rivals have more points later.
    Server.SetClockAhead(Round - std::time(nullptr) % Round);
    // Both rounds are played at the same time of the server's clock. The second must show 70 again
    // and not 140, since points belong to a round and not to the whole ranking.
    for (const int round : {1, 2}) {
        Ask(API::PostMasterRankingMatching,
            {PostMasterRankingMatchingRequest{.MasterRankingCount = round, .MasterRankingID = "5"}});
        const auto start = Ask<GetMasterQuestPuzzleStartResponse>(API::GetMasterQuestPuzzleStart, {Text("5"), 1});
        Ask(API::PostMasterQuestPuzzleFinish,
            {PostMasterQuestPuzzleFinishRequest{.MasterRankingCount = round,
                                                .MasterRankingID = "5",
                                                .PuzzleSessionID = start->PuzzleSessionRecord->PuzzleSessionID,
                                                .Score = 70}});
        const auto ranking = Ask<GetMasterRankingResponse>(API::GetMasterRanking, {Text("5"), round})->RankingRecords;
        EXPECT_EQ(ranking.Count(), 12) << "those who have won all stages";
        EXPECT_EQ(ranking[0].FriendID, me);
        EXPECT_EQ(ranking[0].Score, 70);
    }
}

// Each player counts their own rounds, so another player's first one may come a week later.
TEST_F(LocalPlayersTest, NobodyTakesAPrizeOfLastWeeksMasterRanking) {
    constexpr int Round = 7 * Day;
    const int64_t next = Round - std::time(nullptr) % Round;
    // Enters round 1 and wins one stage with this score. The finish hands back the session id that
    // the start has returned.
    const auto play = [&](const char* player, int32_t score) {
        const Text id = LogIn(player);
        const auto round = Ask<PostMasterRankingMatchingResponse>(
            API::PostMasterRankingMatching,
            {PostMasterRankingMatchingRequest{.MasterRankingCount = 1, .MasterRankingID = "5"}});
        EXPECT_EQ(round->BufferedAt - round->InvalidAt, 28 * Day) << "players may come once a month";
        const auto start = Ask<GetMasterQuestPuzzleStartResponse>(API::GetMasterQuestPuzzleStart, {Text("5"), 1});
        Ask(API::PostMasterQuestPuzzleFinish,
            {PostMasterQuestPuzzleFinishRequest{.MasterRankingCount = 1,
                                                .MasterRankingID = "5",
                                                .PuzzleSessionID = start->PuzzleSessionRecord->PuzzleSessionID,
                                                .Score = score}});
        return id;
    };
    const auto first = [&](const char* player) {
        LogIn(player);
        return Ask<GetMasterRankingResponse>(API::GetMasterRanking, {Text("5"), 1})->RankingRecords[0].FriendID;
    };
    Server.SetClockAhead(next);
    // All three play their own round 1, but ann does so a week before the others. Against 6000 and
    // 7000 points, her 5000 would be last, so she comes first only if the weeks are kept apart.
    const Text ann = play("ann", 5000);
    Server.SetClockAhead(next + Round);
    const Text bob = play("bob", 6000), cleo = play("cleo", 7000);
    EXPECT_EQ(first("ann"), ann);
    EXPECT_EQ(first("bob"), cleo) << "those of the same week compete";
}

TEST_F(LocalPlayersTest, AllPlayersOfARankingSeeTheSamePoints) {
    const int64_t now = std::time(nullptr);
    // Finds a ranking that hasn't begun yet, so that both players can enter it on chosen days. The
    // plan must contain one within 60 days, as the result is used at once.
    const auto events = Server.Events().Between(now, now + 60 * Day);
    const Schedule event =
        *events.Find([=](const auto& each) { return each.ScheduleType == "SP_Ranking" && each.ValidAt > now; });
    const auto enter = [&](const char* player, int64_t day) {
        Server.SetClockAhead(event.ValidAt + day * Day + 3600 - now);
        const Text id = LogIn(player);
        Ask(API::PostCompetitionRankingMatching,
            {PostCompetitionRankingMatchingRequest{.RankingID = event.ScheduleID}});
        return id;
    };
    const auto standings = [&](const char* player) {
        LogIn(player);
        Dict<Text, int32_t> scores;
        const auto answer = Ask<GetCompetitionRankingResponse>(API::GetCompetitionRanking, {event.ScheduleID});
        for (const auto& record : answer->RankingRecords) scores.Put(record.FriendID, record.Score);
        return scores;
    };
    const Text ann = enter("ann", 0), bob = enter("bob", 5);
    // Both lists are read at the same time, an hour into the sixth day of the event, where bob's
    // entry has left the clock. A difference in points therefore can't come from the time.
    const auto seen = standings("ann"), later = standings("bob");
    EXPECT_TRUE(seen.Contains(bob));
    int32_t common = 0;
    // The two lists needn't hold the same players, so just those found in both are compared. More
    // than ten of them are required, or the comparison would prove little.
    for (const auto& [id, score] : later) {
        if (!seen.Contains(id)) continue;
        ++common;
        EXPECT_EQ(seen[id], score) << id.View();
    }
    EXPECT_GT(common, 10);

    LogIn("ann");
    Ask(API::MeAllDelete);
    const auto left = standings("bob");
    EXPECT_FALSE(left.Contains(ann)) << "nobody goes on in her place";
    for (const auto& [id, score] : left) EXPECT_EQ(score, later[id]) << id.View();
}

TEST_F(LocalPlayersTest, TeamsAndFriendsPlayAlong) {
    const Text me = LogIn("ann");
    // Each call puts together another team: the player stays at index 0, while index 1 changes.
    // The first team is kept, since its members are asked to be friends later on.
    const auto edit = [&] {
        return Ask<PostRaidTeamEditResponse>(API::PostRaidTeamEdit, {PostRaidTeamEditRequest{.RaidID = "6"}})->UserList;
    };
    const auto first = edit(), second = edit();
    ASSERT_EQ(first.Count(), 4);
    EXPECT_EQ(second[0].FriendID, me);
    EXPECT_NE(second[1].FriendID, first[1].FriendID);
    // Returns the points of the first teammate, at index 1 after the player, in the mission that
    // ends at this time.
    const auto tokens = [&](int64_t end) {
        return Ask<PostRaidStatusResponse>(API::PostRaidStatus,
                                           {PostRaidStatusRequest{.RaidID = "6", .StatusUnixtime = end}})
            ->FriendList[1]
            .Score;
    };
    const int64_t end = std::time(nullptr) + Day;
    Server.SetClockAhead(Day);
    const int32_t atEnd = tokens(end);
    EXPECT_GT(atEnd, 0);
    // The clock is now a day past the first end, where the points must have stopped. The end a day
    // later is the present moment and shows points, while the last one lies two days ahead and
    // starts from 0.
    Server.SetClockAhead(2 * Day);
    EXPECT_EQ(tokens(end), atEnd) << "the mission is over";
    EXPECT_GT(tokens(end + Day), 0) << "the team has played since then";
    EXPECT_EQ(tokens(end + 3 * Day), 0) << "another one begins";

    Ask(API::PostFriendRequestsFromMeSend, {first[1].FriendID}, 201);
    Ask(API::PostSearchEventDig, {PostSearchEventDigRequest{.Count = 3, .EventID = "7", .UnexploredID = 2}});
    // Ann has dug three times. A day later her new friend must have added a share, which is
    // counted apart from hers.
    Server.SetClockAhead(3 * Day);
    Ask(API::GetFriends);
    const auto ruins = Ask<GetSearchEventStatusResponse>(API::GetSearchEventStatus, {Text("7")})->Unexplored;
    ASSERT_EQ(ruins.Count(), 1);
    EXPECT_EQ(ruins[0].SelfDigCount, 3);
    EXPECT_GT(ruins[0].FriendDigCount, 0);
    EXPECT_EQ(ruins[0].UserInfo[0].FriendID, first[1].FriendID);

    // What friends have dug stays when they leave, and a new friend adds to it.
    const auto dug = [&] {
        Ask(API::GetFriends);
        return Ask<GetSearchEventStatusResponse>(API::GetSearchEventStatus, {Text("7")})->Unexplored[0].FriendDigCount;
    };
    Ask(API::PutFriendsCancel, {first[1].FriendID});
    EXPECT_EQ(dug(), ruins[0].FriendDigCount);
    // First a new friend is asked, then the old one again. The new one adds as much as the first
    // had dug, which makes twice the amount. The old one's share is already in it, so it must
    // still be twice the amount a day later.
    for (const Text& asked : {first[2].FriendID, first[1].FriendID}) {
        Ask(API::PostFriendRequestsFromMeSend, {asked}, 201);
        Server.SetClockAhead(asked == first[2].FriendID ? 4 * Day : 5 * Day);
        EXPECT_EQ(dug(), 2 * ruins[0].FriendDigCount) << "nobody counts twice";
    }
}

// Tokens that one player wins are available in the other player's next fight, and are counted once for each of them.
TEST_F(LocalPlayersTest, FriendsCollectForEachOther) {
    const Text ann = LogIn("ann"), bob = LogIn("bob");
    Ask(API::PostFriendRequestsFromMeSend, {ann}, 201);
    LogIn("ann");
    Ask(API::PutFriendRequestsToMeAccept, {bob});
    const auto team = Ask<PostRaidTeamEditResponse>(API::PostRaidTeamEdit, {PostRaidTeamEditRequest{.RaidID = "6"}});
    EXPECT_EQ(team->UserList[1].FriendID, bob);
    const auto win = [&](const char* player, int32_t tokens) {
        LogIn(player);
        const Text session =
            Ask<GetRaidPuzzleStartResponse>(API::GetRaidPuzzleStart, {Text("6"), Text("1")})->PuzzleSessionID;
        // The finish is sent twice for one session, as after a lost response, and its tokens must
        // count once.
        for (int sent = 0; sent < 2; ++sent)
            Ask(API::PostRaidPuzzleFinish,
                {PostRaidPuzzleFinishRequest{
                    .PuzzleSessionID = session, .RaidID = "6", .Score = tokens, .StageID = "1"}});
    };
    const auto known = [&](int64_t end) {
        LogIn("ann");
        const auto members = Ask<PostRaidStatusResponse>(API::PostRaidStatus,
                                                         {PostRaidStatusRequest{.RaidID = "6", .StatusUnixtime = end}})
                                 ->FriendList;
        return std::pair(members[0].Score, members[1].Score);
    };
    const int64_t end = std::time(nullptr) + Day;
    win("bob", 30);
    win("ann", 4);
    // The first answer holds what both have won so far. A later end means a new mission, so the
    // counts go back to 0 and bob's next 5 stand alone. Asking for the earlier end again clears
    // nothing and gives 6 and 5, but moving on to the later end does.
    EXPECT_EQ(known(end), std::pair(4, 30));
    EXPECT_EQ(known(end + Day), std::pair(0, 0));
    win("bob", 5);
    EXPECT_EQ(known(end + Day), std::pair(0, 5));
    win("ann", 6);
    EXPECT_EQ(known(end), std::pair(6, 5)) << "for a fight before its time";
    EXPECT_EQ(known(end + Day), std::pair(0, 0)) << "after which the mission has its time again";
}

TEST_F(LocalPlayersTest, AFriendKeepsHisCakesWhenHeEntersHimself) {
    const Text ann = LogIn("ann"), bob = LogIn("bob");
    Ask(API::PostFriendRequestsFromMeSend, {ann}, 201);
    LogIn("ann");
    Ask(API::PutFriendRequestsToMeAccept, {bob});
    // Ann gets bob into her team although he hasn't entered himself, so at first the server
    // collects for him.
    const PostRaidTeamEditRequest edit{.RaidID = "6"};
    Ask(API::PostRaidTeamEdit, {edit});
    Server.SetClockAhead(Day);
    // The end stays the same in all calls below, so a change in points comes from bob or from the
    // clock, and not from a new mission.
    const PostRaidStatusRequest request{.RaidID = "6", .StatusUnixtime = std::time(nullptr) + 3 * Day};
    const auto team = [&] {
        LogIn("ann");
        return Ask<PostRaidStatusResponse>(API::PostRaidStatus, {request})->FriendList;
    };
    const int32_t before = team()[1].Score;
    EXPECT_GT(before, 0);
    LogIn("bob");
    Ask(API::PostRaidTeamEdit, {edit});
    // By entering, bob must neither lose the points made in his name nor gain any. What he wins
    // himself, here 7, is added to them.
    EXPECT_EQ(team()[1].Score, before);
    LogIn("bob");
    const Text session =
        Ask<GetRaidPuzzleStartResponse>(API::GetRaidPuzzleStart, {Text("6"), Text("1")})->PuzzleSessionID;
    Ask(API::PostRaidPuzzleFinish,
        {PostRaidPuzzleFinishRequest{.PuzzleSessionID = session, .RaidID = "6", .Score = 7, .StageID = "1"}});
    EXPECT_EQ(team()[1].Score, before + 7);
    Server.SetClockAhead(2 * Day);
    EXPECT_GE(team()[1].Score, 2 * before) << "a neighbour would have baked as many";
    LogIn("bob");
    Ask(API::MeAllDelete);
    const auto without = team();
    ASSERT_EQ(without.Count(), 4);
    for (const auto& member : without) EXPECT_FALSE(member.FriendID.IsEmpty()) << "somebody else takes his place";
}

TEST_F(LocalPlayersTest, WhatAFriendHasDugStays) {
    const auto dig = [&](int32_t count) {
        Ask(API::PostSearchEventDig, {PostSearchEventDigRequest{.Count = count, .EventID = "7", .UnexploredID = 2}});
    };
    const Text ann = LogIn("ann");
    // Ann digs as well, so the last check also shows that her 1 is not mixed into the 4 of her
    // friend.
    dig(1);
    const Text bob = LogIn("bob");
    Ask(API::PostFriendRequestsFromMeSend, {ann}, 201);
    LogIn("ann");
    Ask(API::PutFriendRequestsToMeAccept, {bob});
    LogIn("bob");
    dig(4);
    // Ann hasn't looked at the ruins since bob has dug there. His share must outlast his account
    // all the same.
    Ask(API::MeAllDelete);
    LogIn("ann");
    const auto ruins = Ask<GetSearchEventStatusResponse>(API::GetSearchEventStatus, {Text("7")})->Unexplored;
    EXPECT_EQ(ruins[0].FriendDigCount, 4);
}

TEST_F(LocalPlayersTest, TheCatOfTheMonthIsNamed) {
    // Fetches the news page as a browser set to German would, with a plain web request instead of
    // an API call.
    const auto page = [&] {
        const auto request = New<WebRequest>(WebMethod::Get, Server.Address() + "/content/Web/News/vote.html");
        request->Headers.Set("accept-language", "de");
        request->Send();
        Await([&] { return !request->IsWorking(); });
        return request->Answer()->BodyText().Str();
    };
    GoTo("PopularityVote");
    LogIn("ann");
    const auto events = Ask<ScheduleResponse>(API::GetSchedules)->Schedules;
    const Schedule vote = *events.Find([](const auto& each) { return each.ScheduleType == "PopularityVote"; });
    // Two votes of 500 give cat 5 a total of 1000 against 500 for cat 1, so the winner is clear.
    for (const int32_t cat : {5, 5, 1})
        Ask(API::PutVoteSingle, {PutVoteSingleRequest{.Amount = 500, .EventID = vote.ScheduleID, .VoteID = cat}});
    EXPECT_EQ(page().find("Ember"), std::string::npos) << "not before the end";
    // The time InvalidAt itself already counts as after the end.
    Server.SetClockAhead(vote.InvalidAt - std::time(nullptr));
    EXPECT_NE(page().find("zuletzt Ember"), std::string::npos);
}

// If the response is lost, the player can repeat the request.
TEST_F(LocalPlayersTest, CakesThatAreBoughtWithAWinComeOnce) {
    LogIn("ann");
    Ask(API::PostRaidTeamEdit, {PostRaidTeamEditRequest{.RaidID = "6"}});
    const Text session =
        Ask<GetRaidPuzzleStartResponse>(API::GetRaidPuzzleStart, {Text("6"), Text("1")})->PuzzleSessionID;
    const PostRaidDoubleUpRequest again{.PuzzleSessionID = session, .RaidID = "6", .StageID = "1", .Score = 20};
    Refused(API::PostRaidPuzzleDoubleUp, {again}); // refused, since the stage isn't won yet
    Ask(API::PostRaidPuzzleFinish,
        {PostRaidPuzzleFinishRequest{.PuzzleSessionID = session, .RaidID = "6", .Score = 20, .StageID = "1"}});
    // The win brings 20 and the purchase another 20, which makes 40. If the repeated requests
    // counted too, it would be 80.
    for (int i = 0; i < 3; ++i) Ask(API::PostRaidPuzzleDoubleUp, {again});
    const auto team = Ask<PostRaidTeamEditResponse>(API::PostRaidTeamEdit, {PostRaidTeamEditRequest{.RaidID = "6"}});
    EXPECT_EQ(team->UserList[0].Score, 40);
}

// The player can't score after the end of the round, so the rivals must not do so either.
TEST_F(LocalPlayersTest, MastersCollectNothingAfterTheEndOfTheirRound) {
    constexpr int64_t Week = 7 * Day;
    LogIn("ann");
    // Rounds up to the next change of the week. A time exactly on a change leads to the one after
    // it.
    const int64_t now = std::time(nullptr), end = (now / Week + 1) * Week;
    Server.SetClockAhead(end - Day - now);
    Ask(API::PostMasterRankingMatching,
        {PostMasterRankingMatchingRequest{.MasterRankingCount = 1, .MasterRankingID = "200"}});
    const auto scores = [&](int64_t after) {
        Server.SetClockAhead(end + after - now);
        const auto answer = Ask<GetMasterRankingResponse>(API::GetMasterRanking, {Text("200"), 1});
        List<int32_t> found;
        for (const auto& record : answer->RankingRecords) found.Add(record.Score);
        return found;
    };
    // Ann has entered but won no stage, so points above 0 at the head of the list must be a
    // rival's.
    const List<int32_t> atEnd = scores(0);
    EXPECT_GT(atEnd[0], 0);
    EXPECT_EQ(scores(Day), atEnd);
}

TEST_F(LocalPlayersTest, AFriendKeepsWhatHeHasEatenWhenHeEntersHimself) {
    const Text bob = LogIn("bob");
    const PostCompetitionRankingMatchingRequest contest{.RankingID = "77"};
    LogIn("ann");
    Ask(API::PostCompetitionEatingRankingMatching, {contest});
    // Bob becomes the partner without having entered the contest, so the server eats for him until
    // he does.
    Ask(API::PutCompetitionEatingRankingMatchingPartner,
        {PutCompetitionRankingMatchingPartnerRequest{.FriendID = bob, .RankingID = "77"}});
    // Returns bob's points as this player sees them. Bob must be in their list, either as himself
    // or as the partner.
    const auto eaten = [&](const char* player) {
        LogIn(player);
        const auto records =
            Ask<GetCompetitionRankingResponse>(API::GetCompetitionRanking, {Text("77")})->RankingRecords;
        return records.Find([&](const auto& record) { return record.FriendID == bob; })->Score;
    };
    Server.SetClockAhead(2 * Day);
    const int32_t before = eaten("ann");
    EXPECT_GT(before, 0);
    LogIn("bob");
    Ask(API::PostCompetitionEatingRankingMatching, {contest});
    EXPECT_EQ(eaten("bob"), 0) << "his own team begins";
    EXPECT_EQ(eaten("ann"), before);
    Server.SetClockAhead(4 * Day);
    // Four days must bring about twice as much as two. One point less is allowed: if it was 101
    // before, 201 is enough.
    EXPECT_GE(eaten("ann"), 2 * before - 1) << "any other partner would have gone on eating";
    LogIn("bob");
    const auto begun = Ask<GetCompetitionPuzzleStartResponse>(API::GetCompetitionEatingPuzzleStart, {1001});
    // The start may return sessions for several contests, so the one for this ranking is picked
    // out.
    const auto* session = begun->PuzzleSessionRecords.Find([](const auto& each) { return each.RankingID == "77"; });
    Ask(API::PostCompetitionEatingPuzzleFinish,
        {PostCompetitionPuzzleFinishRequest{
            .PuzzleSessionID = session->PuzzleSessionID, .RankingID = "77", .Score = 50000}});
    const int32_t atLast = eaten("ann");
    LogIn("bob");
    Ask(API::MeAllDelete);
    EXPECT_EQ(eaten("ann"), atLast) << "it stays if he leaves";
}

// The start of a stage waits for this response.
TEST_F(LocalPlayersTest, AStageCountsForContestsThatStillRun) {
    LogIn("ann");
    GoTo("SP_Ranking");
    // Counts the contests for which a stage begun now would be scored. An absent list means that
    // there are none.
    const auto running = [&] {
        const auto answer = Ask<GetCompetitionPuzzleStartResponse>(API::GetCompetitionPuzzleStart, {1001});
        return answer->PuzzleSessionRecords.IsAbsent() ? 0 : answer->PuzzleSessionRecords.Count();
    };
    const auto schedules = Ask<ScheduleResponse>(API::GetSchedules)->Schedules;
    const Schedule ranking = *schedules.Find([](const auto& each) { return each.ScheduleType == "SP_Ranking"; });
    Ask(API::PostCompetitionRankingMatching, {PostCompetitionRankingMatchingRequest{.RankingID = ranking.ScheduleID}});
    EXPECT_EQ(running(), 1);
    Server.SetClockAhead(ranking.InvalidAt - std::time(nullptr));
    EXPECT_EQ(running(), 0);
    // The server has already seen the end of the contest. When its clock goes back to a minute
    // before the end, it must hand out a session again.
    Server.SetClockAhead(ranking.InvalidAt - 60 - std::time(nullptr));
    EXPECT_EQ(running(), 1) << "the clock was ahead, and no stage begins without it";
    // Bob has not entered this ranking on the server, and yet he must get a session for it.
    LogIn("bob");
    EXPECT_EQ(running(), 1) << "what the server knew of him may be lost";
}

TEST_F(LocalPlayersTest, ARestoreThatEndsEarlyChangesNobody) {
    const auto backUp = [&](const char* body) {
        Ask(API::PutGamedataBackup, {SaveGameDataRequest{.Data = {{.DataBody = body, .DataTag = "MAIN"}}}});
    };
    const auto download = [&] { return Ask<LoadGameDataResponse>(API::GetGamedataBackup)->Data[0].DataBody; };
    const Text support = LogInAs({.Uuid = "old"})->SupportID;
    backUp("of the old one");
    const Text code = Ask<BackupCodeResponse>(API::PostMigrateBackupCode)->BackupCode;
    LogIn("new");
    // After the start of the restore, the new device is given the data of the old one. It then
    // stores its own data without finishing the restore. This must reach the new player alone and
    // leave the old one's backup as it was.
    Ask(API::PostMigrateRestoreStartByBackupCode,
        {RestoreStartByBackupCodeRequest{.BackupCode = code, .SupportID = support}});
    EXPECT_EQ(download(), "of the old one");
    backUp("of the new one");
    LogIn("old");
    EXPECT_EQ(download(), "of the old one");
    LogIn("new");
    EXPECT_EQ(download(), "of the new one");
}

TEST_F(LocalPlayersTest, TakesInPlayersWhomItHasLost) {
    LoginDevicesRequest known{.FriendID = "K2NWN8XPW5TD", .InvitationCode = "INV2TEC0DE", .SupportID = "S3PPRT8XPW5T"};
    known.Uuid = "ann";
    // The first pass takes in a player whom the server doesn't know, and the second finds them
    // again. Both must keep the ids that the game has sent.
    for (int i = 0; i < 2; ++i) {
        const auto answer = LogInAs(known);
        EXPECT_FALSE(answer->IsNew) << "the game keeps its progress";
        EXPECT_EQ(answer->FriendID, known.FriendID);
        EXPECT_EQ(answer->SupportID, known.SupportID);
    }
    // The ids now belong to ann's device. Another device that brings the same ones is taken for a
    // new player and gets an id of its own.
    known.Uuid = "somebody else";
    EXPECT_TRUE(LogInAs(known)->IsNew);
    EXPECT_NE(LogInAs(known)->FriendID, known.FriendID);
}

// Web pages in the player's browser could send such requests without being noticed.
TEST_F(LocalPlayersTest, RefusesWhatDoesNotComeFromTheGame) {
    // Each header is sent by itself with an empty log-in. The first row is for comparison: it gets
    // as far as the log-in and fails there with 400, so the 403 of the others must come from their
    // header.
    const struct {
        const char *Header, *Value;
        int Status;
    } cases[] = {{"accept", "*/*", 400}, // refused only because the log-in is empty
                 {"origin", "https://example.org", 403},
                 {"host", "example.org", 403},
                 {"content-encoding", "gzip", 403},
                 {"transfer-encoding", "chunked", 403}};
    for (const auto& c : cases) {
        const auto request = New<WebRequest>(WebMethod::Post, Server.Address() + LoginPath);
        request->Headers.Set(c.Header, c.Value);
        request->SetBody("{}");
        request->Send();
        Await([&] { return !request->IsWorking(); });
        ASSERT_TRUE(request->Answer()) << c.Header;
        EXPECT_EQ(request->Answer()->Status, c.Status) << c.Header;
    }
    // A device id of 1000 characters is refused too. This request goes straight to Handle, without
    // the network.
    EXPECT_EQ(
        Server.Handle({.Method = "POST", .Path = LoginPath, .Body = "{\"Uuid\":\"" + std::string(1000, 'x') + "\"}"})
            .Status,
        400);
}

// The word keeps out other users of the machine.
TEST_F(LocalPlayersTest, TakesCallsOnlyWithItsWord) {
    GameServer guarded({.Word = "apple"});
    guarded.Start();
    // The word stands in front of the path. Returns 0 if no answer came, so that a failed
    // connection isn't mistaken for a refusal.
    const auto status = [&](WebMethod method, const char* root) {
        const auto request = New<WebRequest>(method, guarded.Address() + root + LoginPath);
        if (method == WebMethod::Post) request->SetBody("{\"Uuid\":\"ann\"}");
        request->Send();
        Await([&] { return !request->IsWorking(); });
        return request->Answer() ? request->Answer()->Status : 0;
    };
    // No word at all, one that lacks the last letter and one that has a letter more: the word must
    // match as a whole, and not just at its beginning.
    for (const char* wrong : {"", "/appl", "/apples"}) EXPECT_EQ(status(WebMethod::Post, wrong), 403) << wrong;
    EXPECT_EQ(status(WebMethod::Get, ""), 403);
    EXPECT_EQ(status(WebMethod::Post, "/apple"), 200);

    // Nobody else can join, so the game mustn't offer invitations.
    const auto call = [&](const char* method, const char* path, const Text& session, const char* body) {
        const Text root = "/api/" + Define::Common::URLVersion() + "/android";
        return guarded.Handle({.Method = method, .Path = root + path, .Session = session, .Body = body}).Body;
    };
    const auto login = Json::Read<LoginDevicesResponse>(call("POST", "/login", "", R"({"Uuid":"ann"})").View());
    const auto invitation =
        Json::Read<GetFriendInvitationResponse>(call("GET", "/friend-invitation", login.SessionID, "").View());
    // When the count equals the limit, all invitations are used up and there is none left to
    // offer.
    EXPECT_EQ(invitation.InvitedVisitorCompleteCount, invitation.InviteSelfRewardLimit);
}

} // namespace
