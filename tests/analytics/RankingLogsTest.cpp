#include "WaitingLogs.h"
#include "core/DateTimeUtil.h"
#include "core/define/Schedule.h"
#include "engine/platform/Device.h"
#include "events/eating/EatingBoost.h"
#include "events/eating/EatingTeams.h"
#include "events/race/RaceDuel.h"
#include "events/ranking/MasterGroup.h"
#include "events/ranking/StarGroup.h"
#include "save/events/EventEatingContestSave.h"
#include "save/events/EventGrunbelRaceSave.h"
#include "save/events/EventSpRankingSave.h"
#include "save/player/PlayerMasterQuestData.h"
#include "server/records/ContestRecords.h"
#include "ui/PopupTest.h"

// Checks the analytics records of contests, from a failed matching to the end. Two of the rivals are made up.

namespace {

struct RankingLogsTest : PopupTest {
    RankingLogsTest() {
        Data::UserData::Instance()->mPlayer->FriendCode = "me";
        Device::Get().FixedReachability = Network::Local;
        Web.On("/", {.Body = "{}"});
    }
    // Begins an event with fixed times, so that the records are always the same.
    template <class T>
    static Shared<T> Begin(Define::Schedule::EVENTTYPE type) {
        const auto save = New<T>();
        save->ID = "77";
        save->Type = type;
        save->ValidAt = 5;
        save->InValidAt = save->BufferedAt = 4'000'000'000;
        save->InitWork();
        save->CurrentRankingNormalPlayNum = 3;
        save->CurrentRankingMasterPlayNum = 2;
        save->CurrentRankingOtherPlayNum = 1;
        return save;
    }
    void Refuse(const char* path) { Web.On(path, {.Status = 400, .Body = R"({"Code": 32, "Message": "full"})"}); }
    void Match(const char* path, const char* list, const char* more = "") {
        Web.On(path, {.Body = "{" + std::string(more) + "\"" + list + R"(": [{"FriendID": "me"}, {"FriendID": "atk__"},
            {"FriendID": "you", "Name": "Momo"}, {"FriendID": "bsa__"}]})"});
    }
};

TEST_F(RankingLogsTest, TellOfAStarRanking) {
    constexpr const char* Matching = "/competition/ranking/matching";
    StarGroup group(Begin<Data::User::EventSpRankingSave>(Define::Schedule::EVENTTYPE::SP_RANKING));
    TakeLogs();
    Refuse(Matching);
    EXPECT_FALSE(Complete(group.Match()));
    Match(Matching, "CompetitionRankingMatchingUsers");
    EXPECT_TRUE(Complete(group.Match()));
    EXPECT_TRUE(Complete(group.TakeRecords({{.FriendID = "me", .Score = 50}, {.FriendID = "you", .Score = 80}})));
    List<WinEntry> won;
    EXPECT_TRUE(Complete(group.TakePrize(won)));
    EXPECT_EQ(TakeLogs("ranking"), R"(
ranking_failure_event {"ranking_id":77,"type":1,"result":"full"}
ranking_attend_event {"ranking_id":77,"type":1,"bot_tracking_num":1,"bot_self_num":1,"user_num":2,"start_time":5,"end_time":4000000000,"attend":1}
ranking_end_event {"ranking_id":77,"type":1,"point_num":50,"rank":2,"play_total":3,"play_total_m":2,"play_total_o":1,"attend":1,"_opponents":"[{\"_friend_id\":\"you\",\"value\":80,\"rank\":1},{\"_friend_id\":\"me\",\"value\":50,\"rank\":2}]"})");
}

// No one has reached the goal yet, so there are no ranks.
TEST_F(RankingLogsTest, TellOfARace) {
    constexpr const char* Matching = "/competition-race/ranking/matching";
    const auto save = Begin<Data::User::EventGrunbelRaceSave>(Define::Schedule::EVENTTYPE::GRUNBEL_RACE);
    TakeLogs();
    Refuse(Matching);
    EXPECT_FALSE(Complete(RaceDuel(save).Match()));
    Match(Matching, "CompetitionRankingMatchingUsers", R"("RankingCount": 4, )");
    EXPECT_TRUE(Complete(RaceDuel(save).Match()));
    save->InValidAt = 6;
    RaceDuel duel(save);
    List<WinEntry> won;
    EXPECT_TRUE(Complete(duel.Finish(won)));
    EXPECT_EQ(TakeLogs("ranking"), R"(
ranking_failure_event {"ranking_id":77,"type":2,"result":"full"}
ranking_attend_event {"ranking_id":77,"type":2,"bot_tracking_num":1,"bot_self_num":1,"user_num":2,"start_time":5,"end_time":4000000000,"attend":4}
ranking_end_event {"ranking_id":77,"type":2,"point_num":0,"rank":-1,"play_total":3,"play_total_m":2,"play_total_o":1,"attend":4,"_opponents":"[{\"_friend_id\":\"me\",\"value\":0,\"rank\":-1},{\"_friend_id\":\"atk__\",\"value\":0,\"rank\":-1},{\"_friend_id\":\"you\",\"value\":0,\"rank\":-1},{\"_friend_id\":\"bsa__\",\"value\":0,\"rank\":-1}]"})");
}

TEST_F(RankingLogsTest, TellOfAnEatingContest) {
    constexpr const char* Matching = "/competition-eating/ranking/matching";
    const auto save = Begin<Data::User::EventEatingContestSave>(Define::Schedule::EVENTTYPE::EATING_CONTEST);
    EatingTeams teams(save);
    TakeLogs();
    const auto match = [&] {
        const StartedTask<EatingTeams::Entrants> matched = StartProcessTask(teams.Match());
        RunUntil([&] { return !matched.IsRunning(); });
        return *matched.Result();
    };
    Refuse(Matching);
    EXPECT_TRUE(match().IsAbsent());
    Match(Matching, "CompetitionRankingMatchingUsers");
    teams.Meet(match());
    const auto introduced = StartProcessTask(teams.Introduce());
    RunUntil([&] { return !introduced.IsRunning(); });
    EXPECT_TRUE(EatingBoost(save).SetReBoost());
    Web.On("/competition/ranking?", {.Body = R"({"CompetitionRankingRewards": [{"Rank": 1}, {"Rank": 2}],
        "RankingRecords": [{"FriendID": "me", "Score": 9}, {"FriendID": "you", "Score": 9}]})"});
    EXPECT_TRUE(Complete(teams.Refresh()));
    List<WinEntry> won;
    EXPECT_TRUE(teams.TakePrizes(won));
    EXPECT_EQ(TakeLogs("ranking"), R"(
ranking_failure_event {"ranking_id":77,"type":3,"result":"full"}
ranking_attend_eating {"ranking_id":77,"type":3,"start_time":5,"end_time":4000000000}
ranking_boost_eating {"ranking_id":77,"type":3,"boost_type":1,"time":3600,"value":1}
ranking_end_eating {"ranking_id":77,"type":3,"point_num":9,"point_num_team":9,"point_num_opponents":9,"rank":1,"rank_personal":0,"play_total":3,"play_total_m":2,"play_total_o":1,"_allys":"[{\"_friend_id\":\"atk__\",\"value\":0,\"rank\":3}]","_opponents":"[{\"_friend_id\":\"you\",\"value\":9,\"rank\":2},{\"_friend_id\":\"bsa__\",\"value\":0,\"rank\":4}]"})");
}

TEST_F(RankingLogsTest, TellOfTheMasters) {
    constexpr const char* Matching = "/master-quests/ranking/matching";
    auto& term = *Data::UserData::Instance()->mPlayer->MasterQuestSaveData;
    term.CurrentMasterQuestVersion = "200";
    term.MasterQuestCount = 2;
    term.MasterQuestTotalCount = 6;
    term.CurrentMasterQuestID = 8;
    term.CurrentRankingMasterPlayNum = 4;
    MasterGroup group;
    TakeLogs();
    Refuse(Matching);
    EXPECT_FALSE(Complete(group.Match()));
    Match(Matching, "MasterRankingMatchingUsers", R"("ValidAt": 5, "InvalidAt": 6, "BufferedAt": 7, )");
    EXPECT_TRUE(Complete(group.Match()));
    List<WinEntry> won;
    EXPECT_TRUE(Complete(group.TakePrize(won)));
    EXPECT_EQ(TakeLogs("ranking"), R"(
ranking_failure_cup {"ranking_id":200,"result":"full"}
ranking_attend_cup {"ranking_id":200,"attend":2,"attend_total":6,"e_level":9,"user_num":4,"start_time":5,"end_time":6}
ranking_end_cup {"ranking_id":200,"attend":2,"attend_total":6,"point_num":0,"rank":1,"play_total":0,"play_total_m":4,"play_total_o":0,"e_level":9,"_opponents":"[{\"_friend_id\":\"me\",\"value\":0,\"rank\":1},{\"_friend_id\":\"atk__\",\"value\":0,\"rank\":2},{\"_friend_id\":\"you\",\"value\":0,\"rank\":3},{\"_friend_id\":\"bsa__\",\"value\":0,\"rank\":4}]"})");
}

} // namespace
