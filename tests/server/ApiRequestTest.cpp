/*
 * Starts the game's requests against a scripted web and checks what is sent, what the callers are
 * told, and when calls are refused, repeated, dropped or given up. A test scripts its answers with
 * Web.On and, where failures matter, sets a table of error rows and a hook in place of the dialog.
 * It then starts calls and runs frames until Told or a local variable shows the outcome. The row
 * that matches a failure decides what follows, such as a retry, a silent log-in or a restart of
 * the game.
 */
#include "server/ApiRequest.h"

#include "core/DateTimeUtil.h"
#include "core/define/Common.h"
#include "design/DesignTables.h"
#include "design/player/NetworkErrorDatas.h"
#include "engine/frame/Time.h"
#include "engine/platform/Device.h"
#include "engine/testing/GameTest.h"
#include "engine/web/ScriptedWeb.h"
#include "save/UserData.h"
#include "save/player/Player.h"
#include "server/ServerHooks.h"
#include "server/records/BackupRecords.h"
#include "server/records/ContestRecords.h"
#include "server/records/FriendRecords.h"
#include "server/records/GoodsRecords.h"
#include "server/records/ProfileRecords.h"
#include "server/records/SessionRecords.h"
#include "session/MasterDataLoader.h"
#include "session/ServiceState.h"

namespace {

using namespace tavro_App_API;

struct ApiRequestTest : GameTest {
    ScriptedWeb Web;
    List<Text> Told; // what the callbacks have received

    ApiRequestTest() {
        // The network state is fixed, so that no result depends on the machine that runs the
        // tests. One test changes it to None to see how calls fail then.
        Device::Get().FixedReachability = Network::Local;
        Data::UserData::Instance()->Load(true);
    }

