/*
 * Starts a game server on a changed copy of its data files, takes the game to the home with it,
 * and checks how little a mistake costs. One test spoils an entry in each of several files, the
 * other cuts files in half. Expected errors are announced before or while the files are copied,
 * since the server reports them once it runs. Pages must still open, while requests for prizes
 * must fail rather than come back empty.
 */
#include "DataFile.h"

#include "../app/TitleTest.h"
#include "engine/web/WebRequest.h"
#include "events/ScheduleManager.h"
#include "server/Api.h"
#include "server/AppServer.h"
#include "server/records/GoodsRecords.h"
#include "server/records/LoginBonusRecords.h"
#include "session/LoginBonusState.h"

// Operators edit the server's files by hand, also while it runs.
namespace {

using AppServer::API;

struct DataFileTest : TitleTest {
    // The folder is set for the whole program, so it is set back here. Otherwise the next test
    // would read the changed files.
    ~DataFileTest() { DataFile::Use(); }

    // Starts a server with changed files, and the game up to the home.
    void StartWith(const std::function<Text(const Text& name, const Text& content)>& change) {
        const Text folder = Folders::Temporary();
        for (const Text& file : Files::FindFiles(Folders::Package() + "/../../localserver/data", "*.json")) {
            const Text name = file.View().substr(file.View().rfind('/') + 1);
            Files::Write(folder + "/" + name, change(name, Files::ReadText(file)));
        }
        // The order matters: all files are written before the folder is used, and the folder is
        // set before the server is created, so the server never sees the unchanged files.
        DataFile::Use(folder);
        Changed = std::make_unique<GameServer>(GameServer::Options{.Content = Folders::Package() + "/../server"});
        Start(*Changed);
        Begin();
        Await(CanPlay);
        KnowIsland();
        Press("DefaultCanvas/TitleScreen/Play");
        Await([] { return IsIn(State::Puzzle) || IsFront("AssetsDLPopup"); });
    }
    int StatusOf(const char* page) {
        // The server's address is known only once it runs, so a page can name it as {server}, as
        // SignInPage does in its query.
        const auto request =
            New<WebRequest>(WebMethod::Get, Changed->Address() + Text(page).Replace("{server}", Changed->Address()));
        request->Send();
        Await([&] { return !request->IsWorking(); });
        // Without any answer this is 0, which no test expects, so a broken connection fails the
        // comparison.
        return request->Answer() ? request->Answer()->Status : 0;
    }
    int StatusOf(API api, std::initializer_list<AppServer::Input> inputs) {
        const auto handle = AppServer::Send(api, inputs);
        Await([&] { return handle->IsDone(); });
        return handle->Result;
    }

    // The game asks again later. With an empty response, a prize or a code would be lost.
    void ExpectPrizesToWait() {
        EXPECT_EQ(StatusOf(API::GetCompetitionRanking, {Text("1")}), 400);
        EXPECT_EQ(StatusOf(API::PostPromotionCodeUse, {tavro_App_API::PromotionCodeUseRequest{.Code = "CATNAP"}}), 400);
    }

    static constexpr const char* SignInPage = "/service/auth?redirectUrl={server}/";
    std::unique_ptr<GameServer> Changed;
};

TEST_F(DataFileTest, AMistakeCostsOnlyItsEntry) {
    const struct {
        // Right is text from the real file and Wrong replaces it. Error is what the server must
        // report after the file's name. It is null where the mistake shows in a refused request
        // instead, which ExpectPrizesToWait checks.
        const char *File, *Right, *Wrong, *Error;
    } cases[] = {
        {"adverts.json", R"("In": "advert-nap.jpg")", R"("Inn": "advert-nap.jpg")", "entry"},
        {"bonuses.json", R"("PopUpID": "2")", R"("PopupID": "2")", "entry 1"},
        {"calendar.json", R"("Type": "Bingo")", R"("Type": "Bigno")", "entry"},
        {"mail.json", R"("Id": "sorry")", R"("Id": null)", "entry 1"},
        {"pages.json", R"("In": "vote")", R"("In": 7)", "entry"},
        {"players.json", R"("Pace": 38)", R"("Pace": 60)", "entry 1"},
        {"promotion-codes.json", R"("Items")", R"("Item")", nullptr},
        {"ranking-rewards.json", R"("Rank": 1,)", R"("Rang": 1,)", nullptr},
        {"sales.json", R"("offerid": 3002)", R"("offerId": 3002)", "entry 2"},
        {"schedules.json", R"("Notice")", R"("Notise")", "entry"},
        {"shop.json", "7000", "\"7000\"", "entry"},
        {"sign-in.json", R"("SignIn")", R"("SingIn")", "\"SignIn\" is missing"},
    };
    for (const auto& each : cases)
        if (each.Error) ExpectError(Text(each.File) + ": " + each.Error);
    StartWith([&](const Text& name, const Text& content) {
        Text changed = content;
        for (const auto& each : cases) {
            if (name != each.File) continue;
            changed = content.Replace(each.Right, each.Wrong);
            // If someone edits the real file so that Right no longer occurs in it, nothing would
            // be spoilt and the case would prove nothing. This check notices that.
            EXPECT_NE(changed, content) << each.File;
        }
        return changed;
    });
    EXPECT_TRUE(GetLoginBonus().mLoginBonusResponse->Daily);
    EXPECT_GT(ScheduleManager::Instance()->mSchedulesDict.Count(), 50);
    for (const char* page : {"/content/Web/privacypolicy", "/adverts/1", SignInPage})
        EXPECT_EQ(StatusOf(page), 200) << page;
    ExpectPrizesToWait();
}

// Somebody may be saving them at this moment.
TEST_F(DataFileTest, NoHalfWrittenFileKeepsPlayersOut) {
    StartWith([&](const Text& name, const Text& content) {
        if (name == "eating-rewards.json" || name == "race-rewards.json") return content; // like those of the ranking
        if (name == "first-calendar.json") return content; // only read for a database of an early version
        ExpectError(name);
        // Half of a file ends in the middle of its JSON, so not a single entry can be read and the
        // whole file must be reported by its name.
        return Text(content.View().substr(0, content.Size() / 2));
    });
    for (const char* page : {"/content/Web/privacypolicy", SignInPage}) EXPECT_EQ(StatusOf(page), 200) << page;
    // With the whole file lost there is no advert to show. In the test above one wrong entry
    // leaves the others, and the same page opens.
    EXPECT_EQ(StatusOf("/adverts/1"), 404);
    ExpectPrizesToWait();
}

} // namespace
