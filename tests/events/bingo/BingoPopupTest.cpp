/*
 * Drives the bingo dialog by its buttons and checks what the player sees against the save. Tests
 * put tickets into the save, open the dialog and use the tickets, mostly waiting for a dialog to
 * come to the front before they go on. Besides the normal course they cover an error during
 * serving, a rolled back purchase, an event that is over and newly received items.
 */
#include "core/define/IslandTutorialData.h"
#include "design/events/EventBingoData.h"
#include "engine/objects/Transform.h"
#include "engine/ui/Label.h"
#include "events/EventTest.h"
#include "save/SaveSnapshot.h"
#include "save/events/EventBingoSave.h"
#include "save/items/Item.h"

namespace {

struct BingoPopupTest
    : EventTest<&ScheduleManager::mCurrentSchedule_Bingo, &ScheduleManager::mCurrentSchedule_BingoData> {
    BingoPopupTest() {
        Begin("Bingo", "EventBingoData00001");
        Reached = ScheduleManager::Instance()->mCurrentSave_Bingo();
        Data::UserData::Instance()->mPlayer->IslandTutorialFlag.On(Define::IslandTutorialData::Id::BingoEvent);
    }
    Text TextOf(const char* label) const { return FindObject<Label>(label)->GetText(); }
    // Uses all tickets and waits for the dialog with the rewards, which comes last.
    void ServeAll() {
        Press("UseTicketButton");
        // There may be no current dialog for a moment, hence the check before its name is read.
        RunUntil([&] { return Manager->CurrentPopup() && Manager->CurrentPopup()->Id() == "GetItemPopup"; });
        // The dialog is in front before it accepts input, so the button is pressed after this
        // second wait.
        RunUntil([&] { return Manager->CurrentPopup()->IsPlayable(); });
        Press("GetItemPopup/Panel/Buttons/Close");
        RunUntil([&] { return Manager->CurrentPopup()->Id() == "BingoPopup_00001"; });
    }
    Shared<Data::User::EventBingoSave> Reached;
};

TEST_F(BingoPopupTest, ServesWhatIsInTheBasket) {
    Reached->TicketNum = 11;
    const auto left = Ask(Event().Show());
    EXPECT_EQ(TextOf("RemainTimeText"), "7 d");
    EXPECT_EQ(TextOf("BingoTicketNum"), "×11");
    EXPECT_FALSE(FindObject("EmptyBasket")->IsActive());
    ServeAll();
    // Nine of the 11 tickets fill a sheet, which completes three rows, three columns and two
    // diagonals. The other two can't complete a line on the next sheet, so the total is 8.
    EXPECT_EQ(TextOf("BingoTotalNum"), "8");
    EXPECT_EQ(TextOf("BingoTicketNum"), "×0");
    EXPECT_TRUE(FindObject("EmptyBasket")->IsActive());
    RunUntil([&] { return Manager->CurrentPopup()->IsPlayable(); });
    Press("StagePlayButton");
    RunUntil([&] { return !left.IsRunning(); });
    EXPECT_EQ(*left.Result(), GameEvent::Left::Plays);
}

// Otherwise it would stay as it is, without buttons.
TEST_F(BingoPopupTest, ClosesAfterAnError) {
    Reached->TicketNum = 1;
    const auto left = Ask(Event().Show());
    // The broken goal is added after the dialog has opened, so that the error occurs while the
    // ticket is used and not earlier.
    ScheduleManager::Instance()->mCurrentSchedule_BingoData->RewardDataList.Add(nullptr);
    Press("UseTicketButton");
    RunUntil([&] { return !left.IsRunning(); });
    ExpectError("used while absent");
}

// The prizes would otherwise be there again the next time.
TEST_F(BingoPopupTest, KeepsWhatWasServedAfterAFailedPurchase) {
    Reached->TicketNum = 11;
    const auto left = Ask(Event().Show());
    ExpectError("The product can't be granted");
    // Changes the jewels before it fails, so there is something to take back.
    const auto buy = [] {
        Data::UserData::Instance()->mItem->mFreeJewel += 5;
        ThrowError(ErrorKind::State, "no stock");
    };
    const int32_t jewels = Data::UserData::Instance()->mItem->Jewel();
    EXPECT_FALSE(Data::SaveSnapshot::Try("The product", buy));
    EXPECT_EQ(Data::UserData::Instance()->mItem->Jewel(), jewels);
    ServeAll();
    // Fetches the save again instead of using Reached, so that the check applies to the save that
    // is current after the rollback.
    EXPECT_EQ(ScheduleManager::Instance()->mCurrentSave_Bingo()->TicketNum, 0);
}

TEST_F(BingoPopupTest, LaysAnEmptyClothForTheRest) {
    // Nine treats for the first sheet and five for the second.
    Reached->TicketNum = 14;
    const auto left = Ask(Event().Show());
    const auto served = [] {
        int treats = 0;
        for (const Ref<Transform>& plate : FindObject<Transform>("Sheet/Spaces")->Children())
            treats += plate->Find("Treat")->GetSceneObject()->IsActive();
        return treats;
    };
    Press("UseTicketButton");
    RunUntil([&] { return served() == 9; });
    RunUntil([&] { return served() < 9; });
    // The first drop in the number must already lead to zero: the old treats disappear together
    // and not one by one.
    EXPECT_EQ(served(), 0);
    RunUntil([&] { return served() == 5; });
}

TEST_F(BingoPopupTest, ServesTheRestWhenItIsOver) {
    Reached->TicketNum = 1;
    // A negative time puts the end of the event into the past.
    EndIn(-5);
    const auto left = Ask(Event().Show());
    RunUntil(
        [&] { return Manager->CurrentPopup()->Id() == "CommonPopupMini" && Manager->CurrentPopup()->IsPlayable(); });
    Press("OK");
    RunUntil([&] { return Manager->CurrentPopup() && Manager->CurrentPopup()->Id() == "GetItemPopup"; });
    // The ticket is gone although the test never pressed the button that uses tickets.
    EXPECT_EQ(Reached->TicketNum, 0);
}

TEST_F(BingoPopupTest, AsksForNoMoreStagesWhenItIsOver) {
    const auto left = Ask(Event().Show());
    EXPECT_TRUE(FindObject("Bubble")->IsActive());
    // The event ends while its dialog is open, so the bubble has to react without a new call of
    // Show().
    EndIn(-5);
    Frames();
    EXPECT_FALSE(FindObject("Bubble")->IsActive());
}

// Tickets are the exception: they have their own dialogs at home.
TEST_F(BingoPopupTest, TellsOfNewMaterialsAtOnce) {
    constexpr int32_t Material = 501, HomeTicket = 532;
    Data::User::Item& items = *Data::UserData::Instance()->mItem;
    for (const int32_t id : {Material, HomeTicket}) items.AddItem(id, 1, 0);
    const auto left = Ask(Event().Show());
    RunUntil(
        [&] { return Manager->CurrentPopup()->Id() == "GetMaterialPopup" && Manager->CurrentPopup()->IsPlayable(); });
    // Showing the material takes it off the list of unseen items, while the ticket stays there for
    // later.
    EXPECT_EQ(items.GetNotShowNewIslandMaterialItemList(), List<int32_t>{HomeTicket});
    Manager->CurrentPopup()->PushBackKey();
    RunUntil(
        [&] { return Manager->CurrentPopup()->Id() == "BingoPopup_00001" && Manager->CurrentPopup()->IsPlayable(); });
    // Leaves enough time for a second dialog, which would appear here if the ticket were announced
    // too.
    Frames(60);
    EXPECT_EQ(Manager->CurrentPopup()->Id(), "BingoPopup_00001");
}

} // namespace
