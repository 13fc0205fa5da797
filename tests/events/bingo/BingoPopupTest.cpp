#include "core/define/IslandTutorialData.h"
#include "design/events/EventBingoData.h"
#include "engine/ui/Label.h"
#include "events/EventTest.h"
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
    // What the player got is shown last.
    void ServeAll() {
        Press("UseTicketButton");
        RunUntil([&] { return Manager->CurrentPopup() && Manager->CurrentPopup()->Id() == "GetItemPopup"; });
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
    ServeAll();
    EXPECT_EQ(TextOf("BingoTotalNum"), "8");
    EXPECT_EQ(TextOf("BingoTicketNum"), "×0");
    RunUntil([&] { return Manager->CurrentPopup()->IsPlayable(); });
    Press("StagePlayButton");
    RunUntil([&] { return !left.IsRunning(); });
    EXPECT_EQ(*left.Result(), GameEvent::Left::Plays);
}

TEST_F(BingoPopupTest, ServesTheRestWhenItIsOver) {
    Reached->TicketNum = 1;
    EndIn(-5);
    const auto left = Ask(Event().Show());
    RunUntil(
        [&] { return Manager->CurrentPopup()->Id() == "CommonPopupMini" && Manager->CurrentPopup()->IsPlayable(); });
    Press("OK");
    RunUntil([&] { return Manager->CurrentPopup() && Manager->CurrentPopup()->Id() == "GetItemPopup"; });
    EXPECT_EQ(Reached->TicketNum, 0);
}

} // namespace