    template <class T>
    Callback<const Shared<T>&> Tell(const char* what) {
        // The callback keeps the pointer and not a copy of the word, so pass string literals. Told
        // then shows both the number and the order of the answers.
        return {Process, [this, what](const Shared<T>&) { Told.Add(what); }};
    }
    // Replaces the game's table of network errors. Its last matching row counts.
    void UseErrorTable(std::initializer_list<NetworkErrorDatas::NetworkErrorData> rows) {
        // Each row is copied into an object of its own, because the rows of the initializer list
        // end with the call.
        const auto table = New<NetworkErrorDatas>();
        for (const auto& row : rows) table->datas.Add(New<NetworkErrorDatas::NetworkErrorData>(row));
        GetTables().mNetworkErrorDatas = table;
    }
    // In a row, -1 stands for any value: Row("-1", 401, -1, "ReLogin") applies to status 401 from
    // whichever call, whatever code the server gives.
    static NetworkErrorDatas::NetworkErrorData Row(const char* name, int status, int code, const char* type) {
        return {.ApiName = name,
                .CallOption = "-1",
                .SceneName = "-1",
                .NetworkErrorCode = status,
                .ServerErrorCode = code,
                .DialogType = type};
    }
    // The view points into the recorded call and owns nothing. Compare it at once instead of
    // keeping it while further frames run.
    std::string_view BodyOf(int call) {
        return {reinterpret_cast<const char*>(Web.Calls()[call].Body.Data()), size_t(Web.Calls()[call].Body.Count())};
    }
    Text Header(int call, const char* name) { return Web.Calls()[call].Headers.Get(name); }
};

TEST_F(ApiRequestTest, SendsWhatTheServerExpects) {
    Web.On("/", {.Body = "{}"});
    LoginDevicesResponse::SetSessionId("s1");
    // Host and version are taken from the game, so that the expected addresses follow when either
    // changes.
    const Text root = Define::Common::API_SERVER_HOST() + "/api", version = Define::Common::URLVersion();
    ApiRequest::GetUsersIsland("a/b?c", "x y+z");
    ApiRequest::PutFriendsGoodSend("a/b?c");
    ApiRequest::GetVersionCheck();
    ApiRequest::GetPaymentUserExist("u1");
    ApiRequest::PutMeLevel({.Level = 5});
    ApiRequest::PutGamedataBackup({});
    Frames(3);
    const auto address = [&](int call) { return Web.Calls()[call].Address; };
    // In the query a space becomes + and a plus sign %2B. In the path of the next call / and ?
    // must be encoded too, or the id a/b?c would split into two segments and a query.
    EXPECT_EQ(address(0), root + "/" + version + "/android/users/island?friend_id=a%2Fb%3Fc&island_hash=x+y%2Bz");
    EXPECT_EQ(address(1), root + "/" + version + "/android/friends/good/a%2Fb%3Fc/send");
    // Two calls leave the usual pattern: the version check has its version in the query instead of
    // the path, and the payment call has its own segment before the version.
    EXPECT_EQ(address(2), root + "/version-check?os=android&appver=" + version);
    EXPECT_EQ(address(3), root + "/payment/" + version + "/android/user/exist?uuid=u1");
    // This call has nothing to send, but its body is still an empty object and not an empty text.
    EXPECT_EQ(BodyOf(1), "{}");
    // Numbers are written even when they are zero, as MasterQuestLevel is here, in contrast to the
    // absent lists of the next call.
    EXPECT_EQ(BodyOf(4), R"({"Level":5,"MasterQuestLevel":0})");
    EXPECT_EQ(BodyOf(5), "{}") << "absent lists and records are left out";
    EXPECT_EQ(Header(0, "TAVRO-SESSION-ID"), "s1");
    EXPECT_EQ(Header(0, "content-type"), "application/json");
    EXPECT_EQ(ApiRequest::ConnectionCount(), 0);
}

TEST_F(ApiRequestTest, RefusesTheSameCallWhileItRuns) {
    Web.On("/", {.Body = R"({"ServerTime":0})"});
    // GetFriends still counts as running while its callback runs, so the repetition inside it
    // returns false. The callback of the call below must stay silent, because that call was never
    // accepted.
    EXPECT_TRUE(ApiRequest::GetFriends({Process, [&] { Told.Add(ApiRequest::GetFriends() ? "again" : "refused"); }}));
    EXPECT_FALSE(ApiRequest::GetFriends(Tell<FriendListResponse>("never")));
    // This call can be repeated in its own callback.
    ApiRequest::PostRaidStatus({}, {Process, [&] { Told.Add(ApiRequest::PostRaidStatus({}) ? "again" : "refused"); }});
    RunUntil([&] { return Told.Count() == 2; });
    EXPECT_EQ(Told, List<Text>({"refused", "again"}));
    // The call repeated from the callback is still on its way here. Once everything has ended,
    // GetFriends is accepted again, so a refusal leaves nothing behind.
    RunUntil([] { return ApiRequest::ConnectionCount() == 0; });
    EXPECT_TRUE(ApiRequest::GetFriends());
}

// Calls that the player hasn't started time out after a few seconds, and the player's own ones after a minute.
TEST_F(ApiRequestTest, GivesUpQuietCallsSoon) {
    // The bounds lie a second to either side of 8 and 60 seconds. Mute alone makes a call a quiet
    // one; with ShowConnect the player sees that the game is waiting, and the call gets its full
    // minute.
    constexpr struct {
        CallOptions Options;
        double Least, Most;
    } Cases[] = {{{.Mute = true}, 7, 9}, {{.Mute = true, .ShowConnect = true}, 59, 61}, {{}, 59, 61}};
    // The answer comes far later than the longest limit, so it is always the time limit that ends
    // these calls.
    Web.On("/", {.Seconds = 1000});
    const auto friends = [](const Failed& failed, const CallOptions& options) {
        ApiRequest::GetFriends({}, failed, options);
    };
    // Without Mute, this call always shows the loading sign.
    const auto links = [](const Failed& failed, const CallOptions& options) {
        ApiRequest::GetMigrateLinked({}, failed, options);
    };
    // The plus signs turn the lambdas, which have different types, into plain function pointers
    // that fit into one list.
    for (void (*call)(const Failed&, const CallOptions&) : {+friends, +links})
        for (const auto& [options, least, most] : Cases) {
            const double start = Time::RealSeconds();
            bool hasFailed = false;
            call({Process, [&] { hasFailed = true; }}, options);
            RunUntil([&] { return hasFailed; }, 4000);
            EXPECT_GT(Time::RealSeconds() - start, least);
            EXPECT_LT(Time::RealSeconds() - start, most);
        }
    // A known player can play offline, so that the log-in times out early as well.
    const double start = Time::RealSeconds();
    bool hasFailed = false;
    ApiRequest::PostLogin(1, {}, {Process, [&] { hasFailed = true; }}, {.Mute = true});
    RunUntil([&] { return hasFailed; }, 5000);
    EXPECT_LT(Time::RealSeconds() - start, 9);
}

TEST_F(ApiRequestTest, KnowsWhatThePlayerWaitsFor) {
    // Five frames keep the calls open while they are counted, as no frame runs before the checks.
    Web.On("/", {.Body = "{}", .Frames = 5});
    ApiRequest::PutMeLevel({}, {}, {}, {.Mute = true});
    EXPECT_EQ(ApiRequest::ConnectionCount(), 1);
    EXPECT_EQ(ApiRequest::AwaitedConnectionCount(), 0);
    ApiRequest::GetFriends();
    ApiRequest::GetPresents({}, {}, {.Mute = true, .ShowConnect = true});
    // Two of the three calls are awaited: GetFriends without options, and GetPresents because
    // ShowConnect outweighs its Mute. The muted PutMeLevel is a connection, but nobody waits for
    // it.
    EXPECT_EQ(ApiRequest::AwaitedConnectionCount(), 2);
}

// Each failed response reaches the caller if there is neither a dialog nor a matching row in the table.
TEST_F(ApiRequestTest, ReadsAnswersByTheirStatus) {
    struct Case {
        int Status;
        const char* Body;
        int32_t Code; // 0 for success
    };
    constexpr int32_t Unreadable = int32_t(AppServer::State::JSONERROR);
    // Success needs both status 200 and a body that can be read as an object, so 201 with {} fails
    // too. A failure passes on the Code of its body; where there is none, as in 404 with {}, the
    // caller gets JSONERROR.
    for (const Case& c : std::initializer_list<Case>{{200, "{}", 0},
                                                     {200, "", Unreadable},
                                                     {200, "[]", Unreadable},
                                                     {200, R"({"Users":[{"FriendID":)", Unreadable},
                                                     {400, R"({"Code":40})", 40},
                                                     {500, R"({"Code":7,"Message":"m"})", 7},
                                                     {503, R"({"Code":10,"Message":"m"})", 10},
                                                     {404, "{}", Unreadable},
                                                     {201, "{}", Unreadable}}) {
        Web.On("/friends", {.Status = c.Status, .Body = c.Body});
        // Success sets 0, so an empty value is needed to tell it from a call that hasn't been
        // answered yet.
        Nullable<int32_t> code;
        ApiRequest::GetFriends({Process, [&] { code = 0; }},
                               {Process, [&](const Shared<ErrorResponse>& error) { code = error->Code; }});
        RunUntil([&] { return code.HasValue(); });
        EXPECT_EQ(code.Value(), c.Code) << c.Status << " " << c.Body;
        EXPECT_EQ(ApiRequest::ConnectionCount(), 0);
    }
    // The message from a failed answer stays in the service's state after its call has ended.
    EXPECT_EQ(GetService().MaintenanceMessage, "m");
}

TEST_F(ApiRequestTest, SendsAgainWhatAFailureHasStopped) {
    UseErrorTable({Row("GetFriends", -1, -1, "Retry")});
    int shown = 0;
    // Calling retry within the hook is like a player who presses the button at once.
    ServerHooks::ShowErrorDialog = [&](FailedDialogType type, int32_t, const Text&, auto retry, auto) {
        EXPECT_EQ(type, FailedDialogType::Retry);
        ++shown;
        retry();
    };
    int failures = 0;
    // The first two answers are 500 and the third is 200, so the dialog must appear exactly twice.
    Web.On("/friends",
           [&](const WebCall&) { return ScriptedAnswer{.Status = ++failures > 2 ? 200 : 500, .Body = "{}"}; });
    // The visitors need 20 frames and are still on their way when GetFriends fails. They are
    // interrupted and sent again with it, without their caller noticing.
    Web.On("/visitor", {.Body = "{}", .Frames = 20});
    ApiRequest::GetVisitor(3, Tell<GetVisitorResponse>("visitors"));
    ApiRequest::GetFriends(Tell<FriendListResponse>("friends"));
    RunUntil([&] { return Told.Count() == 2; });
    EXPECT_EQ(shown, 2);
    // If the interrupted call still delivered its first answer, it would arrive during these
    // frames and raise the count above 2.
    Frames(100);
    EXPECT_EQ(Told.Count(), 2) << "each caller has one answer";
    EXPECT_EQ(ApiRequest::ConnectionCount(), 0);
}

// Analytics requests may take a minute, and follow each other without a pause.
TEST_F(ApiRequestTest, DoesNotWaitForTheAnalyticsBeforeItSendsAgain) {
    UseErrorTable({Row("GetPresents", -1, -1, "None")});
    Web.On("/action-log", {.Seconds = ScriptedAnswer::Never});
    Web.On("/presents", {.Status = 500, .Body = "{}"});
    Web.On("/friends", {.Body = "{}", .Frames = 5});
    ApiRequest::PutActionLog({});
    // This call still waits for its five frames when GetPresents fails. If sending again had to
    // wait for the action log, which never gets an answer, "friends" would not be told within two
    // seconds.
    ApiRequest::GetFriends(Tell<FriendListResponse>("friends"));
    ApiRequest::GetPresents();
    const double start = Time::RealSeconds();
    RunUntil([&] { return Told.Count() == 1; });
    EXPECT_LT(Time::RealSeconds() - start, 2);
}

TEST_F(ApiRequestTest, SendsNothingWhileThePlayerIsAsked) {
    UseErrorTable({Row("-1", -1, -1, "Retry")});
    // Holds the retry of the open dialog. While it is set the dialog counts as open, which is what
    // IsErrorDialogOpen reports to the game.
    std::function<void()> press;
    ServerHooks::IsErrorDialogOpen = [&] { return press != nullptr; };
    ServerHooks::ShowErrorDialog = [&](FailedDialogType, int32_t, const Text&, auto retry, auto) { press = retry; };
    // Waits for the dialog, lets 50 frames pass in which the number of sent calls must not change,
    // and then presses the button.
    const auto answerDialog = [&] {
        RunUntil([&] { return press != nullptr; });
        const int sent = Web.Calls().Count();
        Frames(50);
        EXPECT_EQ(Web.Calls().Count(), sent);
        // The variable is emptied before the retry runs. Otherwise the dialog would still count as
        // open during the retry, and a dialog that the retry opens could be wiped out afterwards.
        std::exchange(press, nullptr)();
    };
    // The first call is interrupted because another one fails. The second one fails itself.
    int visits = 0, tries = 0;
    // The first visit would take 100 frames and is cut off by the failure of GetFriends. The
    // second fails itself and opens the second dialog, and the third succeeds.
    Web.On("/visitor", [&](const WebCall&) {
        return ScriptedAnswer{.Status = ++visits == 2 ? 500 : 200, .Body = "{}", .Frames = visits == 1 ? 100 : 1};
    });
    Web.On("/presents", {.Body = "{}", .Frames = 20});
    Web.On("/friends",
           [&](const WebCall&) { return ScriptedAnswer{.Status = ++tries == 1 ? 500 : 200, .Body = "{}"}; });
    ApiRequest::GetVisitor(3, Tell<GetVisitorResponse>("visitors"));
    ApiRequest::GetPresents(Tell<GetPresentsResponse>("presents"));
    ApiRequest::GetFriends(Tell<FriendListResponse>("friends"));
    answerDialog();
    answerDialog();
    RunUntil([&] { return Told.Count() == 3; });
    // These frames would bring to light a second answer to one of the three callers.
    Frames(50);
    EXPECT_EQ(Told.Count(), 3);
}

TEST_F(ApiRequestTest, LogsInAnewWhenTheSessionHasExpired) {
    UseErrorTable({Row("-1", 401, -1, "ReLogin")});
    // Puts the last log-in far into the past, in contrast to the next test, where it is recent but
    // the session is gone.
    Data::UserData::Instance()->mPlayer->LatestLoginTime = 0;
    ServerHooks::ShowErrorDialog = [](auto...) { FAIL() << "it must stay silent"; };
    // Only the session "new" is accepted. So "friends" can be told only after the game has logged
    // in, taken over the SessionID from that answer and sent the call again with it.
    Web.On("/friends", [](const WebCall& call) {
        const bool isNew = call.Headers.Get("TAVRO-SESSION-ID") == "new";
        return ScriptedAnswer{.Status = isNew ? 200 : 401, .Body = "{}"};
    });
    Web.On("/login", {.Body = R"({"SessionID":"new","ServerTime":1800000000})"});
    ServerHooks::HasLoggedInAgain = [&] { Told.Add("logged in"); };
    LoginDevicesResponse::SetSessionId("old");
    ApiRequest::GetFriends(Tell<FriendListResponse>("friends"));
    RunUntil([&] { return Told.Count() == 2; });
    EXPECT_EQ(Told, List<Text>({"logged in", "friends"}));
    // The time of the log-in is taken from the server's answer and not from the clock of the
    // device.
    EXPECT_EQ(Data::UserData::Instance()->mPlayer->LatestLoginTime, 1800000000);
}

// The save contains a recent log-in, but its session has ended with the program.
TEST_F(ApiRequestTest, LogsInWhereThereIsNoSession) {
    UseErrorTable({Row("-1", 401, -1, "ReLogin")});
    // A log-in time of just now must not hold back the new log-in, or the call would meet nothing
    // but 401.
    Data::UserData::Instance()->mPlayer->LatestLoginTime = DateTimeUtil::NowSeconds();
    Web.On("/friends", [](const WebCall& call) {
        return ScriptedAnswer{.Status = call.Headers.Get("TAVRO-SESSION-ID") == "new" ? 200 : 401, .Body = "{}"};
    });
    Web.On("/login", {.Body = R"({"SessionID":"new","ServerTime":1800000000})"});
    LoginDevicesResponse::SetSessionId("");
    ApiRequest::GetFriends(Tell<FriendListResponse>("friends"));
    RunUntil([&] { return Told.Count() == 1; });
}

// When the game leaves a state, the state's calls are dropped. The next state can start the same calls again.
TEST_F(ApiRequestTest, ForgetsTheCallsOfAStateThatIsLeft) {
    Web.On("/", {.Body = "{}", .Frames = 5});
    ApiRequest::GetFriends(Tell<FriendListResponse>("old"));
    const auto check = StartProcessTask(ApiRequest::VersionCheck());
    // Two of the five frames have passed, so both the call and the version check are still open
    // when they are dropped.
    Frames(2);
    ApiRequest::RemoveAllConnection();
    EXPECT_TRUE(ApiRequest::GetFriends(Tell<FriendListResponse>("new")));
    // The task of the version check must end as well. If it went on waiting for a dropped answer,
    // whoever waits for the task would be stuck.
    RunUntil([&] { return !check.IsRunning() && ApiRequest::ConnectionCount() == 0; });
    // The answer to the dropped call would have arrived by now, and "old" must not be told.
    Frames(20);
    EXPECT_EQ(Told, List<Text>({"new"}));
}

TEST_F(ApiRequestTest, ALoginThatFailsWhileTheGameStartsOverHoldsUpNothing) {
    UseErrorTable({Row("GetFriends", 401, -1, "ReLogin"), Row("GetFriends", -1, -1, "Reboot")});
    ServerHooks::ShowErrorDialog = [](FailedDialogType, int32_t, const Text&, auto, auto restart) { restart(); };
    Data::UserData::Instance()->mPlayer->LatestLoginTime = 0;
    // The log-in fails after ten frames and GetFriends without such a delay, so the game is
    // already starting over while the log-in is still open.
    Web.On("/login", {.Status = 500, .Body = "{}", .Frames = 10});
    Web.On("/friends", {.Status = 500, .Body = "{}"});
    ApiRequest::PostLogin(1);
    ApiRequest::GetFriends();
    RunUntil([] { return ApiRequest::Rebooting(); });
    RunUntil([] { return ApiRequest::ConnectionCount() == 0; });
    ApiRequest::RebootFinished();

    // Now the server works again. If the failed log-in still counted as running, the new one would
    // wait for it and "friends" would never be told.
    Web.On("/login", {.Body = R"({"SessionID":"new","ServerTime":1800000000})"});
    Web.On("/friends", [](const WebCall& call) {
        return ScriptedAnswer{.Status = call.Headers.Get("TAVRO-SESSION-ID") == "new" ? 200 : 401, .Body = "{}"};
    });
    ApiRequest::GetFriends(Tell<FriendListResponse>("friends"));
    RunUntil([&] { return Told.Count() == 1; });
}

// The player cancels in the dialog of the new log-in.
TEST_F(ApiRequestTest, ARefusedLoginEndsWithTheGamesFlow) {
    UseErrorTable({Row("PostLogin_SessionRefresh", -1, -1, "Retry"), Row("-1", 401, -1, "ReLogin")});
    Data::UserData::Instance()->mPlayer->LatestLoginTime = 0;
    ServerHooks::ShowErrorDialog = [](FailedDialogType, int32_t, const Text&, auto, auto restart) { restart(); };
    // The log-in gets the same 401 as the call that needs it. This must not lead to one log-in
    // after another.
    Web.On("/login", {.Status = 401, .Body = R"({"Code":42})"});
    Web.On("/friends", {.Status = 401, .Body = R"({"Code":42})"});
    ApiRequest::GetFriends();
    RunUntil([] { return ApiRequest::Rebooting(); });
    // Gives a forgotten repetition time to show up before the connections are counted.
    Frames(50);
    EXPECT_EQ(ApiRequest::ConnectionCount(), 0);
}

TEST_F(ApiRequestTest, EveryBrokenConnectionIsTold) {
    const std::pair<ScriptedAnswer, AppServer::State> cases[] = {
        {{.Dropped = true}, AppServer::State::ERROR},
        {{.Unreachable = true}, AppServer::State::NOTCONNECT},
        {{.Seconds = ScriptedAnswer::Never}, AppServer::State::TIMEOUT},
    };
    for (const auto& [answer, result] : cases) {
        Web.On("/friends", answer);
        int32_t code = 0;
        // The callers get the state of the connection in the same Code field that otherwise
        // carries the server's own codes.
        ApiRequest::GetFriends({}, {Process, [&](const Shared<ErrorResponse>& error) { code = error->Code; }});
        RunUntil([&] { return code != 0; }, 100000);
        EXPECT_EQ(code, int32_t(result));
    }
    Device::Get().FixedReachability = Network::None;
    int32_t code = 0;
    ApiRequest::GetFriends({}, {Process, [&](const Shared<ErrorResponse>& error) { code = error->Code; }});
    // Callers can rely on GetFriends returning before their callback runs, even where there is no
    // network at all.
    EXPECT_EQ(code, 0) << "never within the call";
    RunUntil([&] { return code != 0; });
    EXPECT_EQ(code, int32_t(AppServer::State::CONNECTERROR));
}

TEST_F(ApiRequestTest, TellsWhatStandsInTheSave) {
    Web.On("/", {.Body = "{}"});
    EXPECT_FALSE(ApiRequest::GetGamedataVerify()) << "there are no tables";
    MasterDataLoader::IsBuiltInDataLoaded = true;
    const Shared<Data::UserData> data = Data::UserData::Instance();
    data->mPlayer->Country = 0;
    EXPECT_TRUE(ApiRequest::GetGamedataVerify());
    EXPECT_TRUE(ApiRequest::PutMeCountry());
    Frames(3);
    // The refused call has sent nothing, so index 0 is already the accepted one.
    EXPECT_TRUE(Web.Calls()[0].Address.EndsWith("/gamedata/verify?Level=0&MasterQuestLevel=0&TotalGem=0"))
        << Web.Calls()[0].Address.View();
    EXPECT_EQ(BodyOf(1), "{\"Cc\":\"" + data->mPlayer->CountryCode().Str() + "\",\"CountryID\":0}");
}

TEST_F(ApiRequestTest, StartsTheGameOver) {
    UseErrorTable({Row("-1", 500, -1, "Reboot")});
    int restarts = 0;
    ServerHooks::RestartGame = [&] { ++restarts; };
    ServerHooks::ShowErrorDialog = [](FailedDialogType, int32_t, const Text&, auto, auto restart) { restart(); };
    Web.On("/friends", {.Status = 500, .Body = "{}"});
    ApiRequest::GetFriends(Tell<FriendListResponse>("friends"));
    RunUntil([&] { return restarts == 1; });
    EXPECT_TRUE(ApiRequest::Rebooting());
    // Calls are refused from the restart on, so the game must report RebootFinished before it can
    // send again.
    EXPECT_FALSE(ApiRequest::GetFriends());
    ApiRequest::RebootFinished();
    EXPECT_TRUE(ApiRequest::GetFriends());
}

} // namespace
