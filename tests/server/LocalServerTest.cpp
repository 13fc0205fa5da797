/*
 * Drives the game's client code against the server that the ServerTest fixture holds as Server,
 * and checks what either side makes of the other. Some tests send raw requests and poll their
 * handles with Await, others use Ask with an expected status, and the later ones go through
 * ApiRequest with its callbacks, dialogs and retries. The session ID is static in
 * LoginDevicesResponse, so the latest login decides whose requests follow, and the order of logins
 * matters. Server.Add queues a fault that replaces a real answer, so it has to come before the
 * request or retry it is meant for.
 */
#include "ServerTest.h"

#include "../FilledRecord.h"
#include "assets/AddressablePseudo.h"
#include "assets/AssetHooks.h"
#include "core/DateTimeUtil.h"
#include "core/define/Common.h"
#include "core/define/Item.h"
#include "core/hooks/TextHooks.h"
#include "design/DesignTables.h"
#include "design/events/SettingManifest.h"
#include "design/player/NetworkErrorDatas.h"
#include "engine/files/Log.h"
#include "engine/text/Split.h"
#include "engine/web/WebRequest.h"
#include "save/UserData.h"
#include "save/player/Player.h"
#include "server/Api.h"
#include "server/ApiRequest.h"
#include "server/ServerHooks.h"
#include "server/records/BackupRecords.h"
#include "server/records/ContestRecords.h"
#include "server/records/FriendRecords.h"
#include "server/records/GoodsRecords.h"
#include "server/records/LoginBonusRecords.h"
#include "server/records/ProfileRecords.h"
#include "server/records/SessionRecords.h"
#include "session/MasterDataLoader.h"

#include <arpa/inet.h>
#include <unistd.h>

