/*
 * Tests the box in which presents wait until the player opens them, with scripted web answers and
 * a fixed server time. Most tests put presents straight into the save, open the dialog, press the
 * button that takes all of them and compare rows, items and what is left. Some restart the game
 * afterwards to see what was really saved. Others go through the fetch, where a present must be
 * neither lost nor taken twice.
 */
#include "popups/items/OptionPresentBoxPopup.h"

#include "../ui/PopupTest.h"
#include "core/DateTimeUtil.h"
#include "design/items/ItemConversion.h"
#include "engine/files/WriteCut.h"
#include "engine/platform/Device.h"
#include "engine/ui/Label.h"
#include "popups/items/UnitPresetnBoxListController.h"
#include "popups/player/OptionMenuPopup.h"
#include "save/items/Item.h"
#include "save/items/Present.h"
#include "session/ServiceState.h"
#include "social/PresentBox.h"
#include "social/UserDataManager.h"
#include "ui/buttons/TavroButton.h"

namespace {

using Type = Data::User::Present::ENUM_TYPE;

struct OptionPresentBoxPopupTest : PopupTest {
    const Shared<Data::UserData> Save = Data::UserData::Instance();
    Data::User::Present& Box = *Save->mPresent;

    OptionPresentBoxPopupTest() {
        Device::Get().FixedReachability = Network::Local;
        // Gives requests that a test doesn't care about a harmless empty answer. The list of
        // presents is empty until a test scripts another one.
        Web.On("/", {.Body = "{}"});
        Web.On("/presents", {.Body = R"({"Presents":[]})"});
        DateTimeUtil::SetServerTime(Now);
    }
    // Both are in seconds; a day has 24 * 3600 = 86,400 of them.
    static constexpr int64_t Now = 1'750'000'000, Day = 86'400;
    StartedTask<void> Open() {
        const auto open = Ask(OptionPresentBoxPopup::Show());
        Frames(30);
        return open;
    }
    static int Rows() {
        return FindObject<OptionPresentBoxVerticalViewController>("Panel/Scroll")->GetItemListData().Count();
    }
    // Between two dialogs there may be no popup in front, so the reference is checked before its
    // ID is read.
    static bool IsFront(const char* dialog) {
        const Ref<PopupBase> front = PopupManager::Instance()->CurrentPopup();
        return front && front->Id() == dialog && front->IsPlayable();
    }
};

TEST_F(OptionPresentBoxPopupTest, OpensAllButThoseThatArePersonal) {
    const int32_t jewels = Save->mItem->Jewel();
    Box.AddLocalPresent(Type::LOGIN_BONUS, "A", {{2, 1}});
    Box.AddLocalPresent(Type::PROMOTION_CODE, "B", {{2, 1}});
    Box.AddLocalPresent(Type::OPERATION, "C", {{2, 10}, {2, 20}});
    Box.AddLocalPresent(Type::FRIEND_PRESENT, "D", {{2, 5}});
    // This one expired a second ago, so it is neither listed nor granted: four of the five rows
    // remain, and its 1000 jewels must not show up in the sum.
    Box.AddLocalPresent(Type::OPERATION, "E", {{2, 1000}})->ExpirationAt = DateTimeUtil::NowSeconds() - 1.0;
    const auto open = Open();
    EXPECT_EQ(Rows(), 4) << "one came too late";
    Press("Buttons/GetAll");
    RunUntil([] { return IsFront("GetItemPopup"); });
    // Only C and D are opened: 10 + 20 + 5 = 35. The login bonus and the promotion code stay
    // behind, although they hold a jewel each.
    EXPECT_EQ(Save->mItem->Jewel(), jewels + 35);
    EXPECT_EQ(Box.Openable().Count(), 2);
    PressBack();
    RunUntil([] { return IsFront("OptionPresentBoxPopup"); });
    Frames(30);
    // Two presents are left, but none that this button would take, so it is disabled.
    EXPECT_FALSE(FindObject<TavroButton>("Buttons/GetAll")->Interactable());
    EXPECT_EQ(Rows(), 2);
    PressBack();
    RunUntil([&] { return !open.IsRunning(); });

    Restart();
    OpenCanvas();
    DateTimeUtil::SetServerTime(Now);
    // Goes through Instance() again, because Save and Box were taken before the restart.
    EXPECT_EQ(Data::UserData::Instance()->mPresent->Openable().Count(), 2);
}

// Neither a wrong clock of the device nor one of the server may delete presents.
TEST_F(OptionPresentBoxPopupTest, LosesNothingToAWrongClock) {
    Box.AddLocalPresent(Type::LOGIN_BONUS, "A", {{101, 1}});
    // Each round below begins with a restart, so the present has to be in the saved data.
    Save->SavePresentData();
    constexpr int64_t Unknown = 0;
    // The rounds share one saved present, and their order matters. At 400 days ahead it counts as
    // expired and is hidden. If that round deleted it, the next one with the right time would find
    // no row instead of one. The last round has no server time at all and runs offline.
    for (const auto& [clock, rows] : {std::pair(Now + 400 * Day, 0), {Now, 1}, {Unknown, 1}}) {
        Restart();
        OpenCanvas();
        DateTimeUtil::SetServerTime(clock);
        GetService().OfflineMode = clock == Unknown;
        const auto open = Open();
        EXPECT_EQ(Rows(), rows) << clock - Now;
        PressBack();
        RunUntil([&] { return !open.IsRunning(); });
    }
}

TEST_F(OptionPresentBoxPopupTest, SaysThatNewOnesNeedAConnection) {
    // An empty box and an unreachable list look alike, so the text has to tell them apart: one
    // says that there is nothing, the other that a connection is needed.
    const struct {
        ScriptedAnswer Answer;
        const char* Text;
    } cases[] = {{{.Body = "{}"}, "OPTIONMENU_PRESENT_EMPTY"}, {{.Status = 500}, "OPTIONMENU_PRESENT_OFFLINE"}};
    for (const auto& row : cases) {
        Web.On("/presents", row.Answer);
        const auto open = Open();
        // A failed request must not bring up an error dialog over the box.
        EXPECT_TRUE(IsFront("OptionPresentBoxPopup")) << "the player was asked to try again";
        EXPECT_EQ(FindObject<Label>("Panel/TextEmpty")->GetText(), LocalizeManager::GetWording(row.Text));
        PressBack();
        RunUntil([&] { return !open.IsRunning(); });
    }
}

// The home may already be fetching the presents.
TEST_F(OptionPresentBoxPopupTest, WaitsForTheLookThatIsUnderWay) {
    constexpr int Slow = 60;
    // The answer takes 60 frames, so the first fetch is still waiting when the dialog opens 5
    // frames after it began.
    Web.On("/presents",
           {.Body = R"({"Presents":[{"PresentID":"A","Message":"A","Type":1,"Items":[]}]})", .Frames = Slow});
    const auto looking = StartProcessTask(PresentBox::Fetch(true));
    Frames(5);
    const auto open = Ask(OptionPresentBoxPopup::Show());
    Frames(5 * Slow);
    // The row proves that the dialog showed the result of the running fetch instead of an empty
    // box.
    EXPECT_EQ(Rows(), 1);
}

TEST_F(OptionPresentBoxPopupTest, GivesSomethingElseForWhatThePlayerHas) {
    constexpr int32_t Hat = 110002;
    // The player already owns the hat, which is what makes the present turn into something else.
    Save->mItem->AddItem(Hat, 1, Now);
    const ItemHelper::Conversion other = ItemHelper::GetConversionItem(Hat, 1);
    // The checks below mean nothing without a conversion, so the test stops here if there is none.
    ASSERT_TRUE(other.IsConverted);
    const int32_t before = Save->mItem->GetItemNum(other.Item.Id);
    Box.AddLocalPresent(Type::OPERATION, "A", {{Hat, 1}});
    const auto open = Open();
    Press("Buttons/GetAll");
    RunUntil([] { return IsFront("GetItemPopup"); });
    EXPECT_EQ(Save->mItem->GetItemNum(other.Item.Id), before + other.Item.Num);
}

// On a full disk, the game can't confirm a present, so the server continues to offer it, even after the player has
// opened it.
TEST_F(OptionPresentBoxPopupTest, TakesEachPresentOnce) {
    Web.On("/presents", {.Body = R"({"Presents":[{"PresentID":"A","Message":"A","Type":1,)"
                                 R"("Items":[{"ItemID":2,"Num":5}]}]})"});
    const auto fetch = [&] {
        const auto fetching = Ask(PresentBox::Fetch());
        RunUntil([&] { return !fetching.IsRunning(); });
        return *fetching.Result();
    };
    // The error has to be announced before the failing write causes it.
    ExpectError("Interrupted system call");
    // Lets no byte be written while it exists. Resetting the pointer below makes writing work
    // again.
    auto full = std::make_unique<WriteCut>(0);
    EXPECT_FALSE(fetch());
    full = nullptr;
    // The fetch reported failure, yet the present has arrived and can be opened.
    ASSERT_EQ(Box.PresentDataList.Count(), 1);
    // Stands for the player opening the present. The second fetch is offered the same ID and must
    // not add it again.
    Box.RemovePresentDataList(Box.PresentDataList.First());
    EXPECT_TRUE(fetch());
    EXPECT_TRUE(Box.PresentDataList.IsEmpty());
}

TEST_F(OptionPresentBoxPopupTest, KeepsWhatNeedsANewerGame) {
    Box.AddLocalPresent(Type::OPERATION, "A", {{2, 1}});
    // 1 << 20 is 1,048,576, a version far above the game's own.
    Box.AddLocalPresent(Type::OPERATION, "B", {{2, 1}})->Version = 1 << 20;
    const auto open = Open();
    Press("Buttons/GetAll");
    RunUntil([] { return IsFront("AppUpdatePopup"); });
    // The other present would suit this game, but it stays as well: the question about the update
    // comes before anything is opened.
    EXPECT_EQ(Box.PresentDataList.Count(), 2);
}

// An absurd present must neither vanish nor keep the player from the others.
TEST_F(OptionPresentBoxPopupTest, KeepsWhatCannotBeGranted) {
    constexpr int32_t EndlessLives = 103, Absurd = 99'999'999;
    const int32_t jewels = Save->mItem->Jewel();
    // A present is granted as a whole or not at all. Its 50 jewels must not be paid out while the
    // lives are refused, so the player ends up with 7 more jewels and not 57.
    Box.AddLocalPresent(Type::OPERATION, "A", {{2, 50}, {EndlessLives, Absurd}});
    Box.AddLocalPresent(Type::OPERATION, "B", {{2, 7}});
    Save->SavePresentData();
    ExpectError("can't be granted");
    const auto open = Open();
    Press("Buttons/GetAll");
    // What could be granted is shown first, and the message about the refused present follows
    // after it is closed.
    for (const char* dialog : {"GetItemPopup", "CommonPopupMini"}) {
        RunUntil([&] { return IsFront(dialog); });
        PressBack();
    }
    RunUntil([] { return IsFront("OptionPresentBoxPopup"); });
    Frames(30);
    EXPECT_EQ(Rows(), 1);
    EXPECT_EQ(UserDataManager::Instance()->mGainInfiniteHeartRemain, 0) << "it must not fly to the header";
    PressBack();
    RunUntil([&] { return !open.IsRunning(); });

    Restart();
    OpenCanvas();
    // The refused present and the jewels of the other one must both have been saved.
    EXPECT_EQ(Data::UserData::Instance()->mPresent->PresentDataList.Count(), 1);
    EXPECT_EQ(Data::UserData::Instance()->mItem->Jewel(), jewels + 7);
}

TEST_F(OptionPresentBoxPopupTest, AsksForTheDownloadThatAPresentNeeds) {
    constexpr int32_t Downloaded = 181015;
    Box.AddLocalPresent(Type::OPERATION, "A", {{2, 1}, {Downloaded, 1}});
    const auto open = StartProcessTask(OptionPresentBoxPopup::Show());
    // The dialog ends by itself, without a press. It leaves a request that the option menu picks
    // up, and the present stays in the box untouched.
    RunUntil([&] { return !open.IsRunning(); });
    EXPECT_TRUE(OptionMenuPopup::DownloadPopupRequest);
    EXPECT_EQ(Box.PresentDataList.Count(), 1);
}

} // namespace
