#include "HomeTest.h"
#include "PlayerProcess.h"
#include "engine/files/Folders.h"
#include "popups/player/FriendListUnitController.h"
#include "popups/player/OptionFriendPopup.h"
#include "save/items/Present.h"
#include "social/FriendManager.h"
#include "social/PresentBox.h"

#include <set>

namespace {

using S = HomeGame::STATE;

// Two players on one server, each with a device of their own. Switching to the other player kills the running game.
struct TwoHomesTest : HomeTest {
    const Text Homes = Folders::Data() + "/../homes";
    std::set<std::string> Known;

    void PlayAs(const char* who) {
        Restart();
        Folders::Use((Homes + "/" + who).View());
        const bool isNew = Known.insert(who).second;
        if (isNew) return ComeHome();
        Begin();
        Await(CanPlay);
        Press("DefaultCanvas/TitleScreen/Play");
        Await([] { return HomeGame::IsExist() && HomeGame::Instance()->State() != S::Init; });
        GoBackHome();
        Frames(30);
    }
    static Text OwnId() { return Save().mPlayer->FriendCode; }

    void Open(const char* tab = "Friends") {
        HomeGame::Instance()->ChangeState(S::Option_Friend);
        Settle();
        if (Text(tab) != "Friends") Do((Text("Tabs/") + tab).Str().c_str());
    }
    void Settle() {
        Await([] {
            return IsFront("OptionFriendPopup") && !FindObject<OptionFriendPopup>("OptionFriendPopup")->IsBusy();
        });
        Frames(30);
    }
    // Presses a button and confirms this many dialogs.
    void Do(const char* button, int dialogs = 0) {
        Press((Text("OptionFriendPopup/") + button).View());
        for (int i = 0; i < dialogs; ++i) {
            Await([] { return IsFront("CommonPopupMini"); });
            Press("CommonPopupMini/Panel/Buttons/OK");
            Frames(30);
        }
    }
    static List<Text> Listed() {
        List<Text> ids = List<Text>::Empty();
        for (const auto& row :
             FindObject<FriendListVerticalViewController>("OptionFriendPopup/Players")->GetItemListData())
            ids.Add(row->FriendId);
        return ids;
    }
    static int PresentsFrom(const Text& id) {
        int count = 0;
        for (const auto& present : Save().mPresent->PresentDataList) count += present->SenderFriendID == id;
        return count;
    }
};

TEST_F(TwoHomesTest, FindEachOtherGiveVisitAndPart) {
    PlayAs("ann");
    const Text ann = OwnId();

    PlayAs("bob");
    const Text bob = OwnId();
    ASSERT_NE(ann, bob);
    Open("Search");
    FindObject<TextField>("OptionFriendPopup/BlockSearch/InputField")->SetText(ann);
    Do("SearchButton");
    Settle();
    Do("BlockSearch/Result/ButtonGreen", 1);
    Settle();

    PlayAs("ann");
    EXPECT_TRUE(FriendManager::Instance()->IsNoticeFriendReception);
    Open("Received");
    Settle();
    EXPECT_EQ(Listed(), List<Text>({bob}));
    Do("Contents/Unit(Clone)/ButtonGreen", 1);
    Settle();
    EXPECT_EQ(Listed(), List<Text>({bob}));
    Do("BatchSendPresentBtn");
    Settle();

    PlayAs("bob");
    const auto fetched = StartProcessTask(PresentBox::Fetch());
    Await([&] { return !fetched.IsRunning(); });
    EXPECT_EQ(PresentsFrom(ann), 1);
    Open();
    EXPECT_EQ(Listed(), List<Text>({ann}));
    Do("Contents/Unit(Clone)/ButtonSelect");
    Do("ButtonVisit", 1);
    Await([] { return HomeGame::Instance()->State() == S::FriendWait; });
    EXPECT_EQ(FriendManager::Instance()->FriendIdVisiting, ann);

    PlayAs("bob"); // the game was killed during the visit, and starts at home
    EXPECT_FALSE(FriendManager::Instance()->IsFriendMode);
    EXPECT_EQ(OwnId(), bob);
    EXPECT_EQ(PresentsFrom(ann), 1);
    Open();
    Do("Contents/Unit(Clone)/ButtonSelect");
    Do("ButtonDelete", 2);
    Settle();
    EXPECT_TRUE(Listed().IsEmpty());

    PlayAs("ann");
    EXPECT_EQ(FriendManager::Instance()->GetFriendInfoDataDic_FriendCount(), 0);
}

// Each player has a separate process, which is killed during each action and restarted. Then the action is repeated, as
// players would do.
struct TwoProcessesTest : GameTest {
    const Text Folder = Folders::Data();
    std::unique_ptr<GameServer> Server;
    int Port = 0, Kills = 0;

