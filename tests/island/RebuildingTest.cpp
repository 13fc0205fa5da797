/*
 * Plays the steps that rebuild the island: a marker offers a step, making it changes the save, and
 * a scene then shows the result while mIsMakeProgress is set. Most tests start a step through
 * Island->Markers and compare the save, the scene or the camera with what the step should have
 * done. Save looks the user data up on each call, which matters because some tests delete or
 * reload it. A step's scene has to end, usually through WatchToTheEnd, before the next step is
 * made.
 */
#include "IslandSceneTest.h"
#include "core/define/Item.h"
#include "design/DesignTables.h"
#include "design/island/IslandData.h"
#include "design/puzzle/RepelStageDatas.h"
#include "engine/async/WorkerPool.h"
#include "engine/draw/Camera.h"
#include "engine/files/WriteCut.h"
#include "engine/objects/Transform.h"
#include "engine/platform/Screen.h"
#include "guide/tutorials/FunctionReleaseManager.h"
#include "island/IslandCameraController.h"
#include "island/IslandFocus.h"
#include "island/IslandProgressController.h"
#include "island/IslandProgressManager.h"
#include "island/IslandSectionManager.h"
#include "island/NextProgressMarkers.h"
#include "island/NextProgressUI3DController.h"
#include "island/facilities/FacilityBaseController.h"
#include "island/quests/IslandQuests.h"
#include "save/UserData.h"
#include "save/island/Island.h"
#include "save/items/Item.h"
#include "save/puzzle/StageSaves.h"
#include "social/UserDataManager.h"
#include "ui/dialogs/PopupBase.h"

