/*
 * Plays the beginner event on a small puzzle board and checks its rewards and its map. The fixture
 * sets up the event and the board, and Win() takes the player through choosing, starting and
 * winning one stage. The first test repeats this along the list of goals and compares each win
 * with the reward table. The second writes stage numbers straight into the save and measures where
 * the cat stands when the map opens.
 */
#include "../../puzzle/TestBoard.h"
#include "core/define/IslandTutorialData.h"
#include "design/events/EventBeginnerEventData.h"
#include "engine/objects/Transform.h"
#include "engine/ui/Selectable.h"
#include "events/EventTest.h"
#include "popups/puzzle/StagePlayPopup.h"
#include "puzzle/results/WinParamter.h"
#include "puzzle/stage/StageLaunch.h"
#include "puzzle/stage/WinProcess.h"
#include "save/events/EventBeginnerEventSave.h"
#include "save/items/Item.h"

namespace {

struct BeginnerEventTest : EventTest<&ScheduleManager::mCurrentSchedule_BeginnerEvent,
                                     &ScheduleManager::mCurrentSchedule_BeginnerEventData>,
                           TestBoard {
    // Bases are built in the order of their declaration, so the EventTest part exists when
    // TestBoard receives the Driver reference.
    BeginnerEventTest() : TestBoard(static_cast<Driver&>(*this)) {
        EventTest::Begin("BeginnerEvent", "EventBeginnerEventData00001");
        Data::UserData::Instance()->mPlayer->IslandTutorialFlag.On(
            Define::IslandTutorialData::Id::BeginnerEventBoomerang);
        // Three rows of five letters, with no three equal ones side by side in a row or column.
        Draw("gwbog\nogwgp\nwgbwo\n");
    }
    // Wins the player's next stage, starting with its dialog.
    void Win() {
        const auto chosen = StartProcessTask(StageLaunch::ChooseOfEvent(Define::Stage::EventType::BeginnerEvent));
        RunUntil([&] { return !chosen.IsRunning(); });
        ASSERT_TRUE(*chosen.Result());
        bool isPlayed = false;
        StagePlayPopup::Open(false, {Process, [&] { isPlayed = true; }}, {});
        // As() yields nothing for a dialog of another type, so the later conditions are evaluated
        // just for the right one.
        RunUntil([&] {
            const auto popup = Manager->CurrentPopup().As<StagePlayPopup>();
            return popup && popup->IsPlayable() && !popup->IsBusy();
        });
        // The borrowed boomerang must be selected before the stage can start.
        if (!FindObject<Selectable>("Start/Play")->CanInteract()) Press("Boosters/Row/Boomerang");
        Press("Start/Play");
        // Both are needed: the callback tells that play was chosen, the count that no dialog is
        // left over the board.
        RunUntil([&] { return isPlayed && Manager->GetActivePopupCount() == 0; });
        // The first test wins several times on one board, so the previous result is cleared before
        // the next is worked out.
        Game->Wins->Reset();
        Game->Wins->Process();
    }
};

TEST_F(BeginnerEventTest, EachStageBringsWhatItsFlagPromises) {
    const auto design = ScheduleManager::Instance()->mCurrentSchedule_BeginnerEventData;
    const auto reached = ScheduleManager::Instance()->mCurrentSave_BeginnerEvent();
    for (const auto& goal : design->RewardDataList) {
        SCOPED_TRACE(goal->PassLevel);
        // Each win must lead exactly to the next goal, so the goals have to be listed in stage
        // order and without gaps.
        ASSERT_EQ(reached->CurrentStageDispID, goal->PassLevel);
        const auto* promised =
            design->RewardTableDataList.Find([&](const auto& row) { return row->TableID == goal->RewardTableId; });
        ASSERT_TRUE(promised);
        const auto& gift = (*promised)->EventItemDataList.First();
        Win();
        const WinParamter& win = *Game->Wins->Result();
        // Comparing whole lists also rejects an additional or repeated gift.
        EXPECT_EQ(win.bonuschance_itemids, List<int32_t>{gift->ItemID});
        EXPECT_EQ(win.bonuschance_values, List<int32_t>{gift->ItemNum});
    }
    // The last win moves the player past the end: with n stages, the number must be at least n +
    // 1.
    EXPECT_GT(reached->CurrentStageDispID, design->StageDataList.Count());
}

TEST_F(BeginnerEventTest, TheCatWaitsAtTheNextFlag) {
    using Define::IslandTutorialData::Id;
    Data::UserData::Instance()->mPlayer->IslandTutorialFlag.On(Id::BeginnerEvent);
    const auto reached = ScheduleManager::Instance()->mCurrentSave_BeginnerEvent();
    List<float> places;
    for (const int32_t next : {1, 2, 9, 15}) {
        reached->CurrentStageDispID = next;
        reached->LastStageDispID = next - 1; // the cat starts at the previous flag
        const auto left = Ask(Event().Show());
        Frames(120);
        // The stage number is used directly as the index, so stage 1 belongs to the second child.
        const Ref<Transform> flag = FindObject<Transform>("Way/Viewport/Content")->Children()[next];
        places.Add(flag->Position().x - FindObject<Transform>("RenderImage")->Position().x);
        Manager->CurrentPopup()->PushBackKey();
        RunUntil([&] { return !left.IsRunning(); });
    }
    // The first distance serves as the measure for the others, so the layout may change as long as
    // the cat keeps the same distance from every flag.
    for (const float place : places) EXPECT_NEAR(place, places.First(), 1);
}

} // namespace
