#include "HomeTest.h"
#include "engine/files/Folders.h"
#include "popups/player/FriendListUnitController.h"
#include "popups/player/OptionFriendPopup.h"
#include "save/items/Present.h"
#include "social/FriendManager.h"
#include "social/PresentBox.h"

#include <set>

namespace {

using S = HomeGame::STATE;

// Two players on one server, each with a device of his own. Whoever plays next ends the other game as a kill does.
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
    // Then so many dialogs are answered with OK.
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

    PlayAs("bob"); // ended on that island, he wakes up at home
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

} // namespace
