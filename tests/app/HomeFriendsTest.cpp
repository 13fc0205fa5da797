/*
 * Drives the friend list through its buttons against the local server: suggestions, requests,
 * visits, searches and deletion, and the dialogs that offer it. Open and Do return when the dialog
 * is idle, so that Rows can count and the next button can be pressed; after Agree, the caller has
 * to wait for whatever comes next. Time passes by setting the server's clock ahead, which makes
 * the made-up players agree or send requests.
 */
#include "HomeTest.h"
#include "design/DesignTables.h"
#include "design/island/IslandData.h"
#include "home/player/VisitHeader.h"
#include "popups/player/FriendListUnitController.h"
#include "popups/player/OptionFriendPopup.h"
#include "server/ApiRequest.h"
#include "social/FriendManager.h"
#include "social/TableFriendListViewData.h"
#include "ui/buttons/TavroButton.h"

namespace {

using S = HomeGame::STATE;

// Tests the friend list with the made-up players of the local server.
struct HomeFriendsTest : HomeTest {
    void Open() {
        HomeGame::Instance()->ChangeState(S::Option_Friend);
        AwaitDialog();
    }
    // The dialog is looked up only once it is in front, because it has to exist before it can be
    // asked whether it is busy.
    void AwaitDialog() {
        Await([] {
            return IsFront("OptionFriendPopup") && !FindObject<OptionFriendPopup>("OptionFriendPopup")->IsBusy();
        });
        Frames(30);
    }
    void Do(const char* button) {
        Press((std::string("OptionFriendPopup/") + button).c_str());
        // Lets the press take effect first. Otherwise the wait could end at once, on the idle
        // dialog from before the press.
        Frames();
        AwaitDialog();
    }
    // Presses a button and confirms this many dialogs.
    void Agree(const char* button, int dialogs) {
        Press((std::string("OptionFriendPopup/") + button).c_str());
        for (int i = 0; i < dialogs; ++i) {
            Await([] { return IsFront("CommonPopupMini"); });
            Press("CommonPopupMini/Panel/Buttons/OK");
            // Successive dialogs have the same name, so the closing one must be gone before the
            // next is awaited.
            Frames(30);
        }
    }
    // Counts the players that the current tab shows. The search tab hides the list and has a
    // single result instead, whose active state becomes 0 or 1.
    static int Rows() {
        const auto list = FindObject<FriendListVerticalViewController>("OptionFriendPopup/Players");
        if (list->GetSceneObject()->IsActiveInHierarchy()) return list->GetItemListData().Count();
        return FindObject("OptionFriendPopup/BlockSearch/Result")->IsActive();
    }
};

TEST_F(HomeFriendsTest, AreFoundAskedVisitedAndLeft) {
    constexpr int64_t UntilTheyAgree = 120;
    ComeHome();
    Open();
    EXPECT_EQ(Rows(), 0);

    // A player who has been asked isn't suggested again.
    Do("Tabs/Suggestions");
    const int suggested = Rows();
    // With only one suggestion, the list would be empty after the request, and the later
    // comparison would show little.
    ASSERT_GT(suggested, 1);
    Do("Contents/Unit(Clone)/ButtonGreen");
    EXPECT_FALSE(FindObject<TavroButton>("OptionFriendPopup/Contents/Unit(Clone)/ButtonGreen")->Interactable());
    Do("Tabs/Sent");
    EXPECT_EQ(Rows(), 1);
    // The asked player stays in the open list with a disabled button, and is left out only when
    // the dialog is opened again.
    GoBackHome();
    Open();
    Do("Tabs/Suggestions");
    EXPECT_EQ(Rows(), suggested - 1);

    // Two minutes later the asked player has agreed, so the one row moves from the sent requests
    // to the friends.
    Server.SetClockAhead(UntilTheyAgree);
    Do("Tabs/Sent");
    EXPECT_EQ(Rows(), 0);
    Do("Tabs/Friends");
    ASSERT_EQ(Rows(), 1) << "who has agreed meanwhile";
    Do("BatchSendPresentBtn");
    EXPECT_FALSE(FindObject<TavroButton>("OptionFriendPopup/BatchSendPresentBtn")->Interactable());

    Do("Contents/Unit(Clone)/ButtonSelect");
    Server.Add({.Path = "/users/mewkin", .Drop = true}); // only the island is needed for a visit
    Agree("ButtonVisit", 1);
    Await([] { return HomeGame::Instance()->State() == S::FriendWait; });
    PressBack();
    Await(IsAtHome);

    const Ref<VisitHeader> header =
        HomeGame::Instance()->GetSceneObject()->GetComponent<VisitHeader>(Search::Below, true);
    // This ID belongs to no friend, so there is no picture to show. The header has just shown a
    // real host, whose picture must not remain.
    FriendManager::Instance()->FriendIdVisiting = "stranger";
    header->Show();
    Frames(20);
    EXPECT_TRUE(FindObject("Visit/Host/Button/Disc/Picture/Loading")->IsActive()) << "in place of the last host's cat";
    header->Hide();
    FriendManager::Instance()->FriendIdVisiting = "";

    Open();
    Do("Contents/Unit(Clone)/ButtonSelect");
    Agree("ButtonDelete", 2);
    AwaitDialog();
    EXPECT_EQ(Rows(), 0);
    // The manager's own data must have lost the friend too, not just the visible list.
    EXPECT_EQ(FriendManager::Instance()->GetFriendInfoDataDic_FriendCount(), 0);
    GoBackHome();
}

// A request can also be accepted in the other player's profile.
TEST_F(HomeFriendsTest, AreNoLongerAnnouncedOnceTheyAreAccepted) {
    ComeHome();
    Server.SetClockAhead(86400); // a neighbour sends a request on the second day
    Open();
    EXPECT_EQ(Rows(), 0);
    Do("Tabs/Received");
    ASSERT_EQ(Rows(), 1);
    EXPECT_TRUE(FindObject("OptionFriendPopup/ReceptionNotice")->IsActive());

    Press("Contents/Unit(Clone)/ButtonSelect/Portrait");
    Await([] { return IsFront("PlayerInfoPopup"); });
    Frames(30);
    Press("PlayerInfoPopup/Frame/Panel/Buttons/FriendRequest");
    Await([] { return IsFront("CommonPopupMini"); });
    Frames(30);
    Press("CommonPopupMini/Panel/Buttons/OK");
    Await([] { return IsFront("PlayerInfoPopup"); });
    Frames(30);
    PressBack();
    // The list isn't opened again here: it has to drop the accepted request and its notice by
    // itself when the profile closes.
    AwaitDialog();
    EXPECT_EQ(Rows(), 0);
    EXPECT_FALSE(FindObject("OptionFriendPopup/ReceptionNotice")->IsActive());
    Do("Tabs/Friends");
    EXPECT_EQ(Rows(), 1);
    GoBackHome();
}

// The friend list is offered to experienced players when they start the game, but not twice in a short time.
TEST_F(HomeFriendsTest, AreOfferedWhenThePlayerComesHome) {
    ComeHome();
    // The step that ends the loop is included, because its progress is set before the name is
    // compared.
    for (const auto& step : GetTables().IslandMasterData->progressList) {
        Save().mIsland->SetProgress(0, step->id, false);
        if (step->objectname == "S0002_06") break;
    }
    Save().mPlayer->StartTime -= 8 * 86400;
    Save().SaveAll(true);
    // Returns as soon as the home has left its first state, not when it is idle, so that the
    // dialogs shown at the start can still be met. The game restarts here, so changes to the save
    // have to be written before.
    const auto comeHome = [&] {
        Restart();
        Begin();
        Await(CanPlay);
        Press("DefaultCanvas/TitleScreen/Play");
        Await([] { return HomeGame::IsExist() && HomeGame::Instance()->State() != S::Init; });
    };
    // Closes all dialogs until the home is reached. Returns whether this one was among them.
    const auto meets = [&](const char* dialog) {
        bool isMet = false;
        Await([&] {
            isMet = isMet || IsFront(dialog);
            // Goes back only when the current dialog is really in front. The wanted dialog is left
            // open, so that the caller can press its buttons.
            if (!isMet && PopupManager::Instance()->CurrentPopup() &&
                IsFront(PopupManager::Instance()->CurrentPopup()->Id().Str().c_str()))
                PressBack();
            return isMet || IsAtHome();
        });
        Frames(30);
        return isMet;
    };
    comeHome();
    GoBackHome(); // the dialogs about the island have been shown now
    Save().mPlayer->InterruptIntervalTime = 0;
    Save().SaveAll(true);
    comeHome();
    ASSERT_TRUE(meets("FriendCodePopup"));
    Press("FriendCodePopup/Panel/Buttons/Invite");
    AwaitDialog();
    EXPECT_TRUE(FindObject("OptionFriendPopup/BlockInviteFriends")->IsActiveInHierarchy());
    PressBack();
    EXPECT_FALSE(meets("RecommendDataSavePopup")); // only one of these dialogs at a time
    Server.Add({.Path = "/migrate/linked-id", .Delay = 1});
    comeHome();
    GoBackHome();
    Save().mPlayer->MigratePassCode = "written down"; // the player has a code before the server responds
    Await([&] { return tavro_App_API::ApiRequest::ConnectionCount() == 0; });
    Frames(60);
    // Without this request, the missing dialog below would prove nothing. The wait for open
    // connections and the extra frames give a late dialog the time to appear.
    EXPECT_GT(Heard("/migrate/linked-id"), 0);
    EXPECT_FALSE(IsFront("RecommendDataSavePopup"));
    Save().mPlayer->MigratePassCode = "";
    Save().SaveAll(true);
    Server.Add({.Path = "/migrate/linked-id", .Delay = 2});
    comeHome();
    GoBackHome(); // the player can play while the server checks
    Answer("RecommendDataSavePopup", "Panel/Buttons/OK");
    Await([] { return IsFront("DataTransferPopup"); });
    PressBack();
    EXPECT_FALSE(meets("FriendAddMorePopup"));
    Server.Add({.Path = "/raid/friends/candidates", .Delay = 2});
    comeHome();
    GoBackHome();
    Answer("FriendAddMorePopup", "Panel/Buttons/Ok");
    Await([] { return IsFront("CommonPopupMini"); });
    PressBack();
    GoBackHome();
    Open();
    Do("Tabs/Sent");
    // A single press has asked several players at once, none of them picked by hand.
    EXPECT_GT(Rows(), 5);

    // The offer was made at the last start, so it must not come again at this one.
    comeHome();
    EXPECT_FALSE(meets("FriendAddMorePopup"));
}

// Searches for the ID that the player types. An unknown ID finds nothing.
TEST_F(HomeFriendsTest, AreSearchedById) {
    ComeHome();
    Open();
    Do("Tabs/Suggestions");
    Text known;
    // Rows without a player are skipped. Of the others, the last one found provides the ID.
    for (const auto& row : Scenes::FindAll<FriendListUnitController>())
        if (row->Shown()) known = row->Shown()->FriendId;
    ASSERT_FALSE(known.IsEmpty());
    Do("Tabs/Search");
    const auto search = [&](const Text& wanted) {
        FindObject<TextField>("OptionFriendPopup/BlockSearch/InputField")->SetText(wanted);
        Do("SearchButton");
        return Rows();
    };
    EXPECT_EQ(search("ABCDEFGHIJKL"), 0);
    EXPECT_EQ(search(known), 1);
    Agree("BlockSearch/Result/ButtonGreen", 1);
    AwaitDialog();
    Do("Tabs/Sent");
    EXPECT_EQ(Rows(), 1);
    // Asking took one confirmation, but taking the request back takes two.
    Agree("Contents/Unit(Clone)/ButtonCancel", 2);
    AwaitDialog();
    EXPECT_EQ(Rows(), 0);
    GoBackHome();
}

// A failing server must not block the player.
TEST_F(HomeFriendsTest, ComeOnceTheServerIsBack) {
    constexpr const char* Buttons = "NetworkErrorPopup/Panel/Buttons/";
    ComeHome();
    for (const Fault& fault :
         {Fault{.Status = 500, .Body = R"({"Code":1})"}, Fault{.Body = R"({"Users":[{"Fri)"}, Fault{.Drop = true}}) {
        SCOPED_TRACE(fault.Body.Str());
        // The cases are constant, so the path and the count go into a copy. A count of three lets
        // a retry fail as well.
        Fault often = fault;
        often.Path = "/friends";
        often.Count = 3;
        Server.Add(often);
        HomeGame::Instance()->ChangeState(S::Option_Friend);
        Await([&] {
            // The error dialog may show either button. It is looked for again before each press,
            // because the press before may have closed it.
            for (const char* button : {"Retry", "Ok"}) {
                const std::string path = std::string(Buttons) + button;
                if (!IsFront("NetworkErrorPopup") || !FindObject(path.c_str())->IsActive()) continue;
                Press(path.c_str());
                Frames(30);
            }
            return IsFront("OptionFriendPopup") && !FindObject<OptionFriendPopup>("OptionFriendPopup")->IsBusy();
        });
        Server.EndFaults();
        GoBackHome();
    }
    Open();
    Do("Tabs/Suggestions");
    EXPECT_GT(Rows(), 0);
}

} // namespace
