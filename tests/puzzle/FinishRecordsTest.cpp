/*
 * Wins stages against a scripted web server and follows each win from the save to the server. A
 * win is first stored in the save as a finish request, then posted, and it leaves the save when
 * the server accepts it or when its ranking is over. WinFor makes such a win, Answer decides how
 * the server reacts, and WaitForPosts or PostAll run the game until the posting has ended. What is
 * still stored and what the server has accepted are then compared, so that lost, repeated or
 * reordered wins show. The last tests do the same for raids and the master quest, or check the
 * points alone.
 */
#include "WinTest.h"
#include "core/define/Puzzle.h"
#include "core/define/Stage.h"
#include "design/puzzle/PuzzleStageData.h"
#include "engine/platform/Device.h"
#include "events/BeginEvent.h"
#include "events/ScheduleManager.h"
#include "puzzle/PuzzleLog.h"
#include "puzzle/results/FinishPosts.h"
#include "puzzle/results/FinishRecords.h"
#include "puzzle/stage/StageSessions.h"
#include "save/events/EventCoopMonsterBattleESSave.h"
#include "save/events/EventSpRankingSave.h"
#include "save/player/PlayerMasterQuestData.h"
#include "server/ApiRequest.h"
#include "server/BriefCalls.h"
#include "server/records/ContestRecords.h"

using namespace tavro_App_API;

// Tests how won stages are reported to the server for a ranking.
struct FinishRecordsTest : WinTest {
    static constexpr const char *Finish = "/competition/puzzle/finish", *Mine = "me", *Rival = "rival";
    List<Text> Sessions = List<Text>::Empty(); // accepted by the server

    FinishRecordsTest() {
        Device::Get().FixedReachability = Network::Local;
        // The answer for all addresses that a test doesn't script itself.
        Web.On("/", {.Body = "{}"});
        Save().mPlayer->FriendCode = Mine;
        ScheduleManager::Instance()->mCurrentSchedule_SpRanking = BeginEvent("SP_Ranking");
        const auto ranking = Ranking();
        // With 10 points against 30, the player begins in second place. The 35 points in the
        // server's answers are enough for the first.
        for (const char* id : {Rival, Mine}) {
            const auto user = New<Data::User::EventSpRankingSave::CompetitionRankingMatchingUsers>();
            user->FriendID = id;
            user->Score = id == Rival ? 30 : 10;
            ranking->CompetitionRankingMatchingUsersList.Add(user);
        }
    }
    // Asks the schedule each time instead of keeping the save. Some tests delete the user data and
    // load it again, and a kept pointer would still show the old lists.
    static Shared<Data::User::EventSpRankingSave> Ranking() {
        return ScheduleManager::Instance()->mCurrentSave_SpRanking();
    }
    static int32_t Waiting() { return Ranking()->CompetitionPuzzleFinishRequestList.Count(); }

    // The server responds with this status, and adds 35 points for each win that it accepts.
    void Answer(int status) {
        Web.On(Finish, [this, status](const WebCall& call) {
            const std::string body(reinterpret_cast<const char*>(call.Body.Data()), size_t(call.Body.Count()));
            // Cuts out eight characters, as in "session1", so the names in these tests need
            // exactly one digit. The search is case-sensitive and doesn't stop at a key that is
            // spelled with "Session". If there is no match, substr throws.
            const size_t at = body.find("session");
            if (status == 200) Sessions.Add(Text(body.substr(at, 8)));
            return ScriptedAnswer{.Status = status,
                                  .Body = R"({"RankingRecords":[{"FriendID":"me","Score":35,"UpdatedAt":5}]})"};
        });
    }
    // Wins a stage that counts for the ranking, without asking the server for a session. The start
    // response is filled in by hand after Begin, and its record must carry the ID of the current
    // ranking. Process then stores the finish request and begins to send it, but this method
    // doesn't wait for the answer.
    void WinFor(const char* session) {
        Begin(1001001);
        StageContext& stage = GetStageContext();
        stage.PuzzleSPRankingValidStage = true;
        stage.GetSpRankingPuzzleStartResponse = New<GetCompetitionPuzzleStartResponse>();
        stage.GetSpRankingPuzzleStartResponse->PuzzleSessionRecords =
            List<PuzzleSessionRecord>{{.PuzzleSessionID = session, .RankingID = Ranking()->ID}};
        // These are the points of the win: the result shows them as sp_ranking_point.
        GetPuzzleLog().use_sp_piece = 25;
        Game->Wins->Process();
    }
    // Posts what is stored without a new win, as a screen that shows the ranking would. Returns
    // when the task has ended, whether or not the server has accepted anything.
    void PostAll() {
        const auto posting = StartProcessTask(FinishPosts::PostContest(FinishPosts::Contest::SpRanking, Ranking()));
        RunUntil([&] { return !posting.IsRunning(); });
    }
    // Waits for the end of the posting that follows a win, which may also be a failure. The
    // callback writes to a local variable, so this method must not return before it has been
    // called.
    void WaitForPosts() {
        bool isFinished = false;
        Game->Wins->PostFinish({Process, [&] { isFinished = true; }});
        RunUntil([&] { return isFinished; }, 20000);
    }
};