namespace {

using namespace tavro_App_API;
using AppServer::Endpoint;

// Each endpoint goes through three rounds on one handle: a real answer from the server, a prepared
// answer with its fields filled, and a damaged answer. The log is captured before the first login,
// so the search at the end covers the whole session.
TEST_F(ServerTest, KnowsEveryOperation) {
    const Log::Capture log;
    // The device name, the query values and the damaged body contain the word "secret", so one
    // search through the log at the end finds a leak from any of them.
    LogIn("secret-device");
    const Text session = LoginDevicesResponse::TavroSessionId();
    RandomSource random(1);
    std::vector<Endpoint> all(Endpoint::All().begin(), Endpoint::All().end());
    // Deletes the account last, since that ends the session.
    std::ranges::stable_partition(all, [](const Endpoint& each) { return each.Id != AppServer::API::MeAllDelete; });
    for (const Endpoint& endpoint : all) {
        SCOPED_TRACE(EnumName(endpoint.Id).View());
        const std::string_view path = endpoint.Path;
        // find gives npos for a path without a query, and substr throws for a position beyond the
        // end. The min turns npos into the size, which yields an empty view. A path "/a?x&y"
        // yields "?x&y".
        const std::string_view query = path.substr(std::min(path.find('?'), path.size()));
        // Owns the record, while the input only receives its address. It is declared outside the
        // branch so that the record lives through the retries and the comparison with the body the
        // server heard.
        std::shared_ptr<void> body;
        // The text has characters with a meaning in URLs. The server must hear them unchanged,
        // which fails if the client leaves one unescaped.
        AppServer::Input input(Text("secret /?&+"));
        if (endpoint.Body) {
            body = endpoint.Body->Record->Make();
            FillRecord(*endpoint.Body, body.get(), random, 2);
            input.Record = body.get();
            input.Type = endpoint.Body;
        }
        // The same input is passed three times whatever the endpoint, so one form of call serves
        // paths with different numbers of parameters.
        const auto handle = AppServer::Send(endpoint.Id, {input, input, input});
        Await([&] { return handle->IsDone(); });
        // The contents are random, so the server may refuse them with 400. Any other failure
        // counts as an error.
        EXPECT_TRUE(handle->IsSuccess() || handle->Result == 400) << handle->Result;
        ASSERT_TRUE(handle->ResponseObject);
        EXPECT_GT(handle->ResponseObject->ServerTime, 0);
        // The expected record depends on the result: a refused request must carry the record for
        // 400, not that of a success. The typeid comparison looks at the object's dynamic type.
        const Endpoint::Record given = endpoint.AnswerTo(handle->Result);
        EXPECT_EQ(typeid(*handle->ResponseObject), typeid(*given.Make()));

        const GameServer::Request heard = Server.Heard().Last();
        EXPECT_EQ(heard.Operation, EnumName(endpoint.Id));
        EXPECT_EQ(heard.Session, session);
        EXPECT_EQ(heard.Headers.Get("content-type"), "application/json");
        EXPECT_EQ(heard.Headers.Get("accept-encoding"), "gzip");
        EXPECT_EQ(heard.Headers.Get("user-agent"), "gzip");
        EXPECT_EQ(heard.Method, endpoint.Method == WebMethod::Get    ? "GET"
                                : endpoint.Method == WebMethod::Post ? "POST"
                                                                     : "PUT");
        // The body has to match the record written without absent fields. A request other than GET
        // that has no record still sends an empty object.
        if (endpoint.Body) EXPECT_EQ(heard.Body, Json::Write(*endpoint.Body, body.get(), Json::Form::WithoutAbsent));
        else if (endpoint.Method != WebMethod::Get) EXPECT_EQ(heard.Body, "{}");
        // Parts with "=" already have their value in the path, so only bare keys must carry the
        // input: of "?a&b=1" only "a" is checked. The empty case is kept apart because substr(1)
        // on an empty view throws.
        for (const Text& key : Split(query.empty() ? query : query.substr(1), "&"))
            if (!key.IsEmpty() && !key.Contains("=")) EXPECT_EQ(heard.Query.Get(key), "secret /?&+") << key.View();

        // A response with all fields filled must be readable.
        const int status = endpoint.Statuses & Endpoint::S200 ? 200 : 201;
        const Shared<ResponseBase> full = endpoint.Answer.Make();
        // dynamic_cast to void* gives the address of the whole derived object, which can differ
        // from that of its ResponseBase part. FillRecord and Json work on that address together
        // with the type description.
        FillRecord(*endpoint.Answer.Type, dynamic_cast<void*>(full.Get()), random, 2);
        const auto write = [&] { return Json::Write(*endpoint.Answer.Type, dynamic_cast<void*>(full.Get())); };
        Json::Read(*endpoint.Answer.Type, dynamic_cast<void*>(full.Get()),
                   Json::Parse(write().View())); // reading removes invalid values of players
        // Written only after the record was read back once, so the text holds nothing that a
        // further reading would remove and can be compared exactly below.
        const Text json = write();
        Server.Add({.Path = "/api/", .Status = status, .Body = json});
        AppServer::Retry(handle);
        Await([&] { return handle->IsDone(); });
        ASSERT_EQ(handle->Result, status);
        EXPECT_EQ(Json::Write(*endpoint.Answer.Type, dynamic_cast<void*>(handle->ResponseObject.Get())), json);

        // The status is fine but the text breaks off inside a value, so the failure comes from
        // parsing. The result is then a state of the client instead of an HTTP status.
        Server.Add({.Path = "/api/", .Status = status, .Body = R"({"ServerTime":"secret)"});
        AppServer::Retry(handle);
        Await([&] { return handle->IsDone(); });
        EXPECT_EQ(handle->Result, int32_t(AppServer::State::JSONERROR));
    }
    // Also keeps the loop below from passing on an empty log: each endpoint got one damaged
    // answer, so there must be at least as many entries as endpoints.
    EXPECT_GE(log.Entries().size(), all.size()) << "the damaged answers are told";
    for (const Log::Entry& entry : log.Entries()) {
        EXPECT_EQ(entry.Text.find("secret"), std::string::npos) << entry.Text;
        EXPECT_EQ(entry.Text.find(session.Str()), std::string::npos) << entry.Text;
    }
}

TEST_F(ServerTest, LeadsFriendsToEachOther) {
    // The declarations are evaluated from left to right, so bob is logged in afterwards and the
    // next two requests are his. The returned IDs serve as friend IDs.
    const Text ann = LogIn("ann"), bob = LogIn("bob");
    Ask(AppServer::API::PutMeProfile, {UserInfoUpdateRequest{.Name = "Bob"}});
    Ask(AppServer::API::PostFriendRequestsFromMeSend, {ann}, 201);
    LogIn("ann");
    const auto requests = Ask<ReqUserListResponse>(AppServer::API::GetFriendRequestsToMe);
    ASSERT_EQ(requests->Users.Count(), 1);
    EXPECT_EQ(requests->Users[0].Name, "Bob");
    // Accepting twice must succeed both times and still leave a single friend, which the count
    // below checks.
    for (int i = 0; i < 2; ++i) Ask(AppServer::API::PutFriendRequestsToMeAccept, {bob});
    EXPECT_EQ(Ask<FriendListResponse>(AppServer::API::GetFriends)->Users.Count(), 1);
    Ask(AppServer::API::SendGood, {bob});
    // Unlike a repeated acceptance, a second gift to the same friend is refused, with a code of
    // its own that tells it from other errors.
    const auto again = Ask<ErrorResponse>(AppServer::API::SendGood, {bob}, 400);
    EXPECT_EQ(again->Code, ApiRequest::PUTFRIENDGOOD_CODE_ALREADYSEND);

    LogIn("bob");
    const auto presents = Ask<GetPresentsResponse>(AppServer::API::GetPresents);
    ASSERT_EQ(presents->Presents.Count(), 1);
    EXPECT_EQ(presents->Presents[0].Items[0].ItemID, int32_t(Define::Item::Id::FriendPresent));
    Ask(AppServer::API::PostPresentsAck, {PresentAckRequest{.PresentIDSlice = {presents->Presents[0].PresentID}}});
    EXPECT_TRUE(Ask<GetPresentsResponse>(AppServer::API::GetPresents)->Presents.IsEmpty()) << "handed out once";
}

TEST_F(ServerTest, GivesEachRewardOnce) {
    LogIn("ann");
    // LogIn returns only the player's ID. The login is sent again by hand for the same device to
    // get at the invitation code in the full response.
    const auto handle = AppServer::Send(AppServer::API::PostLogin, {LoginDevicesRequest{.Uuid = "ann"}});
    Await([&] { return handle->IsDone(); });
    const Text invitation = handle->ResponseObject.As<LoginDevicesResponse>()->InvitationCode;
    LogIn("bob");
    Ask(AppServer::API::PostFriendInvitationAccept, {FriendInvitationAcceptRequest{.InvitationCode = "wrong"}}, 400);
    Ask(AppServer::API::PostFriendInvitationAccept, {FriendInvitationAcceptRequest{.InvitationCode = invitation}});
    // Bob, the invited player, completes the invitation. The second call must succeed without
    // adding a reward.
    for (int i = 0; i < 2; ++i) Ask(AppServer::API::PutFriendInvitationComplete);

    LogIn("ann");
    const PromotionCodeUseRequest code{.Code = "CATNAP"};
    // Repeated, as if the response was lost.
    for (int i = 0; i < 2; ++i) Ask(AppServer::API::PostPromotionCodeUse, {code});
    const auto presents = Ask<GetPresentsResponse>(AppServer::API::GetPresents);
    // Both the completion of the invitation and the code were sent twice, so a repeat that paid
    // again would raise the count above two.
    ASSERT_EQ(presents->Presents.Count(), 2);
    PresentAckRequest taken{.PresentIDSlice = List<Text>::Empty()};
    for (const Present& present : presents->Presents) {
        EXPECT_GT(present.Items[0].Num, 0);
        taken.PresentIDSlice.Add(present.PresentID);
    }
    Ask(AppServer::API::PostPresentsAck, {taken});
    // Before the presents were taken, repeating the code was answered like the first use. Once
    // they are acknowledged, the same code is refused.
    Ask(AppServer::API::PostPromotionCodeUse, {code}, 400);
}

// Follows one account from the device "old" to "new" by backup code, back to "old" by linked ID,
// and then through its deletion. Comparing the ID returned by LogIn with the first one shows which
// account a device has at each point.
TEST_F(ServerTest, MovesABackupToAnotherDevice) {
    const Text player = LogIn("old");
    Ask(AppServer::API::PutRegisterMigrateLinkedID, {LinkedIDRequest{.LinkedID = "ann@apple", .LinkedName = "Apple"}});
    const Text transaction =
        Ask<StartGameDataTransactionResponse>(AppServer::API::PostGamedataTransactionStart)->TransactionID;
    // The two parts are uploaded by separate requests that share one transaction ID.
    for (const char* tag : {"MAIN", "STAGES000"})
        Ask(AppServer::API::PutGamedataTransactionBackup,
            {TransactionSaveGameDataRequest{.Data = {{.DataBody = "body", .DataTag = tag}},
                                            .TransactionID = transaction}});
    // STAGES001 was never uploaded, so finishing is refused. The refusal must leave the
    // transaction open, because the next calls finish it under the same ID with the right tags.
    Ask(AppServer::API::PostGamedataTransactionFinish,
        {FinishGameDataTransactionRequest{.DataTags = "MAIN,STAGES001", .TransactionID = transaction}}, 400);
    for (int i = 0; i < 2; ++i)
        Ask(AppServer::API::PostGamedataTransactionFinish,
            {FinishGameDataTransactionRequest{.DataTags = "MAIN,STAGES000", .TransactionID = transaction}});
    const Text code = Ask<BackupCodeResponse>(AppServer::API::PostMigrateBackupCode)->BackupCode;
    // Called on the spot. The support ID is in the login response, which LogIn does not return,
    // and it is needed along with the backup code to find the account.
    const auto support = [&] {
        const auto handle = AppServer::Send(AppServer::API::PostLogin, {LoginDevicesRequest{.Uuid = "old"}});
        Await([&] { return handle->IsDone(); });
        return handle->ResponseObject.As<LoginDevicesResponse>()->SupportID;
    }();

    LogIn("new");
    // A valid support ID with a wrong code must not lead to the account.
    Ask<ErrorResponse>(AppServer::API::GetUserByBackupCode, {support, Text("wrong")}, 400);
    Ask<MigrateUserResponse>(AppServer::API::GetUserByBackupCode, {support, code});
    // The game repeats requests without a response.
    Text restore;
    for (int i = 0; i < 2; ++i)
        restore = Ask<RestoreStartResponse>(AppServer::API::PostMigrateRestoreStartByBackupCode,
                                            {RestoreStartByBackupCodeRequest{.BackupCode = code, .SupportID = support}})
                      ->TransactionID;
    // The backup's two parts can be read between the start and the finish of the restore. The same
    // count is checked after the next login, when the account has moved.
    EXPECT_EQ(Ask<LoadGameDataResponse>(AppServer::API::GetGamedataBackup)->Data.Count(), 2);
    for (int i = 0; i < 2; ++i)
        Ask(AppServer::API::PostMigrateRestoreFinishByBackupCode,
            {RestoreFinishByBackupCodeRequest{.BackupCode = code, .SupportID = support, .TransactionID = restore}});
    EXPECT_EQ(LogIn("new"), player);
    EXPECT_EQ(Ask<LoadGameDataResponse>(AppServer::API::GetGamedataBackup)->Data.Count(), 2);

    // The move took the account away from "old", so this login yields another player. That
    // player's session is the one that starts the restore by linked ID.
    EXPECT_NE(LogIn("old"), player) << "one device plays an account";
    const Text again =
        Ask<RestoreStartResponse>(AppServer::API::PostMigrateRestoreStartByLinkedID,
                                  {RestoreStartByLinkedIDRequest{.LinkedID = "ann@apple", .LinkedName = "Apple"}})
            ->TransactionID;
    Ask(AppServer::API::PostMigrateRestoreFinishByLinkedID,
        {RestoreFinishByLinkedIDRequest{.LinkedID = "ann@apple", .LinkedName = "Apple", .TransactionID = again}});
    EXPECT_EQ(LogIn("old"), player);
    Ask(AppServer::API::MeAllDelete);
    // Deletion ends the session, so the request is refused as not logged in. The device then gets
    // a different player, and the linked ID leads to no account any more.
    Ask(AppServer::API::GetFriends, {}, 401);
    EXPECT_NE(LogIn("old"), player);
    Ask(AppServer::API::GetUserByLinkedID, {Text("Apple"), Text("ann@apple")}, 400);
}

TEST_F(ServerTest, RefusesWhatIsWrong) {
    // A session that the server never issued is refused with 401, as after a deletion.
    LoginDevicesResponse::SetSessionId("made up");
    Ask(AppServer::API::GetFriends, {}, 401);
    LogIn("ann");
    EXPECT_EQ(Ask<ErrorResponse>(AppServer::API::GetUsersSearch, {Text("nobody")}, 400)->Code, 39);
    // The path is right for PUT, so the requests below each differ from a valid one in a single
    // respect: the method, the version or the body.
    const Text path = "/api/" + Define::Common::URLVersion() + "/android/me/level";
    EXPECT_EQ(Server.Handle({.Method = "GET", .Path = path}).Status, 404);
    EXPECT_EQ(Server.Handle({.Method = "PUT", .Path = "/api/v1/android/me/level"}).Status, 404);
    // Control paths answer 404 here, as if they did not exist. TakesOrdersOnlyWhenItMay creates a
    // server with TakesOrders set and gets 200 for the same path.
    EXPECT_EQ(Server.Handle({.Method = "PUT", .Path = "/control/clock", .Body = "5"}).Status, 404);
    const Text session = LoginDevicesResponse::TavroSessionId();
    // A valid session is needed here so that the 400 comes from the broken JSON and not from a
    // missing login.
    EXPECT_EQ(Server.Handle({.Method = "PUT", .Path = path, .Session = session, .Body = "{\"Level"}).Status, 400);
    // 17 << 20 is 17,825,792 characters. The upload must fail, and the backup read afterwards must
    // be empty, so no part of it was stored.
    const Text large = std::string(17 << 20, 'x');
    const auto handle = AppServer::Send(AppServer::API::PutGamedataBackup,
                                        {SaveGameDataRequest{.Data = {{.DataBody = large, .DataTag = "MAIN"}}}});
    Await([&] { return handle->IsDone(); });
    EXPECT_FALSE(handle->IsSuccess());
    EXPECT_TRUE(Ask<LoadGameDataResponse>(AppServer::API::GetGamedataBackup)->Data.IsEmpty());
    EXPECT_THROW(GameServer({.Port = Server.Port()}).Start(), Error) << "the port is taken";
}

TEST_F(ServerTest, TakesOrdersOnlyWhenItMay) {
    // This server is never started. Handle is called directly, so it needs no port or connection.
    GameServer obeying({.TakesOrders = true});
    const auto order = [&](const char* path, const char* body) {
        return obeying.Handle({.Method = "PUT", .Path = path, .Body = body}).Status;
    };
    EXPECT_EQ(order("/control/clock", "86400"), 200);
    const auto answer =
        Json::Read<VersionCheckResponse>(obeying.Handle({.Method = "GET", .Path = "/api/version-check"}).Body.View());
    // The order's body is a number of seconds by which the clock runs ahead. With 86400 the
    // server's time has to be a day later than that of this machine.
    EXPECT_GE(answer.ServerTime, std::time(nullptr) + 86400);
    EXPECT_EQ(order("/control/fault", R"({"Path":"/friends","Status":500})"), 200);
}

TEST_F(ServerTest, GivesABonusForEachDayOnceThoseForBeginnersAreOver) {
    for (int day = 1; day <= 16; ++day) {
        Server.SetClockAhead(day * 86400);
        // The second login on the same day must not move the bonus on.
        for (int i = 0; i < 2; ++i) LogIn("ann");
        const auto bonuses = Ask<LoginBonusResponse>(AppServer::API::GetLoginBonuses);
        const bool isBeginner = day <= bonuses->Beginner->BeginnerRecords.Count();
        // While the bonuses for beginners last, the daily bonus stays at its previous day.
        // Afterwards it runs from 1 to 7 and starts over: day 14 gives 13 % 7 + 1 = 7 and day 15
        // gives 14 % 7 + 1 = 1.
        EXPECT_EQ(bonuses->Daily->Day, isBeginner ? bonuses->Daily->PrevDay : (day - 1) % 7 + 1) << day;
        Ask(AppServer::API::PutLoginBonusesAck, {LoginBonusAckRequest{.DailyDay = bonuses->Daily->Day}});
    }
}

// The downloads must have the addresses and hashes that the game requests.
TEST_F(ServerTest, HandsOutTheContent) {
    LogIn("ann");
    const auto schedules = Ask<ScheduleResponse>(AppServer::API::GetSchedules);
    // The manifest is JSON inside a text field of the schedule, so it takes a second reading. Its
    // bundle version is what the assets must report after Init.
    const auto settings = Json::Read<SettingManifest>(schedules->Schedules[0].Manifest.View());
    // The lambda refers to the local settings, so the hook may be called only while this test
    // runs.
    AssetHooks::SettingManifest = [&] {
        return Nullable<AssetHooks::ServerSettings>(AssetHooks::ServerSettings{settings.asset_bundle_version, 0});
    };
    AddressablePseudo& assets = *AddressablePseudo::Instance();
    // Waits for the end of a task and does not look at its result, so the checks after each call
    // have to show that it worked.
    const auto run = [&](const auto& task) { Await([&] { return !task.IsRunning(); }); };
    run(StartProcessTask(assets.Init()));
    EXPECT_EQ(assets.ServerResourceVersion, settings.asset_bundle_version);
    EXPECT_TRUE(assets.HasExternalCatalog());
    bool isOver = false;
    // The last callback receives a null pointer on success and an exception on failure. It sets
    // isOver in both cases, so a failed download ends the wait with a message instead of leaving
    // it hanging.
    const Subscription download = assets.DownloadDependenciesAsObservable({"dl_other"})
                                      .Subscribe(
                                          Process, [](float) {},
                                          [&](std::exception_ptr error) {
                                              EXPECT_FALSE(error) << DescribeError(error);
                                              isOver = true;
                                          });
    Await([&] { return isOver; });
    const auto size = StartProcessTask(assets.GetDownloadSizeAsync({"dl_other"}));
    run(size);
    EXPECT_EQ(*size.Result(), 0) << "all has arrived";
}

// Any program on this machine can open connections without sending a complete request.
TEST_F(ServerTest, AnswersBesideSilentConnections) {
    std::vector<int> silent;
    sockaddr_in address{.sin_family = AF_INET, .sin_addr = {htonl(INADDR_LOOPBACK)}};
    // The port is the part of the server's address after the last colon. Socket addresses hold it
    // in network byte order, hence htons.
    address.sin_port = htons(static_cast<uint16_t>(std::atoi(Split(Server.Address(), ":").Last().Str().c_str())));
    for (int i = 0; i < 16; ++i) {
        silent.push_back(socket(AF_INET, SOCK_STREAM, 0));
        ASSERT_EQ(connect(silent.back(), reinterpret_cast<sockaddr*>(&address), sizeof(address)), 0);
        // Five bytes without the end of a line leave the request incomplete, so the server has
        // something to wait for on each of the 16 connections.
        ASSERT_EQ(send(silent.back(), "GET /", 5, 0), 5);
    }
    const auto start = std::chrono::steady_clock::now();
    LogIn("ann");
    EXPECT_LT(std::chrono::steady_clock::now() - start, std::chrono::seconds(2));
    // Closed only after the login was timed. Closing them earlier would end the condition under
    // test.
    for (const int each : silent) close(each);
}

TEST_F(ServerTest, RanksScoresOnce) {
    const Text player = LogIn("ann");
    Ask(AppServer::API::PostCompetitionRankingMatching, {PostCompetitionRankingMatchingRequest{.RankingID = "7"}});
    // The stage is the one named in the finish below. The answer's puzzle session ID ties the
    // score to this start.
    const auto start = Ask<GetCompetitionPuzzleStartResponse>(AppServer::API::GetCompetitionPuzzleStart, {1001});
    const PostCompetitionPuzzleFinishRequest finish{.PuzzleSessionID = start->PuzzleSessionRecords[0].PuzzleSessionID,
                                                    .RankingID = "7",
                                                    .Score = 50,
                                                    .StageID = 1001};
    Ask(AppServer::API::PostCompetitionPuzzleFinish, {finish});
    Ask(AppServer::API::PostCompetitionPuzzleFinish, {finish}); // repeated, as if the response was lost
    PostCompetitionPuzzleFinishRequest other = finish;
    // The puzzle session already counted for ranking 7, so offering it to ranking 8 is refused,
    // whereas the exact repetition above is accepted.
    other.RankingID = "8";
    Ask<ErrorResponse>(AppServer::API::PostCompetitionPuzzleFinish, {other}, 400);
    const auto ranking = Ask<GetCompetitionRankingResponse>(AppServer::API::GetCompetitionRanking, {Text("7")});
    EXPECT_EQ(ranking->RankingRecords[0].FriendID, player);
    EXPECT_EQ(ranking->RankingRecords[0].Score, 50);
}

// Whatever happens to the connection, the callback is called once. A row of the error table or another attempt decides
// how.
TEST_F(ServerTest, GetsThroughEveryFault) {
    Data::UserData::Instance()->Load(true);
    // Plays a player who chooses to retry at once in every dialog, so each fault can end in a
    // success.
    ServerHooks::ShowErrorDialog = [](FailedDialogType, int32_t, const Text&, auto retry, auto) { retry(); };
    LogIn("ann");
    const Fault faults[] = {{.Path = "/friends", .Status = 500, .Body = R"({"Code":1})"},
                            {.Path = "/friends", .Body = R"({"Users":[{"Fri)"},
                            {.Path = "/friends", .Body = ""},
                            {.Path = "/friends", .Drop = true},
                            {.Path = "/friends", .Status = 503, .Body = R"({"Code":11})"},
                            {.Path = "/friends", .Count = 3, .Status = 502, .Body = "Bad gateway"},
                            {.Path = "/friends", .Delay = 0.2f}};
    for (const Fault& fault : faults) {
        Server.Add(fault);
        int answers = 0;
        // A success adds 1 and a failure 100, so the sum tells what happened: 1 is a single
        // success, 2 a doubled one and 100 a failure.
        ASSERT_TRUE(ApiRequest::GetFriends({Process, [&] { ++answers; }}, {Process, [&] { answers += 100; }}));
        Await([&] { return answers > 0; });
        // The wait ends at the first callback. These further frames give a wrong second one the
        // time to show up in the count.
        Frames(20);
        EXPECT_EQ(answers, 1) << fault.Status << " " << fault.Body.View();
        EXPECT_EQ(ApiRequest::ConnectionCount(), 0);
    }
}

// Each row of the table of network errors opens its dialog, and the player's choice leads to a single callback.
TEST_F(ServerTest, ShowsWhatTheTableSays) {
    using Row = NetworkErrorDatas::NetworkErrorData;
    const auto table = New<NetworkErrorDatas>();
    // Adds a row for GetFriends. A code of -1 matches any value: a 500 without a server code has
    // no row of its own and ends at the Retry row, while 503 with code 10 has its own.
    const auto row = [&](int status, int code, const char* option, const char* type) {
        table->datas.Add(New<Row>(Row{.ApiName = "GetFriends",
                                      .CallOption = option,
                                      .SceneName = "-1",
                                      .NetworkErrorCode = status,
                                      .ServerErrorCode = code,
                                      .DialogType = type}));
    };
    row(-1, -1, "Mute", "None");
    row(401, -1, "-1", "ReLogin");
    row(503, 10, "-1", "Maintenance");
    row(400, 12, "-1", "VersionUp");
    row(500, 13, "-1", "Reboot");
    row(-1, -1, "-1", "Retry");
    const Shared<Data::UserData> data = Data::UserData::Instance();
    data->Load(true);
    GetTables().mNetworkErrorDatas = table;
    int restarts = 0;
    ServerHooks::RestartGame = [&] { ++restarts; };
    List<FailedDialogType> shown;
    // Records the dialogs in order and makes the player's choice at once: restart for a reboot,
    // retry for the others.
    ServerHooks::ShowErrorDialog = [&](FailedDialogType type, int32_t, const Text&, auto retry, auto restart) {
        shown.Add(type);
        type == FailedDialogType::Reboot ? restart() : retry();
    };
    bool isLoggedIn = false;
    // The acknowledgement is sent from the callback of the login because it needs the session that
    // the login creates.
    ApiRequest::PostLogin(1, {Process, [&](const auto&) {
                                  ApiRequest::PutLoginAck({Process, [&](const auto&) { isLoggedIn = true; }});
                              }});
    Await([&] { return isLoggedIn; });
    struct Case {
        Fault What;
        FailedDialogType Dialog = FailedDialogType::None; // None if no dialog is shown
        bool IsMuted = false, IsSuccess = true;
    };
    // The 401 expects no dialog and still a success, since a new login is made silently. The muted
    // 500 expects no dialog and a failure, as its row has the type None.
    for (const Case& c : std::initializer_list<Case>{
             {{.Status = 500, .Body = "{}"}, FailedDialogType::Retry},
             {{.Drop = true}, FailedDialogType::Retry},
             {{.Status = 503, .Body = R"({"Code":10,"FinishedTime":"18:00"})"}, FailedDialogType::Maintenance},
             {{.Status = 400, .Body = R"({"Code":12})"}, FailedDialogType::VersionUp},
             {{.Status = 401, .Body = "{}"}},
             {.What = {.Status = 500, .Body = "{}"}, .IsMuted = true, .IsSuccess = false}}) {
        // Zero puts the last login far in the past, so a 401 leads to a silent new login.
        // SaysThatTheGameIsPlayedElsewhere sets the current time and gets a dialog.
        data->mPlayer->LatestLoginTime = 0;
        shown = {};
        Fault fault = c.What;
        fault.Path = "/friends";
        Server.Add(fault);
        Text told;
        // The words are appended and not assigned, so two callbacks would give "yesyes" or "yesno"
        // and fail the comparison.
        ApiRequest::GetFriends({Process, [&] { told = told + "yes"; }}, {Process, [&] { told = told + "no"; }},
                               {.Mute = c.IsMuted});
        Await([&] { return !told.IsEmpty(); });
        Frames(10);
        EXPECT_EQ(told, c.IsSuccess ? "yes" : "no") << c.What.Status << c.What.Body.View();
        // The whole list is compared, so a dialog shown twice fails as well as a wrong or missing
        // one.
        EXPECT_EQ(shown, c.Dialog == FailedDialogType::None ? List<FailedDialogType>() : List({c.Dialog}));
    }

    // Interrupted calls are repeated.
    Server.Add({.Path = "/friends", .Delay = 0.1f});
    int answers = 0;
    ApiRequest::GetFriends({Process, [&] { ++answers; }});
    // Lets the request get under way. The server delays its answer by 0.1 seconds so that the
    // abort meets an open connection.
    Frames(3);
    ApiRequest::AbortAllConnection();
    Await([&] { return answers > 0; });
    EXPECT_EQ(answers, 1);

    // Code 13 matches the Reboot row, for which the dialog hook above chooses to restart.
    Server.Add({.Path = "/friends", .Status = 500, .Body = R"({"Code":13})"});
    ApiRequest::GetFriends();
    Await([&] { return restarts == 1; });
    EXPECT_FALSE(ApiRequest::GetFriends()) << "the game starts over";
    // The state of starting over belongs to ApiRequest and not to this test, so it has to be ended
    // before other calls are made.
    ApiRequest::RebootFinished();
}

// Uses the game's own error table.
TEST_F(ServerTest, LogsInAnewForMutedCallsAndAsksWhenThatFails) {
    const auto tables = StartProcessTask(MasterDataLoader::LoadBuiltIn());
    Await([&] { return !tables.IsRunning(); });
    Data::UserData::Instance()->Load(true);
    int asked = 0;
    ServerHooks::ShowErrorDialog = [&](FailedDialogType type, int32_t, const Text&, auto retry, auto) {
        EXPECT_EQ(type, FailedDialogType::Retry);
        ++asked;
        retry();
    };
    LogIn(Device::Get().InstallationId().Str().c_str());
    Ask(AppServer::API::PutLoginAck);
    // The request meets a 401 with this session and needs a new login, which the fault below makes
    // fail once with 403. The call is muted, but the failed login still asks the player, and the
    // retry gets through.
    LoginDevicesResponse::SetSessionId("expired");
    Server.Add({.Path = "login", .Status = 403, .Body = "{}"});
    int answers = 0;
    ASSERT_TRUE(
        ApiRequest::GetPresents({Process, [&] { ++answers; }}, {Process, [&] { answers += 100; }}, {.Mute = true}));
    Await([&] { return answers > 0; });
    // One success and one dialog: the failed login neither reached the caller as an error nor
    // asked twice.
    EXPECT_EQ(answers, 1);
    EXPECT_EQ(asked, 1);
}

TEST_F(ServerTest, SaysThatTheGameIsPlayedElsewhere) {
    const auto tables = StartProcessTask(MasterDataLoader::LoadBuiltIn());
    Await([&] { return !tables.IsRunning(); });
    const Shared<Data::UserData> data = Data::UserData::Instance();
    data->Load(true);
    // Returns the key in place of a wording, so the message can be checked without depending on a
    // language.
    TextHooks::GetWording = [](const Text& key) { return key; };
    Text said;
    ServerHooks::ShowErrorDialog = [&](FailedDialogType, int32_t, const Text& message, auto retry, auto) {
        said = message;
        retry();
    };
    const Text device = Device::Get().InstallationId();
    LogInAs({.Uuid = device});
    Ask(AppServer::API::PutLoginAck);
    // The first session is kept, replaced on the server by a second login of the same device, and
    // then put back. The client thus holds a session that a newer login has ended.
    const Text session = LoginDevicesResponse::TavroSessionId();
    LogInAs({.Uuid = device}); // logs in from a copy of the game's folder
    LoginDevicesResponse::SetSessionId(session);
    // A login this recent cannot simply have run out, so the refusal is explained to the player
    // instead of being hidden by a silent login.
    data->mPlayer->LatestLoginTime = DateTimeUtil::NowSeconds();
    int answers = 0;
    ASSERT_TRUE(ApiRequest::GetFriends({Process, [&] { ++answers; }}));
    Await([&] { return answers > 0; });
    EXPECT_TRUE(said.Contains("NETWORKERROR_ELSEWHERE")) << said.View();
}

TEST_F(ServerTest, NamesACallThatExpectsAnotherRecord) {
    Data::UserData::Instance()->Load(true);
    LogIn("ann");
    // Has to be announced before the call that causes the error.
    ExpectError("GetFriends: ApiRequest.h names another record");
    // Pairs GetFriends with the record for schedules, while the other tests read its answer as a
    // FriendListResponse.
    constexpr ApiCall<ScheduleResponse> Wrong{{"GetFriends", AppServer::API::GetFriends}};
    bool isAnswered = false;
    // The callback still comes, but with a null answer. Only that sets the flag, so a converted
    // record would not end the wait.
    ASSERT_TRUE(Wrong({Process, [&](const auto& answer) { isAnswered = !answer; }}));
    Await([&] { return isAnswered; });
}

TEST_F(ServerTest, LosesNoneOfManyRequests) {
    LogIn("ann");
    int sent = 0, answered = 0;
    List<Shared<AppServer::RequestHandle>> open;
    // Each pass removes the finished requests and then fills up to 50 open ones, until 1000 are
    // sent and none is left.
    Await([&] {
        open.RemoveIf([&](const auto& handle) {
            // Counts a success in the same pass that removes its handle, so it is not counted
            // again. A failed request is removed uncounted and shows as a total below 1000.
            answered += handle->IsSuccess();
            return handle->IsDone();
        });
        for (; sent < 1000 && open.Count() < 50; ++sent) open.Add(AppServer::Send(AppServer::API::GetPresents, {}));
        return sent == 1000 && open.IsEmpty();
    });
    EXPECT_EQ(answered, 1000);
}

} // namespace