namespace {

struct RebuildingTest : IslandSceneTest {
    RebuildingTest() {
        // The build can end before the marks exist, and tests take the first mark without a check.
        RunUntil([&] { return !Island->Markers->NextProgressUI3DList.IsEmpty(); });
    }
    static int32_t IdOf(const char* key) { return GetTables().IslandMasterData->GetProgressIdFromObjectName(key); }
    static Data::UserData& Save() { return *Data::UserData::Instance(); }
    static bool IsPassed(int32_t id) { return Save().mIsland->IsPassedProgressId(id); }
    Ref<Transform> Place(const char* path) const {
        return Island->IslandRoot->GetTransform()->Find(Text("Places/") + path);
    }
    bool Shows(const char* path) const { return Place(path)->GetSceneObject()->IsActiveInHierarchy(); }
    void Make(int32_t id) {
        // A step that is a quest is passed by winning its fight, while the others are made at
        // their mark.
        IslandQuests::IsQuest(id) ? Beat(id) : Island->Markers->Make(id);
        WatchToTheEnd();
        EXPECT_TRUE(IsPassed(id));
    }
    // Marks the fight that this step requires as won.
    void Beat(int32_t id) {
        const auto step = GetTables().IslandMasterData->GetProgressDataFromId(id);
        const auto* boss = step->FindEvent(IslandData::eProgressType::BossQuest);
        const auto* repel = step->FindEvent(IslandData::eProgressType::RepelQuest);
        // A boss event names the puzzle stage directly. The parameter of a repel event is only an
        // index into the repel stages, which then name the stage. The step must have one of the
        // two events, since repel is used without a check.
        const int32_t stage = boss ? boss->param : GetTables().RepelStageMasterData->datas[repel->param]->puzzleStageId;
        Save().mStages->SetPuzzleStageClear(stage, 0, 0);
        EXPECT_TRUE(Island->Quests->Continue());
    }
    // Waits for the end of the scene. Closes the dialogs with presents, and takes the first design of each building.
    void WatchToTheEnd() {
        RunUntil(
            [&] {
                const Ref<PopupBase> dialog = Manager->CurrentPopup();
                // A dialog is left alone until it is playable. The design dialog needs a choice,
                // so its button is pressed instead of closing it.
                if (dialog && dialog->IsPlayable())
                    dialog->Id() == "SelectDesignPopup" ? Press("SelectDesignPopup/Decide") : dialog->Close();
                return !Island->mIsMakeProgress;
            },
            3000);
        Frames(2);
    }
};

TEST_F(RebuildingTest, AStepIsPaidForAndSavedBeforeItIsShown) {
    Save().mItem->SetAcorn(30);
    const int32_t id = IdOf("S0000_02"), price = GetTables().IslandMasterData->GetProgressPrice(id);
    // This object belongs to the state before the step. It is still visible below after the acorns
    // have gone, which shows that payment comes before the scene.
    ASSERT_TRUE(Shows("S0000_02/ObjectControl/OnToOff"));
    Island->Markers->Make(id);
    Frames(2);
    EXPECT_TRUE(Shows("S0000_02/ObjectControl/OnToOff")) << "the show has hardly begun";
    EXPECT_EQ(Save().mItem->Acorn(), 30 - price);
    Restart(); // in the middle of the scene
    // Reads the save again after the restart, so the checks below depend on what had been stored
    // before the scene could end.
    Save().Load(true);
    EXPECT_EQ(Save().mItem->Acorn(), 30 - price);
    EXPECT_TRUE(IsPassed(id));
}

// Interrupts the game at each change of a file. Afterwards the player has either the step and its present, or all their
// acorns.
TEST_F(RebuildingTest, AStepIsNeitherLostNorFree) {
    Save().mItem->SetAcorn(2000);
    // Everything must be written before the first cut. Otherwise writes left over from the setup
    // would be counted as changes made by the step.
    Save().SaveAll();
    FinishWorkers();
    bool isWhole = false;
    // Larger and larger steps, since copying the save at the end changes many files.
    for (int32_t changes = 0; !isWhole; changes += 1 + changes / 4) {
        SCOPED_TRACE(changes);
        // The round before may have lost or kept its step when the save was loaded, so the list is
        // refreshed before a step is taken from it.
        Island->Markers->UpdateProgressUI();
        const int32_t id = Island->Markers->ReleaseProgressList.First(), acorns = Save().mItem->Acorn();
        {
            // The cut lasts for this block only. The workers must finish inside it, so that writes
            // in the background meet the limit too, and loading below is not affected.
            const WriteCut cut(changes);
            Island->Markers->Make(id);
            Frames();
            FinishWorkers();
            isWhole = !WriteCut::WasReached();
        }
        // Taken from memory before the instance is deleted, because it is the count that a step
        // which was kept must have stored, present included.
        const int32_t after = Save().mItem->Acorn();
        Data::UserData::DeleteInstance();
        Save().Load(false);
        // If the step was lost, the old count must be back in full. If it was kept, the count
        // after payment must be there.
        EXPECT_EQ(Save().mItem->Acorn(), IsPassed(id) ? after : acorns);
        // The scene goes on in the running game whatever the files hold, and has to end before the
        // next round.
        WatchToTheEnd();
    }
    ExpectError("Interrupted system call");
}

TEST_F(RebuildingTest, TooFewAcornsChangeNothing) {
    Save().mItem->SetAcorn(1);
    const int32_t id = IdOf("S0000_02");
    Island->Markers->Make(id);
    // The answer to a step that is too dear is a popup, so the checks wait for it instead of
    // passing before the game has reacted.
    RunUntil([] { return PopupManager::Instance()->GetActivePopupCount() > 0; });
    EXPECT_FALSE(IsPassed(id));
    EXPECT_EQ(Save().mItem->Acorn(), 1);
}

TEST_F(RebuildingTest, AllOfAnOpenMarkTakesTheTap) {
    Save().mItem->SetAcorn(30);
    const Ref<NextProgressUI3DController> mark = Island->Markers->NextProgressUI3DList[0];
    Press("NextProgress/Block");
    RunUntil([&] { return mark->IsOpen(); });
    // Follows the press that opened the mark without a pause. It must not pay, although it lands
    // on the same place as the press that does.
    TouchDown("NextProgress/Block"); // the player taps twice by accident
    TouchUp();
    // Gives the accidental tap time to take effect, if it had one, before the acorns are compared.
    Frames(60);
    EXPECT_EQ(Save().mItem->Acorn(), 30);
    Press("NextProgress/Block");
    Frames(2);
    EXPECT_LT(Save().mItem->Acorn(), 30);
    WatchToTheEnd();
}

TEST_F(RebuildingTest, AStepOpensFeaturesAtOnce) {
    using Feature = FunctionReleaseManager::eFunction;
    const Ref<FunctionReleaseManager> features = FunctionReleaseManager::Instance();
    features->Init();
    // Without this check the last line could pass for a feature that was open from the start.
    ASSERT_FALSE(features->IsReleaseFunction(Feature::PlayPuzzle));
    Save().mItem->SetAcorn(30);
    Make(IdOf("S0000_02"));
    EXPECT_TRUE(features->IsReleaseFunction(Feature::PlayPuzzle));
}

// When a player returns, the island shows the next step.
TEST_F(RebuildingTest, TheIslandBeginsAtTheNextStep) {
    const int32_t next = IdOf("S0004_01");
    // Sets the steps by id and without looking at their conditions, up to but not including next,
    // which is thus the one left open.
    for (int32_t id = 1; id < next; ++id) Save().mIsland->SetProgress(0, id, false);
    Island->IsEndInit = false;
    Island->Build->Begin();
    RunUntil([&] { return Island->IsEndInit; });
    Frames();
    const Vector3 place = Island->Progress->GetProgressController(next)->GetProgressIconPosition();
    // The icon's place in the world is turned into screen coordinates, and may be up to 200 pixels
    // from the centre in each direction.
    const Vector3 seen = Island->Camera->WorldToScreen(place);
    EXPECT_NEAR(seen.x, Screen::Get().Width / 2.0, 200);
    EXPECT_NEAR(seen.y, Screen::Get().Height / 2.0, 200);
}

// The section must be marked as cleared. Otherwise, stories would still show its cat in trouble.
TEST_F(RebuildingTest, RestoredProgressKnowsItsSections) {
    const auto island = Save().mIsland->GetInfoPerIsland(0);
    // The steps go straight into the record and not through SetProgress. The list of cleared
    // sections must therefore come from AddProgress or the rebuild, with section 0 in it exactly
    // once.
    for (const auto& step : GetTables().IslandMasterData->ProgressGroupDic["S0000"])
        island->AddProgress(step->id, step->objectname);
    BuildAgain();
    EXPECT_EQ(island->ClearedSectionList, List<int32_t>{0});
}

// The old house stays visible until the new one has risen in its place.
TEST_F(RebuildingTest, AHousesPlaceIsNeverBare) {
    const auto house = Island->Sections->GetSectionDataFromSectionId(0)->BuildingInfoList[0];
    const auto stands = [](const Ref<SceneObject>& body) {
        // A building that is scaled down to almost nothing is still active, so its height is
        // tested as well.
        return body && body->IsActiveInHierarchy() && body->GetTransform()->LocalScale().y > 0.01f;
    };
    Save().mItem->SetAcorn(200);
    for (const char* key : {"S0000_05", "S0000_08"}) {
        // Stops one step before the one to be watched, so that Make can start it.
        Reach(key == Text("S0000_05") ? "S0000_04" : "S0000_07");
        Island->Markers->Make(IdOf(key));
        const Ref<SceneObject> old = Place("S0000_05/ObjectControl/OnToOff/HouseOld")->GetSceneObject();
        int32_t bare = 0;
        RunUntil(
            [&] {
                const Ref<PopupBase> dialog = Manager->CurrentPopup();
                if (dialog && dialog->IsPlayable()) Press("SelectDesignPopup/Decide");
                // Counts the frames in which none of the three bodies stands. Up to 5 are accepted
                // for the change from one body to another.
                bare += !stands(old) && !stands(house->UnderConstruction) && !stands(house->CompletionObject);
                return !Island->mIsMakeProgress;
            },
            3000);
        EXPECT_LT(bare, 6) << key;
    }
}

// Builds the whole island from the first step to the last, and checks that everything can be reached.
TEST_F(RebuildingTest, EveryStepCanBeMadeAndLeadsToTheNext) {
    Save().mItem->SetAcorn(9000);
    int32_t made = 0;
    while (!Island->Markers->ReleaseProgressList.IsEmpty()) {
        RunUntil([&] { return !Island->Markers->NextProgressUI3DList.IsEmpty(); });
        // Each step that is open must have its own mark, or the player could not reach it.
        ASSERT_EQ(Island->Markers->NextProgressUI3DList.Count(), Island->Markers->ReleaseProgressList.Count());
        Make(Island->Markers->ReleaseProgressList.First());
        // Ends the test if steps keep being offered without the list running out, as when a step
        // that was made comes up again.
        ASSERT_LT(++made, 300);
    }
    EXPECT_TRUE(IsPassed(GetTables().IslandMasterData->progressList.Last()->id));
    for (const auto& section : Island->Sections->SectionDataList) {
        EXPECT_TRUE(Island->Sections->IsSectionClear(section->SectionId)) << section->SectionId;
        // Some sections have no facility, so only those that have one must be open.
        EXPECT_TRUE(!section->FacilityController || section->FacilityController->IsOpenFacility) << section->SectionId;
    }
    const Ref<UserDataManager> counters = UserDataManager::Instance(); // all presents have been counted
    // The counters on the screen are kept apart from the save, so a present that was shown twice
    // or not at all would make them differ.
    EXPECT_EQ(counters->DisplayJewel(), Save().mItem->Jewel());
    EXPECT_EQ(counters->DisplayAcorn(), Save().mItem->Acorn());
}

// If the player skips the story, presents that it would have shown appear in a dialog afterwards. An example is the
// step that opens the post office.
TEST_F(RebuildingTest, ShowsEachPresentOfWhichNoStoryHasTold) {
    const auto step = GetTables().IslandMasterData->GetProgressDataFromId(IdOf("S0007_22"));
    // Only the presents remain in the step, so nothing in the scene can have told of them. This
    // changes the loaded design table itself, not a copy.
    step->eventlist.RemoveIf([](const auto& event) {
        return event.eventtypeid != IslandData::eProgressType::ReceiveLargePresent &&
               event.eventtypeid != IslandData::eProgressType::ReceiveSmallPresent;
    });
    int32_t presents = 0;
    const Task<> show = StartProcessTask(Island->Progress->PerformProgress(step->id));
    RunUntil([&] {
        const Ref<PopupBase> dialog = Manager->CurrentPopup();
        if (dialog && dialog->IsPlayable()) {
            // Each dialog is closed as it is counted, so that the next one can appear and the show
            // can end.
            ++presents;
            dialog->Close();
        }
        return !show.IsRunning();
    });
    EXPECT_EQ(presents, 2);
}

TEST_F(RebuildingTest, LeadsBackToWhereThePlayerLookedBeforeTheLastMark) {
    const Ref<IslandCameraController> camera = Island->CameraController;
    const auto mark = Island->Markers->NextProgressUI3DList.First();
    Vector3 place;
    // Two rounds are needed to tell the last place from the first. The view must return to where
    // it was at x = 5, not at x = -6.
    for (const float x : {-6.0f, 5.0f}) {
        Island->Focus->LookAt({x, 0, 6});
        Frames(120);
        // Read after the camera has had 120 frames to settle and before the mark moves it away.
        place = camera->GetPosition();
        Island->Markers->FocusProgressUI(mark);
        Frames(120);
        Island->Markers->CloseNextProgressUI3D(); // as when the player moves the view
        Frames(30);
    }
    Island->Focus->ReturnProgressPerform();
    Frames(120);
    EXPECT_LT(Distance(camera->GetPosition(), place), 0.5f);
}

} // namespace