TEST_F(FinishRecordsTest, TellTheServerAndThePlayersNewPlace) {
    Answer(200);
    WinFor("session1");
    // The win is in the save before the server has answered, so it isn't lost if the game ends
    // now.
    EXPECT_EQ(Waiting(), 1);
    WaitForPosts();
    EXPECT_EQ(Waiting(), 0);
    EXPECT_EQ(Sessions, List<Text>{"session1"});
    const WinParamter& win = *Game->Wins->Result();
    EXPECT_EQ(win.sp_ranking_point, 25);
    EXPECT_EQ(win.sp_ranking_rank_old, 2);
    EXPECT_EQ(win.sp_ranking_rank_new, 1);
}

// Wins that the server hasn't accepted are stored in the save, and are sent once, before the next win.
TEST_F(FinishRecordsTest, WaitUntilTheServerHasThem) {
    Answer(500);
    WinFor("session1");
    WaitForPosts();
    EXPECT_EQ(Waiting(), 1);
    // The request counts as ended even though it failed, so the result screen need not wait for it
    // while the win stays stored.
    EXPECT_TRUE(Game->Wins->Result()->sp_ranking_end_request);

    Answer(200);
    // After this, the stored win can only come from the saved data, not from memory.
    Data::UserData::DeleteInstance(); // restarts the game
    Save().Load(false);
    EXPECT_EQ(Waiting(), 1);
    WinFor("session2");
    WaitForPosts();
    // The older win goes first, and neither of them is sent twice.
    EXPECT_EQ(Sessions, (List<Text>{"session1", "session2"}));
    EXPECT_EQ(Waiting(), 0);
}

// The server may refuse a win for good, for example if its session is too old.
TEST_F(FinishRecordsTest, ARefusedOneHidesNoneOfThoseAfterIt) {
    Answer(500);
    WinFor("session1");
    WaitForPosts();
    // Decides by the session in the body, so session1 fails again while session2 gets through. The
    // place below can therefore only come from the answer to session2.
    Web.On(Finish, [](const WebCall& call) {
        const std::string body(reinterpret_cast<const char*>(call.Body.Data()), size_t(call.Body.Count()));
        const bool isRefused = body.find("session1") != std::string::npos;
        return ScriptedAnswer{.Status = isRefused ? 500 : 200,
                              .Body = R"({"RankingRecords":[{"FriendID":"me","Score":35,"UpdatedAt":5}]})"};
    });
    WinFor("session2");
    WaitForPosts();
    EXPECT_EQ(Waiting(), 1);
    EXPECT_EQ(Game->Wins->Result()->sp_ranking_rank_new, 1);
}

// A gateway responds with 502 to 504 if the server is unavailable, so the server hasn't received the request.
TEST_F(FinishRecordsTest, TellWhetherTheServerHasHeardOfThem) {
    Answer(500);
    WinFor("session1");
    WaitForPosts();
    // None of these answers accepts the win, so the same stored request is there for each round.
    for (const auto& [status, rest] : {std::pair{500, FinishPosts::Rest::Refused},
                                       {502, FinishPosts::Rest::Unheard},
                                       {503, FinishPosts::Rest::Unheard},
                                       {504, FinishPosts::Rest::Unheard}}) {
        Answer(status);
        const auto posting = StartProcessTask(FinishPosts::PostContest(FinishPosts::Contest::SpRanking, Ranking()));
        RunUntil([&] { return !posting.IsRunning(); });
        EXPECT_EQ(*posting.Result(), rest) << status;
    }
}