    TwoProcessesTest() { Serve(); }
    void Serve() {
        Server = std::make_unique<GameServer>(GameServer::Options{
            .Data = Folder + "/players.db", .Content = Folders::Package() + "/../server", .Port = Port});
        Server->Start();
        Port = Server->Port();
    }
    static void Sleep(int milliseconds) { std::this_thread::sleep_for(std::chrono::milliseconds(milliseconds)); }

    void Start(PlayerProcess& player) {
        player.Begin();
        player.Do("home");
    }
    // Sends a command, kills the game at a varying moment, and sends the command again after a restart.
    Text Do(PlayerProcess& player, const char* word, const Text& of = "") {
        constexpr int Moments[] = {3, 12, 6, 25, 1, 50, 9};
        player.Tell(word, of);
        Sleep(Moments[Kills++ % std::size(Moments)]);
        player.Kill();
        Start(player);
        return player.Do(word, of);
    }
};

TEST_F(TwoProcessesTest, GiveAndVisitWhileEitherIsKilled) {
    constexpr int Day = 86400, Jewels = 50;
    PlayerProcess ann(Folder + "/ann", Server->Address()), bob(Folder + "/bob", Server->Address());
    ann.Tell("home");
    const Text bobsId = bob.Do("home"), annsId = ann.Hear();
    ASSERT_EQ(annsId.Length16(), 12);
    ASSERT_NE(annsId, bobsId);

    Do(bob, "ask", annsId);
    Do(ann, "accept", bobsId);
    EXPECT_EQ(ann.Do("friends"), bobsId);
    EXPECT_EQ(bob.Do("friends"), annsId);

    // Presents: one for a friend, and on the next day one for all friends.
    Do(ann, "give", bobsId);
    EXPECT_EQ(ann.Do("give-all"), "not today");
    EXPECT_EQ(Do(bob, "fetch", annsId), "1");
    Server->SetClockAhead(Day);
    Start(ann);
    Server->Add({.Path = "/good/send/all", .Lose = true});
    EXPECT_EQ(ann.Do("give-all"), "sent");
    EXPECT_EQ(bob.Do("fetch", annsId), "2");

    // The contents of presents are received once only.
    const int before = std::atoi(ann.Do("open").Str().c_str());
    Server->Add({.Path = "/promotion/code", .Lose = true});
    ann.Do("redeem", "CATNAP");
    EXPECT_EQ(std::atoi(Do(ann, "open").Str().c_str()), before + Jewels);

    // Friends see the island as it was last sent.
    const int steps = std::atoi(ann.Do("visit", bobsId).Str().c_str());
    EXPECT_EQ(ann.Do("return"), "back");
    Do(bob, "build", "2");
    EXPECT_EQ(std::atoi(Do(ann, "visit", bobsId).Str().c_str()), steps + 1);
    Start(ann); // killed during the visit, starts at home

    // The server can't be reached for a while.
    Server.reset();
    bob.Tell("give", annsId);
    Sleep(300);
    Serve();
    EXPECT_EQ(bob.Hear(), "sent");
    EXPECT_EQ(ann.Do("fetch", bobsId), "1");

    bob.Do("part", annsId);
    EXPECT_EQ(bob.Do("friends"), "");
    EXPECT_EQ(ann.Do("friends"), "");
    ann.End();
    bob.End();
}

} // namespace
