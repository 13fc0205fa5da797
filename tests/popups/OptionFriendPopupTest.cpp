/*
 * Plays through the friend dialog against a local server, from requests that turn neighbours into
 * friends to the lists, presents and visits that follow. The fixture logs in as one player and
 * stores the returned code in the save, so that game and server mean the same person. A test
 * prepares the server, opens the dialog on a tab and then presses buttons through helpers that
 * wait until the dialog is idle or asks a question. The running dialog stays in one shared task,
 * which tells whether it is still open and, once it has ended, which friend was chosen.
 */
#include "popups/player/OptionFriendPopup.h"

#include "../server/ServerTest.h"
#include "../ui/PopupTest.h"
#include "core/DateTimeUtil.h"
#include "core/define/Common.h"
#include "core/hooks/TextHooks.h"
#include "engine/objects/Scene.h"
#include "engine/text/Format.h"
#include "engine/ui/Label.h"
#include "engine/ui/Selectable.h"
#include "popups/player/FriendListUnitController.h"
#include "save/island/Island.h"
#include "save/items/Item.h"
#include "save/player/Player.h"
#include "server/Api.h"
#include "server/ApiRequest.h"
#include "server/records/FriendRecords.h"
#include "server/records/ProfileRecords.h"
#include "social/FriendManager.h"

namespace {

using namespace tavro_App_API;
using AppServer::API;
using Tab = OptionFriendPopup::TAB_TYPE;

constexpr const char *Mira = "M7RAK4LKE2QX", *Benji = "B3NJ8XPW5TDA", *Greta = "G8RTA2WJS6NV", *Elise = "E6LSE3FMY8ZP";

// The friend list of a player on the local server, whose neighbours become friends.
struct OptionFriendPopupTest : WithPopups<ServerTest> {
    // Holds an empty task until Enter() puts the running dialog here.
    StartedTask<Text> Window{Task<Text>()};

    OptionFriendPopupTest() {
        // Stretches the popup manager over its whole parent: with the anchors in opposite corners,
        // a size delta of zero means exactly the parent's size.
        RectTransform& place = *Manager->GetTransform()->AsRect();
        place.SetAnchorMin({0, 0});
        place.SetAnchorMax({1, 1});
        place.SetSizeDelta({0, 0});
        TextHooks::GetWording = [](const Text& key) { return LocalizeManager::GetWording(key); };
        Save().mPlayer->FriendCode = LogIn("ann");
        // Starts without acorns, so that a test can compare the total instead of a difference.
        Save().mItem->SetAcorn(0);
    }
    static Data::UserData& Save() { return *Data::UserData::Instance(); }