// The next stage may be won while the last win is still being sent.
TEST_F(FinishRecordsTest, AreNotSentTwiceByTwoWins) {
    Answer(200);
    WinFor("session1");
    // Gives the first post time to start, but not to be waited for. The second win then finds a
    // post on its way, and the third shows that posting still works afterwards.
    Frames();
    WinFor("session2");
    WaitForPosts();
    WinFor("session3");
    WaitForPosts();
    EXPECT_EQ(Sessions, (List<Text>{"session1", "session2", "session3"}));
    EXPECT_EQ(Waiting(), 0);
}

// If the server doesn't respond, the player only waits for the first win. Later ones are stored without waiting, until
// the player opens the ranking.
TEST_F(FinishRecordsTest, ASilentServerIsGivenUp) {
    Web.On(Finish, {.Seconds = ScriptedAnswer::Never});
    for (const char* session : {"session1", "session2", "session3"}) {
        const double start = Time::RealSeconds();
        WinFor(session);
        WaitForPosts();
        // One, two and three wins are stored after the rounds. So the first round may take up to 6
        // seconds until the server is given up, and each later one has to be over within 1 second.
        EXPECT_LT(Time::RealSeconds() - start, Waiting() == 1 ? 6 : 1);
    }
    EXPECT_EQ(Waiting(), 3);
    Answer(200);
    // The unanswered calls have to be closed before the new attempt. Ending the pauses then lets
    // the calls through that the silence has held back, and a single PostAll sends all three wins
    // in their order.
    RunUntil([] { return tavro_App_API::ApiRequest::ConnectionCount() == 0; });
    BriefCalls::EndPauses();
    PostAll();
    EXPECT_EQ(Sessions, (List<Text>{"session1", "session2", "session3"}));
}

// A screen that opens while a win is being sent must show it.
TEST_F(FinishRecordsTest, WhoComesMeanwhileWaitsForThem) {
    Answer(200);
    // Replaces the handler that Answer has just set. The answer takes 2 seconds, so the post of
    // the win is still running when PostAll starts. PostAll has to wait for it: returning early
    // would leave a stored win, and a post of its own would add a second "told".
    Web.On(Finish, [this](const WebCall&) {
        Sessions.Add("told");
        return ScriptedAnswer{.Body = "{}", .Seconds = 2};
    });
    WinFor("session1");
    Frames();
    PostAll();
    EXPECT_EQ(Waiting(), 0);
    EXPECT_EQ(Sessions.Count(), 1);
}

TEST_F(FinishRecordsTest, AStageBeginsWithoutASilentServer) {
    using Seen = Data::User::IEventSave::FlagBit;
    for (const Seen flag : {Seen::WatchedStartPopup, Seen::MatchingComplete}) Ranking()->Set(flag);
    Begin(1001001);
    // Runs the opening to its end and returns how many real seconds it took. It must succeed even
    // if the server is silent, since the player may play the stage anyway.
    const auto open = [this] {
        const double start = Time::RealSeconds();
        const auto opening = StartProcessTask(StageSessions::Open());
        RunUntil([&] { return !opening.IsRunning(); });
        EXPECT_TRUE(*opening.Result());
        return Time::RealSeconds() - start;
    };
    Web.On("/competition/puzzle/start", {.Seconds = ScriptedAnswer::Never});
    const double first = open();
    // The server gets some time to answer, but not forever. Without a session, the stage then
    // doesn't count for the ranking.
    EXPECT_GT(first, 3);
    EXPECT_LT(first, 6);
    EXPECT_FALSE(GetStageContext().PuzzleSPRankingValidStage);
    // The record needs the ID of the current ranking. No pause is ended before this second
    // attempt, so one silent start must not keep the next one from asking.
    Web.On("/competition/puzzle/start",
           {.Body = R"({"PuzzleSessionRecords": [{"RankingID": ")" + Ranking()->ID.Str() + "\"}]}"});
    open();
    EXPECT_TRUE(GetStageContext().PuzzleSPRankingValidStage) << "the next one counts again";
}

