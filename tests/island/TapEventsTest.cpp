/*
 * Checks the things on the island that a player can tap: finds that recover, companions that are
 * met once, and monsters that lead to a puzzle stage. The fixture makes the steps up to a given
 * key, which lets the events appear, and then plays whole taps including the dialog that may open.
 * The tests compare the save, the marks, the counters and the main button before and after. They
 * change the save, the design tables and the hooks in memory to bring about each case.
 */
#include "IslandSceneTest.h"
#include "assets/AssetHooks.h"
#include "assets/SoundManager.h"
#include "core/define/Item.h"
#include "core/define/Stage.h"
#include "core/hooks/IslandHooks.h"
#include "design/DesignTables.h"
#include "design/island/IslandData.h"
#include "design/puzzle/StageDatas.h"
#include "engine/async/WorkerPool.h"
#include "engine/draw/Camera.h"
#include "engine/files/WriteCut.h"
#include "engine/objects/Transform.h"
#include "engine/values/Vector2.h"
#include "home/island/HomeTapEvents.h"
#include "island/tapevents/IslandTapEventManager.h"
#include "island/tapevents/IslandTapEventUI3D.h"
#include "popups/island/TapEventPopup.h"
#include "puzzle/results/StageRewards.h"
#include "puzzle/results/TapEventGain.h"
#include "save/UserData.h"
#include "save/items/Item.h"
#include "session/StageContext.h"
#include "social/UserDataManager.h"
#include "ui/dialogs/PopupBase.h"

namespace {

using Button = IslandTapEventManager::TapEventBtnType;

// Ids of tap events. NoSuch is the value that the requested id must return to when a tap is over.
constexpr int32_t Shell = 1, Hive = 3, Bottle = 5, Monster = 15, NoSuch = -1;

struct TapEventsTest : IslandSceneTest {
    Ref<IslandTapEventManager> Events = IslandTapEventManager::Instance();
    Text HasShown, HeldMusic; // the dialog of the last tap, and the music that it plays instead of the island's

