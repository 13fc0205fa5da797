/*
 * Checks how reaching a stage opens a feature and how the tutorial for it gets queued. The fixture
 * replaces the design table with two rows, one already reached and one out of reach, and the tests
 * then change the table or the save. Requests travel in two steps: the feature manager puts them
 * in a backup list, and CheckTutorialRequest later moves them to the list that is played from.
 */
#include "guide/tutorials/FunctionReleaseManager.h"

#include "core/define/IslandTutorialData.h"
#include "design/DesignTables.h"
#include "design/island/ReleaseFunctionData.h"
#include "engine/testing/GameTest.h"
#include "guide/tutorials/TutorialUIManager.h"
#include "save/UserData.h"
#include "save/player/Player.h"

using Feature = FunctionReleaseManager::eFunction;
using Tutorial = Define::IslandTutorialData::Id;

// The two managers are fetched before the constructor's body runs, so they exist before the save
// is loaded and the table replaced. Neither may be expected to have read these before a test calls
// it.
struct FunctionReleaseManagerTest : GameTest {
    FunctionReleaseManagerTest() {
        Data::UserData::Instance()->Load(true);
        const auto table = New<ReleaseFunctionData>();
        table->functionlist = List<Shared<ReleaseFunctionData::FunctionData>>::Empty();
        // The stage -100 counts as reached with a fresh save and 100 doesn't, so Shop opens on
        // Init and DressUp stays closed.
        for (const auto& [feature, stage] : {std::pair(Feature::Shop, -100), std::pair(Feature::DressUp, 100)}) {
            const auto row = table->functionlist.Add(New<ReleaseFunctionData::FunctionData>());
            row->id = static_cast<int32_t>(feature);
            row->releasetype = 1;
            row->param2 = stage;
        }
        table->Initialize();
        GetTables().ReleaseFunctionMasterData = table;
    }
    // Makes the feature available, as if the player had reached its stage.
    static void Reach(Feature feature) {
        GetTables().ReleaseFunctionMasterData->GetFunctionData_Id(static_cast<int32_t>(feature))->param2 = -100;
    }
    const Ref<FunctionReleaseManager> Features = FunctionReleaseManager::Instance();
    const Ref<TutorialUIManager> Tutorials = TutorialUIManager::Instance();
};

TEST_F(FunctionReleaseManagerTest, StagesOpenFeaturesAndQueueTheirTutorials) {
    EXPECT_FALSE(Features->IsReleaseFunction(Feature::Shop)); // not initialised yet
    Features->Init();
    EXPECT_TRUE(Features->IsReleaseFunction(Feature::Shop));
    EXPECT_FALSE(Features->IsReleaseFunction(Feature::DressUp));
    EXPECT_TRUE(Tutorials->RequestFunctionBackupList.Contains(Tutorial::Shop));
    // A request in the backup list is enough for IsRequested, while FindRequest doesn't see it
    // yet.
    EXPECT_TRUE(Tutorials->IsRequested());
    EXPECT_FALSE(Tutorials->FindRequest(Tutorial::Shop)); // the home queues the lesson later

    Reach(Feature::DressUp);
    Features->ReleaseFunctions();
    EXPECT_TRUE(Features->IsReleaseFunction(Feature::DressUp));
    Tutorials->CheckTutorialRequest(false);
    // DressUp comes first although Shop was requested earlier, and the head of the list becomes
    // the current request.
    EXPECT_EQ(Tutorials->RequestFunctionList, (List<Tutorial>{Tutorial::DressUp, Tutorial::Shop}));
    EXPECT_EQ(Tutorials->RequestFunction, Tutorial::DressUp);
}

TEST_F(FunctionReleaseManagerTest, TheSecondTutorialOfBuildingsFollowsTheFirst) {
    EXPECT_FALSE(Tutorials->IsRequested());
    Data::UserData::Instance()->mPlayer->IslandTutorialFlag.On(static_cast<int32_t>(Tutorial::MirelBuildingGet));
    // Nothing has been queued, as the empty list below shows. The saved flag of the first tutorial
    // alone makes the second one due, and CheckTutorialRequest then queues it.
    EXPECT_TRUE(Tutorials->IsRequested());
    EXPECT_TRUE(Tutorials->RequestFunctionList.IsEmpty());
    Tutorials->CheckTutorialRequest(false);
    EXPECT_TRUE(Tutorials->FindRequest(Tutorial::MirelBuildingGet2));
}