TEST_F(FinishRecordsTest, ABattleHearsOfAWinAfterANewStart) {
    ScheduleManager::Instance()->mCurrentSchedule_CoopMonsterBattleES = BeginEvent("CoopMonsterBattle");
    Begin(1001001);
    GetStageContext().mEventType = Define::Stage::EventType::CoopMonsterBattleES;
    GetStageContext().GetCoopMonsterBattlePuzzleStartResponse = New<GetRaidPuzzleStartResponse>();
    GetStageContext().GetCoopMonsterBattlePuzzleStartResponse->PuzzleSessionID = "session1";
    WinParamter win;
    FinishRecords::Queue(win);
    // Writes the queued win before the user data is deleted. The post further down has nothing but
    // the saved data to work with, session included.
    Data::UserData::Instance()->SaveEventData();
    Data::UserData::DeleteInstance(); // restarts the game
    Save().Load(false);
    // Leaves only the calls of the post to be counted.
    Web.ClearCalls();
    const auto posting =
        StartProcessTask(FinishPosts::PostRaid(ScheduleManager::Instance()->mCurrentSave_CoopMonsterBattleES()));
    RunUntil([&] { return !posting.IsRunning(); });
    EXPECT_EQ(*posting.Result(), FinishPosts::Rest::None);
    ASSERT_EQ(Web.Calls().Count(), 1);
    EXPECT_TRUE(Web.Calls()[0].Address.EndsWith("/raid/puzzle/finish"));
}

// In the ranking of the master quest, hard stages give more points, and a win at the first try gives most.
TEST_F(FinishRecordsTest, CupsDependOnTheStageAndItsTries) {
    using Quest = Data::User::Player::MasterQuestData;
    Quest& quest = *Save().mPlayer->MasterQuestSaveData;
    quest.Set(Quest::FlagBit::MatchingComplete, true);
    quest.Set(Quest::FlagBit::WatchedStartPopup, true);
    Begin(1001001);
    StageContext& stage = GetStageContext();
    stage.MasterQuestPuzzleStartResponse = New<GetMasterQuestPuzzleStartResponse>();
    // A first try gives 2, 4 or 6 cups for the difficulties 0 to 2. A second play or an earlier
    // loss halves them: 6 becomes 3 and 4 becomes 2. Difficulty 3 gives none.
    const struct {
        int32_t Difficulty, Plays, Losses, Cups;
    } cases[] = {{0, 1, 0, 2}, {1, 1, 0, 4}, {2, 1, 0, 6}, {2, 2, 0, 3}, {1, 1, 1, 2}, {3, 1, 0, 0}};
    for (const auto& [difficulty, plays, losses, cups] : cases) {
        stage.IsMasterQuestStage = true;
        stage.mPuzzleStageParData->Difficulty = static_cast<PuzzleStageData::eDifficluty>(difficulty);
        quest.PlayCount = plays;
        quest.LosePlayCount = losses;
        EXPECT_EQ(FinishRecords::MasterCups(), cups) << difficulty << ", " << plays << ", " << losses;
    }
    stage.IsMasterQuestStage = false;
    EXPECT_EQ(FinishRecords::MasterCups(), 0);
}

// Wins for a ranking that is over are dropped.
TEST_F(FinishRecordsTest, AreDroppedWithTheirRanking) {
    Data::User::Player::MasterQuestData& quest = *Save().mPlayer->MasterQuestSaveData;
    quest.CurrentMasterQuestVersion = "8";
    // Keeps the ranking from being over by time, so that only the version decides which win is
    // dropped.
    quest.InvalidAt = quest.BufferedAt = std::numeric_limits<int32_t>::max();
    for (const char* ranking : {"7", "8"})
        quest.AddMasterQuestPuzzleFinishRequestList(
            {.MasterRankingID = ranking, .PuzzleSessionID = Text("of ") + ranking});
    // Searches the bodies of all calls so far. A body is bytes without a terminating zero, so the
    // view needs its length. The "of " in the session names keeps a bare 7 or 8 elsewhere in a
    // body from matching.
    const auto isTold = [this](std::string_view session) {
        return Web.Calls().Find([&](const WebCall& call) {
            return std::string_view(reinterpret_cast<const char*>(call.Body.Data()), size_t(call.Body.Count()))
                       .find(session) != std::string_view::npos;
        }) != nullptr;
    };
    const auto posting = StartProcessTask(FinishPosts::PostMasterQuest());
    RunUntil([&] { return !posting.IsRunning(); });
    // An empty list alone doesn't tell a sent win from a dropped one, so the calls are searched
    // too.
    EXPECT_TRUE(quest.MasterQuestPuzzleFinishRequestList.IsEmpty());
    EXPECT_TRUE(isTold("of 8"));
    EXPECT_FALSE(isTold("of 7"));
}