    TapEventsTest() {
        // Events are only placed when the remote data counts as loaded; the last test shows the
        // island without it.
        AssetHooks::IsRemoteDataLoaded = [] { return true; };
    }
    static Data::User::Island& Save() { return *Data::UserData::Instance()->mIsland; }
    // Makes each step with an id from 1 to that of the key, then places the events. The wait is
    // for the mark of the shell, so the key must be late enough for it; otherwise the wait can't
    // succeed.
    void MakeStepsUpTo(const char* key) {
        const int32_t last = GetTables().IslandMasterData->GetProgressIdFromObjectName(key);
        for (int32_t id = 1; id <= last; ++id) Save().SetProgress(0, id, false);
        Events->Init();
        RunUntil([&] { return static_cast<bool>(MarkOf(Shell)); });
        Frames(5);
    }
    // Null has two causes: the event has no object on the island, or its object carries no mark.
    // Tests that need the difference also ask for the object itself.
    Ref<IslandTapEventUI3D> MarkOf(int32_t id) const {
        const Ref<SceneObject> spot = Events->GetTapEventObject(id);
        return spot ? spot->GetComponent<IslandTapEventUI3D>(Search::Below, true) : nullptr;
    }
    // Plays one tap from start to end and returns the result of the event. It waits until the
    // event is over or a dialog can be used, notes the dialog and the music, closes the dialog,
    // and waits for the event again. The notes must be taken before closing, because both are gone
    // afterwards. If no dialog opens, HasShown is empty.
    bool Touch(int32_t id) {
        Events->RequestTapEventId = id;
        const auto event = StartProcessTask(Events->StartTapEvent());
        const auto isShown = [&] { return Manager->CurrentPopup() && Manager->CurrentPopup()->IsPlayable(); };
        RunUntil([&] { return !event.IsRunning() || isShown(); });
        HasShown = isShown() ? Manager->CurrentPopup()->Id() : "";
        HeldMusic = SoundManager::Instance()->IsBgmFixed() ? SoundManager::Instance()->GetPlayBGM() : "";
        if (isShown()) Manager->CurrentPopup()->Close();
        RunUntil([&] { return !event.IsRunning(); });
        EXPECT_EQ(Events->RequestTapEventId, NoSuch);
        return event.Result();
    }
    void MakeReady(int32_t id) {
        // With 0 as its next time, the find has recovered long ago and can be taken at once.
        for (const auto& event : Save().TapEventDataList)
            if (event->Id == id) event->NextTapTime = 0;
    }
};

TEST_F(TapEventsTest, NoMarkPeeksOutFromUnderTheCounters) {
    MakeStepsUpTo("S0000_04");
    const Ref<SceneObject> mark = MarkOf(Shell)->GetFillObject();
    // Puts a counter at the given distance above the mark on the screen and tells whether the mark
    // is still shown. The hook answers with the same position for each counter.
    const auto isSeenWithCounter = [&](float above) {
        const float height = Island->Camera->WorldToScreen(mark->GetTransform()->Position()).y + above;
        IslandHooks::CounterOf = [=](int32_t) { return Nullable<Vector2>(Vector2(0, height)); };
        Frames(2);
        return mark->IsActive();
    };
    EXPECT_TRUE(isSeenWithCounter(300));
    EXPECT_FALSE(isSeenWithCounter(5));
}

TEST_F(TapEventsTest, AFindGivesWhatItShowsAndRecovers) {
    MakeStepsUpTo("S0000_04");
    // An event whose step is missing has an object but no mark, so both are asked for.
    EXPECT_FALSE(MarkOf(Hive)) << "its step has not been made";
    EXPECT_TRUE(Events->GetTapEventObject(Hive)) << "it stands there all the same";
    const int32_t item = Save().GetTapEventItemID(Shell), num = Save().GetTapEventItemCount(Shell);
    const int32_t before = Data::UserData::Instance()->mItem->GetItemNum(item);
    Touch(Shell);
    EXPECT_EQ(Data::UserData::Instance()->mItem->GetItemNum(item), before + num);
    EXPECT_FALSE(IslandTapEventManager::IsAvailable(Shell));
    // The recovery began during the tap, so up to 5 seconds of difference are allowed.
    EXPECT_NEAR(Save().GetTapEventRecoverSec(Shell), IslandTapEventManager::FindInfo(Shell)->revivalsec, 5);
    Frames(2);
    EXPECT_TRUE(MarkOf(Shell)->IsEmpty());
    Touch(Shell);
    EXPECT_EQ(Data::UserData::Instance()->mItem->GetItemNum(item), before + num) << "it gives nothing twice";
    MakeReady(Shell);
    Frames(2);
    EXPECT_FALSE(MarkOf(Shell)->IsEmpty());
}

// The player owns the items at once, while the counters follow the animation. Without a header, there is no animation.
TEST_F(TapEventsTest, JewelsAndAcornsFlyToTheirCounters) {
    const Ref<UserDataManager> counters = UserDataManager::Instance();
    RunUntil([&] { return counters->IsInitilized; }); // loads the save
    MakeStepsUpTo("S0000_04");
    const struct {
        Define::Item::Id Item;
        // A pointer to the member function lets the same loop read either counter.
        int32_t (UserDataManager::*Shown)() const;
    } cases[] = {{Define::Item::Id::FreeJewel, &UserDataManager::DisplayJewel},
                 {Define::Item::Id::Acorn, &UserDataManager::DisplayAcorn}};
    for (const bool hasHeader : {true, false})
        for (const auto& [item, shown] : cases) {
            SCOPED_TRACE(static_cast<int32_t>(item));
            IslandHooks::CounterOf = [=](int32_t) { return hasHeader ? Vector2(60, 40) : Nullable<Vector2>(); };
            MakeReady(Shell);
            // Gives the find a known content, so that both kinds of item can be tested with an
            // amount of 7.
            for (const auto& event : Save().TapEventDataList)
                if (event->Id == Shell) event->ItemId = static_cast<int32_t>(item), event->ItemNum = 7;
            const int32_t before = (*counters.*shown)();
            Touch(Shell);
            Frames(5);
            // With a header the items are still flying after 5 frames and the counter shows the
            // old number. Without one it must already show 7 more. The wait below then sees the
            // flight end at the same sum.
            EXPECT_EQ((*counters.*shown)(), before + (hasHeader ? 0 : 7));
            RunUntil([&] { return (*counters.*shown)() == before + 7; });
        }
}

TEST_F(TapEventsTest, ThePlayerMayBeAskedFirst) {
    MakeStepsUpTo("S0000_04");
    // The title in the design table makes this event one that asks.
    IslandTapEventManager::FindInfo(Shell)->wordingtitle = "TAPEVENT_SEARCH";
    // Declining comes first, because it must leave the find available for the second round.
    // Agreeing uses it up.
    for (const bool wantsIt : {false, true}) {
        Events->RequestTapEventId = Shell;
        bool hasAgreed = false, hasDeclined = false;
        Open<TapEventPopup>("TapEventPopup", [&](const Ref<TapEventPopup>& popup) {
            popup->InitPopup({Process, [&] { hasAgreed = true; }}, {Process, [&] { hasDeclined = true; }});
        });
        Press(wantsIt ? "Buttons/OK" : "Buttons/Cancel");
        RunUntil([&] { return Manager->GetActivePopupCount() == 0; });
        EXPECT_EQ(hasAgreed, wantsIt);
        EXPECT_EQ(hasDeclined, !wantsIt);
        EXPECT_EQ(IslandTapEventManager::IsAvailable(Shell), !wantsIt);
    }
}

TEST_F(TapEventsTest, AFindIsNeitherLostNorGivenTwice) {
    MakeStepsUpTo("S0000_04");
    bool isWhole = false;
    // Repeats the tap with a higher limit for WriteCut in each round, until a round ends without
    // reaching the cut. So the saving is interrupted at one point after another, and the last
    // round is a complete one.
    for (int32_t changes = 0; !isWhole; ++changes) {
        SCOPED_TRACE(changes);
        MakeReady(Shell);
        // The save is brought to a known state and the workers are finished before the cut begins,
        // so that it can only hit what the tap writes.
        Data::UserData::Instance()->SaveAll();
        FinishWorkers();
        const int32_t item = Save().GetTapEventItemID(Shell), num = Save().GetTapEventItemCount(Shell);
        const int32_t before = Data::UserData::Instance()->mItem->GetItemNum(item);
        {
            const WriteCut cut(changes);
            Touch(Shell);
            // The workers must finish while the cut is still in force, otherwise their writes
            // would escape it and WasReached would be asked too early.
            FinishWorkers();
            isWhole = !WriteCut::WasReached();
        }
        // Drops the save in memory and loads it again, since only what reached the files counts
        // here.
        Data::UserData::DeleteInstance();
        Data::UserData::Instance()->Load(false);
        // Item and availability must fit together. With 10 items before and 3 in the find, the
        // save may hold 10 with the find still there, or 13 with the find taken. The other two
        // combinations mean a loss or a double gift.
        EXPECT_EQ(Data::UserData::Instance()->mItem->GetItemNum(item),
                  IslandTapEventManager::IsAvailable(Shell) ? before : before + num);
    }
    // The cuts above lead to this error, so it is expected.
    ExpectError("Interrupted system call");
}

TEST_F(TapEventsTest, ACompanionsEventIsOverForGood) {
    MakeStepsUpTo("S0002_01");
    ASSERT_TRUE(Events->GetTapEventObject(Bottle));
    const int32_t acorns = Data::UserData::Instance()->mItem->Acorn();
    Touch(Bottle);
    EXPECT_EQ(Data::UserData::Instance()->mItem->Acorn(), acorns + 10) << "all that its reward lists";
    EXPECT_EQ(HasShown, "GetItemPopup") << "also without its story";
    EXPECT_FALSE(Events->GetTapEventObject(Bottle));
    EXPECT_FALSE(IslandTapEventManager::IsAvailable(Bottle));
    Events->RemoveAllTapEvents();
    Events->Init(); // as when the island is rebuilt
    // Once the shell has its mark the events have been placed again, so a missing bottle is not
    // just a late one.
    RunUntil([&] { return static_cast<bool>(MarkOf(Shell)); });
    Frames(5);
    EXPECT_FALSE(Events->GetTapEventObject(Bottle));
}

TEST_F(TapEventsTest, AllCanBeTakenOnceThereAreEnough) {
    MakeStepsUpTo("S0000_09");
    EXPECT_EQ(Events->Button(), Button::SEARCH) << "of two";
    MakeStepsUpTo("S0007_22");
    // The button changes some frames after the steps are made, so the test waits for it.
    RunUntil([&] { return Events->Button() == Button::ALLGET; });
    Events->CancelAllGetFunction();
    Frames(3);
    EXPECT_EQ(Events->Button(), Button::SEARCH) << "the player does not want to";
    // Showing the rewards takes nothing: the call below must still give the same number, and only
    // a second one finds nothing left.
    const int32_t offered = Events->ShowAllEnableTapEventRewards().Count();
    EXPECT_GT(offered, 0);
    EXPECT_EQ(Events->GetAllEnableTapEventRewards().Count(), offered);
    EXPECT_TRUE(Events->GetAllEnableTapEventRewards().IsEmpty());
    EXPECT_TRUE(IslandTapEventManager::IsAvailable(Bottle)) << "that one has to be met";
    Frames(1);
    // Three finds recover after the others were taken. The player's earlier refusal must not hold
    // for these new ones.
    for (const int32_t id : {Shell, Hive, 2}) MakeReady(id);
    Frames(3);
    EXPECT_EQ(Events->Button(), Button::ALLGET) << "there are enough again";
}

// Each press of the button leads to the next one.
TEST_F(TapEventsTest, TheDaysMissionLeadsToTheNearestFind) {
    MakeStepsUpTo("S0007_22");
    const auto findNearest = [this] {
        // The nearest event is measured from the camera, so the camera gets 120 frames to arrive
        // before the question is asked.
        Frames(120);
        return Events->GetEnableTapEventIdNearFromCamera(true);
    };
    Events->FocusNextActiveTarget();
    const int32_t nearest = findNearest();
    // The way from the home screen must end at the same find as the first press of the button,
    // while the next press has to move on.
    HomeTapEvents::FocusNearest();
    EXPECT_EQ(findNearest(), nearest);
    Events->FocusNextActiveTarget();
    EXPECT_NE(findNearest(), nearest);
}

TEST_F(TapEventsTest, AMonsterLeavesWhatItShowedAndComesBack) {
    MakeStepsUpTo("S0006_08");
    RunUntil([&] { return static_cast<bool>(MarkOf(Monster)); });
    // Noted before the victory, because the monster is given new contents for its next visit.
    const int32_t item = Save().GetTapEventItemID(Monster), num = Save().GetTapEventItemCount(Monster);
    GetStageContext().mStageType = Define::Stage::StageType::Boss;
    GetStageContext().mStage = New<Stage>();
    // The stage is tied to the monster by its repelid, so the reward is given as if this stage had
    // been won.
    GetStageContext().mStage->stageid = IslandTapEventManager::FindInfo(Monster)->repelid;
    StageRewards::GiveTapEvent(); // as after winning its stage
    EXPECT_EQ(TapEventGain::LastTrophy.Item.ItemId, item);
    EXPECT_EQ(TapEventGain::LastTrophy.Item.Num, num) << "and not what it will have the next time";
    EXPECT_FALSE(IslandTapEventManager::IsAvailable(Monster));
}

TEST_F(TapEventsTest, AMonsterIsMetWithItsMusicOrThePlayerHearsWhyNot) {
    MakeStepsUpTo("S0006_08");
    Touch(Monster);
    EXPECT_EQ(HasShown, "StagePlayPopup");
    EXPECT_EQ(HeldMusic, "RC_BGM_019");
    // Touch has closed the dialog by now, and the island's own music must be free to play again.
    EXPECT_FALSE(SoundManager::Instance()->IsBgmFixed()) << "the player has left";
    // Points the monster to a stage that does not exist; the tap must then open a message instead
    // of the stage dialog.
    IslandTapEventManager::FindInfo(Monster)->repelid = 4000999;
    Touch(Monster);
    EXPECT_EQ(HasShown, "CommonPopupMini") << "there is no such stage";
}

TEST_F(TapEventsTest, ThereIsNothingWithoutTheServer) {
    AssetHooks::IsRemoteDataLoaded = [] { return false; };
    // MakeStepsUpTo can't be used here, as it would wait for a mark that never comes.
    Save().SetProgress(0, 3, false);
    Events->Init();
    Frames(10);
    EXPECT_FALSE(Events->GetTapEventObject(Shell));
    EXPECT_TRUE(Save().TapEventDataList.IsEmpty());
}

} // namespace
