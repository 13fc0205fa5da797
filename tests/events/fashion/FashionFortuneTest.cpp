/*
 * Checks the rules of a board of prize boxes on shelves, and then the screen that shows it.
 * FashionChests works on the design and the save of a running event: points pay for boxes, keys
 * found in boxes unlock higher shelves, and loupes look into boxes. A box has an index, used for
 * Row and Open, and a place on the shelves, which At turns into an index. The screen tests drive
 * the same save through taps and button presses, and wait for each popup to be playable before
 * going on.
 */
#include "core/define/IslandTutorialData.h"
#include "engine/input/Input.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Label.h"
#include "events/EventTest.h"
#include "events/fashion/FashionChests.h"
#include "events/fashion/FashionFortuneUnitController.h"
#include "save/events/EventFashionFortuneSave.h"
#include "save/items/Item.h"

namespace {

struct FashionFortuneTest : EventTest<&ScheduleManager::mCurrentSchedule_FashionFortune,
                                      &ScheduleManager::mCurrentSchedule_FashionFortuneData> {
    FashionFortuneTest() {
        Begin("FashionFortune", "EventFashionFortuneData00001");
        Design = ScheduleManager::Instance()->mCurrentSchedule_FashionFortuneData;
        Reached = ScheduleManager::Instance()->mCurrentSave_FashionFortune();
        Data::UserData::Instance()->mPlayer->IslandTutorialFlag.On(Define::IslandTutorialData::Id::FashionFortune);
        // Comes last because it takes Design and Reached, which are set only in the lines above.
        Chests = New<FashionChests>(Design, Reached);
    }
    static Data::User::Item& Items() { return *Data::UserData::Instance()->mItem; }
    // Returns the index of the first box of this grade that contains the item, or -1.
    int32_t Find(int32_t grade, int32_t item) const {
        // Searches by index and not by place, so the result can go straight to Open, CanPay or
        // IsUnlocked.
        for (int32_t chest = 0; chest < Chests->Count(); ++chest)
            if (Chests->Row(chest).Grade == grade && Chests->Row(chest).ItemID == item) return chest;
        return -1;
    }
    // Goes by index and uses no keys on the way, so it relies on Open taking boxes from locked
    // shelves too. Code that plays by the rules asks IsUnlocked and CanPay first, as the test of
    // the ordinary player does.
    void OpenAll() {
        Items().SetFashionFortunePoint(10000);
        for (int32_t chest = 0; chest < Chests->Count(); ++chest) Chests->Open(chest);
    }

    static constexpr int32_t Key = 24, Acorn = 5;
    Shared<EventFashionFortuneData> Design;
    Shared<Data::User::EventFashionFortuneSave> Reached;
    Shared<FashionChests> Chests;
};

TEST_F(FashionFortuneTest, KeepsTheOrderOfItsShelves) {
    // Grades never rise from one place to the next, so the highest shelf comes first and the
    // lowest last. The ordinary player below counts on this when going through the places
    // backwards.
    for (int32_t place = 1; place < Chests->Count(); ++place)
        EXPECT_LE(Chests->Row(Chests->At(place)).Grade, Chests->Row(Chests->At(place - 1)).Grade);
    const List<int32_t> order = Reached->RandomPositionRewardIndex;
    const int32_t dress = Reached->DressRewardIds[5];
    // A second object on the same save must find the order and the clothes there. If it shuffled
    // or drew again, the boxes would change whenever the player came back.
    const FashionChests again(Design, Reached);
    EXPECT_EQ(Reached->RandomPositionRewardIndex, order);
    EXPECT_EQ(Reached->DressRewardIds[5], dress);
    EXPECT_EQ(Chests->ColorsOfGrades(), (List<int32_t>{1, 0, 1, 2, 0}));
}

TEST_F(FashionFortuneTest, GivesWhatIsInABoxForItsPrice) {
    const int32_t chest = Find(1, Acorn), acorns = Items().GetItemNum(Acorn);
    Items().SetFashionFortunePoint(25);
    EXPECT_EQ(Chests->Open(chest).First().Num, 40);
    EXPECT_EQ(Items().GetItemNum(Acorn), acorns + 40);
    // A box of grade 1 costs 20, so 25 points leave 5. That is too little for the key box of the
    // same grade, as the last check shows.
    EXPECT_EQ(Chests->Points(), 5);
    EXPECT_TRUE(Chests->IsOpened(chest));
    EXPECT_FALSE(Chests->CanPay(Find(1, Key)));
}

TEST_F(FashionFortuneTest, OpensShelvesWithKeys) {
    const int32_t above = Find(2, Key);
    Items().SetFashionFortunePoint(100);
    EXPECT_FALSE(Chests->IsUnlocked(above));
    Chests->Open(Find(1, Key));
    EXPECT_TRUE(Chests->HasNewKeys());
    // Turns the key that was found into an open shelf and clears the mark of new keys. The key
    // from grade 1 opens grade 2 only; grade 3 stays locked.
    Chests->UseKeys();
    EXPECT_TRUE(Chests->IsUnlocked(above));
    EXPECT_FALSE(Chests->IsUnlocked(Find(3, Key)));
    EXPECT_FALSE(Chests->HasNewKeys());
}

TEST_F(FashionFortuneTest, DropsLoupesThatHaveNothingToShow) {
    for (int32_t chest = 0; chest < Chests->Count(); ++chest) {
        // There must be something to see before each look, including the one into the last box.
        // Only after that may HasSecrets become false.
        ASSERT_TRUE(Chests->HasSecrets());
        Chests->AddLoupe();
        Chests->Peek(chest);
    }
    EXPECT_FALSE(Chests->HasSecrets());
    Chests->AddLoupe();
    Chests->DropLoupes();
    EXPECT_EQ(Chests->Loupes(), 0);
}

TEST_F(FashionFortuneTest, DrawsClothesThatThePlayerLacks) {
    List<int32_t> seen;
    for (const int32_t grade : Chests->Dresses.Grades()) {
        // The prize and the offer of a grade are both collected in one list, so a dress may not
        // appear twice, neither within a grade nor across grades.
        for (const int32_t dress : {Chests->Dresses.PrizeOf(grade).Id, Chests->Dresses.OfferOf(grade).ItemId}) {
            EXPECT_FALSE(Items().HasDressUpItem(dress)) << dress;
            EXPECT_FALSE(seen.Contains(dress)) << dress;
            seen.Add(dress);
        }
    }
    const int32_t offered = Chests->Dresses.OfferOf(2).ItemId;
    Chests->Dresses.SetDressReward(2);
    EXPECT_EQ(Chests->Dresses.PrizeOf(2).Id, offered);
    // One exchange brings the count to 2, so the first draw counts as well.
    EXPECT_EQ(Chests->Dresses.DrawCount(2), 2);
    // A player who owns all the clothes gets another reward, which the design defines.
    for (const auto& dress : Design->FashionDataList) Items().AddItem(dress->ItemID, 1, 1);
    EXPECT_FALSE(Chests->Dresses.IsChangeable(2));
    Chests->Dresses.Draw();
    // The grade picks an entry in DressRewardIndex, and this entry is in turn an index into
    // RewardDataList.
    EXPECT_EQ(Chests->Dresses.PrizeOf(2).Id, Design->RewardDataList[Design->DressRewardIndex[2]]->ItemID);
}

TEST_F(FashionFortuneTest, OffersOtherClothesUntilElevenInJapan) {
    // Japan is nine hours ahead of UTC, so its midnight comes nine hours before a whole number of
    // UTC days.
    constexpr int64_t Hour = 3600, Midnight = 1000 * Day - 9 * Hour; // midnight in Japan
    // Offers change at 11:00 and 23:00. One second before 11:00 the old change is still the next
    // one, while at 11:00 sharp it is already 23:00. From 23:00 on, it is 11:00 of the next day.
    const struct {
        int64_t Now, Until;
    } cases[] = {{0, 11 * Hour}, {11 * Hour - 1, 11 * Hour}, {11 * Hour, 23 * Hour}, {23 * Hour, Day + 11 * Hour}};
    for (const auto& [now, until] : cases)
        EXPECT_EQ(FashionDresses::GetDressChangeNearestTime(Midnight + now), Midnight + until) << now;
}

TEST_F(FashionFortuneTest, GivesItsMedalOnceForAllBoxes) {
    OpenAll();
    EXPECT_TRUE(Chests->IsHonorDue());
    EXPECT_EQ(Chests->TakeHonor().First().ItemId, Design->BaseData->HonorItemId);
    EXPECT_FALSE(Chests->IsHonorDue());
    // Points that are left when no box remains are of no use, so none may be left after the medal.
    EXPECT_EQ(Chests->Points(), 0);
}

TEST_F(FashionFortuneTest, OpensAtItsEndWhatCanBePaidFromTheLowestShelfOn) {
    // These 119 points pay for three boxes at 20 and one at 30. The remaining 29 are one short of
    // another box at 30, so four boxes open and CanOpenRest becomes false.
    Items().SetFashionFortunePoint(20 * 3 + 30 + 29);
    ASSERT_TRUE(Chests->CanOpenRest());
    EXPECT_FALSE(Chests->OpenRest().IsEmpty());
    EXPECT_EQ(Chests->OpenedCount(), 4);
    EXPECT_EQ(Chests->Points(), 29);
    EXPECT_EQ(Chests->Loupes(), 0);
    EXPECT_FALSE(Chests->HasNewKeys());
    EXPECT_FALSE(Chests->CanOpenRest());
}

// An average player wins 15 stages a day, most of them at the first try. They should open two thirds of the boxes.
TEST_F(FashionFortuneTest, GivesAnOrdinaryPlayerTwoThirds) {
    constexpr int32_t Days = 8, FirstTries = 9, Others = 6;
    // Carries the points from day to day: the wins of a day are added, the boxes are paid, and
    // what Points returns is the start of the next day.
    int32_t points = Design->BaseData->FortunePointStartNum;
    for (int32_t day = 0; day < Days; ++day) {
        points += FirstTries * Design->PuzzleClearFortunePointNum(300, true, false, false) +
                  Others * Design->PuzzleClearFortunePointNum(300, false, false, false);
        Items().SetFashionFortunePoint(points);
        // Runs from the last place to the first, which means from the lowest shelf up. A key found
        // below can then unlock the shelf above in the same pass.
        for (int32_t place = Chests->Count() - 1; place >= 0; --place) {
            const int32_t chest = Chests->At(place);
            if (!Chests->IsOpened(chest) && Chests->IsUnlocked(chest) && Chests->CanPay(chest)) Chests->Open(chest);
            // Has to happen inside the loop. After it, the boxes above would stay locked until the
            // next day.
            if (Chests->HasNewKeys()) Chests->UseKeys();
        }
        points = Chests->Points();
    }
    // Multiplies first, since the integer division drops the fraction: two thirds come out as 66,
    // within the limits of 60 and 75.
    const int32_t share = 100 * Chests->OpenedCount() / Chests->Count();
    EXPECT_GE(share, 60);
    EXPECT_LE(share, 75);
    RecordProperty("share", share);
}

// --- The screen

struct FashionFortunePopupTest : FashionFortuneTest {
    void WaitFor(const char* dialog) {
        RunUntil([&] {
            const Ref<PopupBase> front = Manager->CurrentPopup();
            // There may be no popup in front while one closes and the next opens. Waiting for
            // IsPlayable keeps a test from pressing buttons too early.
            return front && front->Id() == dialog && front->IsPlayable();
        });
    }
    Ref<FashionFortuneUnitController> FirstBox() const { // on the lowest shelf
        const auto boxes =
            Manager->CurrentPopup()->GetSceneObject()->GetComponents<FashionFortuneUnitController>(Search::Below);
        // The boxes come in the order of the shelves, so the last one is on the lowest. The
        // event's screen has to be in front.
        return boxes.Last();
    }
    // The id of the popup, which carries a number. The paths given to Press use the name without
    // it.
    static constexpr const char* Attic = "FashionFortunePopup_00001";
};

TEST_F(FashionFortunePopupTest, OpensABoxWithTheSecondTap) {
    Items().SetFashionFortunePoint(20);
    const auto left = Ask(Event().Show());
    const Ref<Transform> box = FirstBox()->GetTransform();
    const Vector2 place = box->GetSceneObject()->GetComponent<Canvas>(Search::Above)->ToScreen(box->Position());
    // The first tap only selects the box. The second follows after 15 frames instead of 40 and
    // must be ignored, so that a double tap spends nothing. The third opens the box.
    for (const bool isHasty : {false, true, false}) {
        Frames(isHasty ? 15 : 40);
        // Checked before each tap, so a box opened by the first or the hasty tap would be caught
        // in the next round.
        EXPECT_EQ(Reached->OpenedCount(), 0);
        Input::Press(0, place);
        Frames(2);
        Input::Release(0);
        Frames(2);
    }
    EXPECT_EQ(Reached->OpenedCount(), 1);
    EXPECT_EQ(FindObject<Label>("FortunePointCountText")->GetText(), "0");
}

TEST_F(FashionFortunePopupTest, SellsNoLookIntoABoxThatNobodyCanOpen) {
    Items().SetFashionFortunePoint(20);
    const auto left = Ask(Event().Show());
    const Ref<SceneObject> peek = FindObject("LoupeModeObject");
    // One point less than the cheapest box costs.
    Items().SetFashionFortunePoint(19);
    EXPECT_TRUE(peek->IsActive()) << "he may win more";
    EndIn(-5);
    RunUntil([&] { return !peek->IsActive(); });
}

TEST_F(FashionFortunePopupTest, OpensTheRestWhenItIsOver) {
    Items().SetFashionFortunePoint(20);
    EndIn(-5);
    const auto left = Ask(Event().Show());
    // The event is over, but 20 points still pay for a box. So the first press on Close leads to
    // the offer to open the rest, and only the second one leaves.
    Press("FashionFortunePopup/Frame/BackButtonObject/Close");
    WaitFor("FashionFortuneFinalOpenPopup");
    Press("OK");
    WaitFor("GetItemPopup");
    EXPECT_EQ(Reached->OpenedCount(), 1);
    Press("GetItemPopup/Panel/Buttons/Close");
    WaitFor(Attic);
    Press("FashionFortunePopup/Frame/BackButtonObject/Close");
    RunUntil([&] { return !left.IsRunning(); });
    EXPECT_EQ(*left.Result(), GameEvent::Left::Ended);
}

} // namespace