    void Befriend(std::initializer_list<const char*> neighbours) {
        for (const char* id : neighbours) ServerTest::Ask(API::PostFriendRequestsFromMeSend, {Text(id)}, 201);
        Server.SetClockAhead(100); // the neighbours accept after a minute
    }
    void Enter(Tab tab = Tab::FrienList) {
        Window = WithPopups::Ask(OptionFriendPopup::Show(tab));
        Settle();
    }
    // Waits until the dialog accepts the next tap or asks a question.
    void Settle() {
        // The tap needs some frames to take effect. Without them, the dialog could still look idle
        // from before the tap, and the wait would end at once.
        Frames(15);
        Await([&] { return IsAsking() || !FindObject<OptionFriendPopup>("OptionFriendPopup")->IsBusy(); });
        Frames(15);
    }
    // With two active popups, the upper one is the question. It counts once it is playable, as a
    // press would come too early before that.
    bool IsAsking() const { return Manager->GetActivePopupCount() == 2 && Manager->CurrentPopup()->IsPlayable(); }
    void Tap(const char* button) {
        Press((Text("OptionFriendPopup/Frame/") + button).View());
        Settle();
    }
    // Presses a button of the question.
    void Answer(const char* button) {
        Await([&] { return IsAsking(); });
        Frames(15);
        Press((Text("CommonPopupMini/Panel/Buttons/") + button).View());
        // Doesn't insist on seeing exactly one popup, because some answers end the friend dialog
        // as well: after OK to a visit, the count can fall from two to zero. A busy manager is
        // therefore enough to go on.
        Await([&] { return Manager->GetActivePopupCount() == 1 || Manager->IsBusy(); });
        Frames(30);
    }
    void Choose(int32_t row) {
        PressIn(row, "ButtonSelect");
        Settle();
    }
    // Buttons are pressed by their path, which can't tell the rows apart. So the row gets a name
    // of its own for the press and is then called "Cell" again; otherwise the next call would find
    // two rows named "Chosen".
    void PressIn(int32_t row, const char* button) {
        FindObject<FriendListVerticalViewController>("Players")->FindCell(row)->SetName("Chosen");
        Press((Text("Chosen/") + button).View());
        FindObject("Chosen")->SetName("Cell");
    }
    // The dialog must be alone and playable before Close is pressed, so this also waits for an
    // answered question to disappear.
    void Leave() {
        Await([&] { return Manager->GetActivePopupCount() == 1 && Manager->CurrentPopup()->IsPlayable(); });
        Press("OptionFriendPopup/Frame/Close");
        Await([&] { return Manager->GetActivePopupCount() == 0; });
    }
    // Returns the names in the order of the list's cells, so comparing them checks the sorting
    // too.
    static List<Text> Names() {
        List<Text> names;
        for (const Ref<SceneObject>& row : FindObject<FriendListVerticalViewController>("Players")->Cells())
            names.Add(row->GetTransform()->Find("ButtonSelect/TextName")->GetComponent<Label>()->GetText());
        return names;
    }
};

// Friends are sorted by their progress. The selected one can be visited.
TEST_F(OptionFriendPopupTest, ListsFriendsAndLeadsToTheirIslands) {
    Befriend({Benji, Elise, Mira});
    Enter();
    // The friends were asked in the opposite order, so a list that merely kept the order of the
    // requests would fail here.
    EXPECT_EQ(Names(), List<Text>({"Mira", "Elise", "Benji"}));
    EXPECT_EQ(FindObject<Label>("Count/TextFriendNum")->GetText(), "3/30");
    // There is nobody to visit until a row is chosen.
    EXPECT_FALSE(FindObject("ButtonVisit")->IsActive());
    Choose(0);
    EXPECT_EQ(FindObject<Label>("PlayerName")->GetText(), "Mira");

    // Cancel must leave the dialog running with its selection, since the second tap on the same
    // button follows without choosing a row again.
    Tap("Player/ButtonVisit");
    Answer("Cancel");
    EXPECT_TRUE(Window.IsRunning());
    Tap("Player/ButtonVisit");
    Answer("OK");
    Await([&] { return !Window.IsRunning(); });
    EXPECT_EQ(*Window.Result(), Mira);
    // The island's data must already be there when the dialog returns the ID.
    EXPECT_TRUE(FriendManager::Instance()->GetFriendVisitIslandData(Mira));
}

TEST_F(OptionFriendPopupTest, VisitsNobodyWhoseGameDoesNotSuit) {
    Befriend({Mira});
    // The first version is too old for a visit and leads to a plain message. The second is one
    // above this game's own and leads to the dialog about an update.
    for (const int32_t version : {1999, Define::Common::Ver + 1}) {
        SCOPED_TRACE(version);
        // Doubled braces stand for single ones in the format, while {0} and {1} take the ID and
        // the version.
        Server.Add(
            {.Path = "/friends",
             .Body = Format(R"({{"Users":[{{"FriendID":"{0}","Name":"Mira","AppVersion":{1}}}]}})", Mira, version)});
        Enter();
        Choose(0);
        Tap("Player/ButtonVisit");
        EXPECT_EQ(Manager->CurrentPopup()->Id(), version < 2000 ? "CommonPopupMini" : "AppUpdatePopup");
        // The version in the friend list is enough to decide, so the island must not even be
        // requested.
        EXPECT_EQ(Heard("/users/island"), 0);
        if (version > 2000) {
            EXPECT_TRUE(FindObject("AppUpdatePopup/Close")->IsActive()) << "the player can do without it";
            // The update dialog is still open here, and this is the last version, so there is
            // nothing to close for another round.
            break;
        }
        Answer("OK");
        Leave();
    }
}

// Each friend sends something back. The next presents can be sent on the following day.
TEST_F(OptionFriendPopupTest, SendsPresentsToAllFriends) {
    Befriend({Mira, Benji, Greta});
    Enter();
    const auto canSend = [] { return FindObject<Selectable>("BatchSendPresentBtn")->Interactable(); };
    EXPECT_TRUE(canSend());
    // After a refused request, the player gets no acorns and the button must stay usable for
    // another try.
    Server.Add({.Path = "/friends/good/send/all", .Status = 500});
    Tap("BatchSendPresentParent/BatchSendPresentBtn");
    EXPECT_EQ(Save().mItem->Acorn(), 0);
    EXPECT_TRUE(canSend());
    // Takes back the scripted failure, so that the same tap now succeeds.
    Server.EndFaults();
    Tap("BatchSendPresentParent/BatchSendPresentBtn");
    // The fixture began with zero acorns, so 60 is the whole return from the three friends.
    EXPECT_EQ(Save().mItem->Acorn(), 60);
    EXPECT_FALSE(canSend());
    // Asks the server as well, because a disabled button alone wouldn't prove that the present was
    // recorded.
    EXPECT_TRUE(ServerTest::Ask<GetUserDetailResponse>(API::GetUsersDetail, {Text(Mira)})->IsSendPresent);
}

// A player who was asked can't be asked again, and isn't suggested any more.
TEST_F(OptionFriendPopupTest, AsksSomebodyWhomTheServerSuggests) {
    Enter(Tab::RecommendationList);
    // Takes the second row, so that the first can show that other players remain askable. The name
    // must be read before the press, as the later lists are compared with it.
    const Text asked = Names()[1];
    const auto canAsk = [](int32_t row) {
        return FindObject<FriendListVerticalViewController>("Players")
                   ->FindCell(row)
                   ->GetComponent<FriendListUnitController>()
                   ->Shown()
                   ->ApplyStatus == 0;
    };
    PressIn(1, "ButtonGreen");
    Settle();
    EXPECT_EQ(Manager->GetActivePopupCount(), 1) << "the button says it";
    EXPECT_FALSE(canAsk(1));
    EXPECT_TRUE(canAsk(0));
    Tap("Tabs/Sent");
    EXPECT_EQ(Names(), List<Text>({asked}));
    Tap("Tabs/Suggestions");
    EXPECT_FALSE(Names().Contains(asked));
}

TEST_F(OptionFriendPopupTest, SuggestsOthersWhenTheirTimeComes) {
    constexpr const char* Candidates = "/raid/friends/candidates";
    Enter(Tab::RecommendationList);
    EXPECT_TRUE(FindObject<Label>("TextBottomMessage")->GetText().StartsWith("New faces in"));
    // Opening the tab may already have asked for candidates, so the test counts from here.
    const int asked = Heard(Candidates);
    Save().mPlayer->NextRecommendedFriendConnectTime = DateTimeUtil::NowSeconds();
    Await([&] { return Heard(Candidates) > asked; });
    Settle();
    // Settle() has left time for further requests. Exactly one more shows that the answer sets a
    // new time and that the dialog doesn't keep asking.
    EXPECT_EQ(Heard(Candidates), asked + 1);
}

TEST_F(OptionFriendPopupTest, KeepsItsSuggestionsWhenTheServerRefusesNewOnes) {
    Enter(Tab::RecommendationList);
    const List<Text> names = Names();
    ASSERT_FALSE(names.IsEmpty());
    // Leaves the tab while its time runs out, so that the return to it is what asks for new
    // suggestions and meets the refusal.
    Tap("Tabs/Friends");
    Save().mPlayer->NextRecommendedFriendConnectTime = DateTimeUtil::NowSeconds();
    Server.Add({.Path = "/raid/friends/candidates", .Status = 400, .Body = "{}"});
    Tap("Tabs/Suggestions");
    EXPECT_EQ(Names(), names);
}

TEST_F(OptionFriendPopupTest, PromisesNobodyWhereThereWasNobody) {
    Server.Add({.Path = "/raid/friends/candidates", .Body = R"({"CandidateList":[]})"});
    Enter(Tab::RecommendationList);
    EXPECT_TRUE(FindObject("TextEmptyList")->IsActive());
    // The line that otherwise announces new faces must stay empty when the server had none to
    // offer.
    EXPECT_EQ(FindObject<Label>("TextBottomMessage")->GetText(), "");
}

// The other player withdraws the request while this one is looking at it.
TEST_F(OptionFriendPopupTest, ForgetsRequestsThatAreGone) {
    const Text ann = Save().mPlayer->FriendCode;
    // Sends one request as bob and then logs ann in again, since the dialog must go on as ann. The
    // code in the save is left alone, because what LogIn() returns is ignored here.
    const auto asBob = [&](API api, int status) {
        LogIn("bob");
        ServerTest::Ask(api, {ann}, status);
        LogIn("ann");
    };
    asBob(API::PostFriendRequestsFromMeSend, 201);
    Enter(Tab::Reception);
    ASSERT_EQ(Names().Count(), 1);
    asBob(API::PutFriendRequestsFromMeCancel, 200);
    // The list still shows the request that bob has cancelled. Pressing its button brings up a
    // message, and after OK both the row and the notice on the tab must be gone.
    PressIn(0, "ButtonGreen");
    Answer("OK");
    Settle();
    EXPECT_TRUE(Names().IsEmpty());
    EXPECT_FALSE(FindObject("ReceptionNotice")->IsActive());
}

} // namespace
