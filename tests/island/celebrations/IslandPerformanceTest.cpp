/*
 * Starts performances that live under the island's PerformanceRoot, presses the skip button and
 * checks what remains. One test compares house, sky and music with the finished island, the other
 * looks at where the camera ends up. Both must let the scene begin before they skip it, and then
 * wait for its coroutine to end.
 */
#include "../IslandSceneTest.h"
#include "assets/SoundHelper.h"
#include "assets/SoundManager.h"
#include "design/DesignTables.h"
#include "design/island/IslandData.h"
#include "engine/objects/Transform.h"
#include "island/IslandCameraController.h"
#include "island/IslandMusic.h"
#include "island/IslandSectionManager.h"
#include "island/IslandSky.h"
#include "island/celebrations/IslandPerformance.h"
#include "save/UserData.h"
#include "save/island/Island.h"

struct IslandPerformanceTest : IslandSceneTest {};

// The scene shows the island in an earlier state. If it is skipped, the current state must return.
TEST_F(IslandPerformanceTest, LeavesTheIslandAsItIsWhenItIsSkipped) {
    for (const auto& step : GetTables().IslandMasterData->progressList)
        Data::UserData::Instance()->mIsland->SetProgress(0, step->id, false);
    // The saved progress must be complete before InitBuilding, which builds the section from it.
    // The finished house appears some time later.
    const auto section = Island->Sections->GetSectionDataFromSectionId(0);
    section->InitBuilding();
    // Asks the section again at each call, since the object may be replaced while the scene runs.
    const auto house = [&] { return section->BuildingInfoList[0]->CompletionObject; };
    RunUntil([&] { return static_cast<bool>(house()); });

    bool isOver = false;
    const Ref<Transform> place = Island->PerformanceRoot->GetTransform()->Find("IslandComplete");
    // Passes its values as parameters, because a coroutine keeps those in its frame, while
    // captures would vanish with the temporary lambda.
    StartTask(Island, [](Ref<IslandPerformance> show, bool* isOver) -> Task<> {
        co_await show->Perform();
        *isOver = true;
    }(place->GetComponent<IslandPerformance>(), &isOver));
    // Only a hidden house shows that the earlier state is on display. A skip before that would
    // prove nothing about its return.
    RunUntil([&] { return !house()->IsActive(); }, 1000);
    const Text music = SoundManager::Instance()->GetPlayBGM();
    Press("Screen/Skip");
    RunUntil([&] { return isOver; }, 3);
    EXPECT_TRUE(house()->IsActive());
    EXPECT_EQ(Island->Sky->Evening, 0);
    EXPECT_EQ(music, "RC_BGM_006");
    List<Text> songs; // the scene's music may be one of the home's songs, which then continues
    for (const int32_t song : IslandMusic::GetIslandBgms()) songs.Add(SoundHelper::BGM_IdToAddress(song));
    EXPECT_TRUE(songs.Contains(SoundManager::Instance()->GetPlayBGM()));
}

TEST_F(IslandPerformanceTest, LeadsToTheNewLandAlsoWhenItIsSkipped) {
    const Ref<Transform> place = Island->PerformanceRoot->GetTransform()->Find("ReleaseArea2");
    // Here the task handle tells when the scene is over, so no flag is needed.
    const auto show = StartTask(Island, place->GetComponent<IslandPerformance>()->Perform());
    Frames(10);
    Press("Screen/Skip");
    RunUntil([&] { return !show.IsRunning(); }, 3);
    EXPECT_GT(Island->CameraController->GetPosition().x, 20);
}
