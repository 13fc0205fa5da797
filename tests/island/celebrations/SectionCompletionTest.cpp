/*
 * Plays the celebration that brings visitors by ship when a section is complete, and checks the
 * island afterwards. Begin starts the timeline as a background task that sets IsOver at its end,
 * and the tests run frames until then or press skip. ExpectIslandAsBefore holds the checks that
 * the tests share: camera, screen, leftover objects and visitors. Other tests count the guests at
 * each newly opened place and look for cats that jump.
 */
#include "../IslandSceneTest.h"
#include "app/UIRoot.h"
#include "app/states/GameStateManager.h"
#include "design/DesignTables.h"
#include "design/island/IslandData.h"
#include "engine/cameras/CameraBrain.h"
#include "engine/objects/Transform.h"
#include "island/IslandCameraController.h"
#include "island/IslandSectionManager.h"
#include "island/celebrations/ShipController.h"
#include "island/celebrations/TouristAddPerformanceTimelineController.h"
#include "island/companions/IslandCompanions.h"
#include "island/companions/MewkinTouristController.h"
#include "island/facilities/FacilityBaseController.h"
#include "save/UserData.h"
#include "save/island/Island.h"

namespace {

// The member initializers use Island, which the base constructor must therefore have set up
// already.
struct SectionCompletionTest : IslandSceneTest {
    using Arrival = TouristAddPerformanceTimelineController;
    using Cat = Ref<MewkinTouristController>;

    Ref<Transform> Place = Island->PerformanceRoot->GetTransform()->Find("Arrival");
    // The number of cats before the first celebration. It is taken once per test and stays the
    // same when a test begins several scenes.
    int32_t Visitors = Island->Companions->MewkinTouristList.Count();
    // Set by the coroutine of Begin. A test that begins another scene must clear it first, or its
    // wait would end at once.
    bool IsOver = false;

    // Only starts the scene for the given step and returns. The caller has to run frames until
    // IsOver is set.
    void Begin(const char* step = "S0000_17") {
        const int32_t id = GetTables().IslandMasterData->GetProgressIdFromObjectName(step);
        StartTask(Island, [](Ref<Arrival> arrival, int32_t id, bool* isOver) -> Task<> {
            co_await arrival->PlayTimelineRoutine(id);
            *isOver = true;
        }(Place->GetComponent<Arrival>(), id, &IsOver));
    }
    // Returns the distance of a cat from the nearest spot of the place.
    static float Distance(const Cat& cat, const Ref<FacilityBaseController>& place) {
        // Starts with a huge value, so a place without spots counts as far away and no cat is
        // taken for its guest.
        float least = 1e9f;
        for (const Ref<Transform>& spot : place->GetSceneObject()->GetComponents<Transform>(Search::Below, true))
            least = std::min(least, (spot->Position() - cat->GetTransform()->Position()).Length());
        return least;
    }
    // Counts how often a cat jumps to another place within these frames.
    int32_t Leaps(int32_t frames) {
        // The farthest a cat may move from one frame to the next before it counts as a leap.
        constexpr float Most = 1;
        Dict<Cat, Vector3> places = Dict<Cat, Vector3>::Empty();
        int32_t leaps = 0;
        for (int32_t i = 0; i < frames; ++i) {
            for (const Cat& cat : Island->Companions->MewkinTouristList) {
                const Vector3 now = cat->GetTransform()->Position();
                // A cat seen for the first time has no earlier place, so its arrival is no leap.
                // With 200 frames, a cat that is there throughout is compared 199 times.
                if (const Vector3* before = places.Find(cat)) leaps += (now - *before).Length() > Most;
                places.Put(cat, now);
            }
            Frames(1);
        }
        return leaps;
    }
    // Expects the scene to be over already. It runs frames itself while it waits for the number of
    // visitors to rise above Visitors.
    void ExpectIslandAsBefore() {
        EXPECT_FALSE(Island->IsPlayTouristAddPerformanceTimeline);
        EXPECT_EQ(Island->CameraController->Brain()->BlendSeconds, IslandCameraController::DefaultBlendSeconds);
        EXPECT_FALSE(Place->Find("Screen/Frame/Skip")->GetSceneObject()->IsActive());
        EXPECT_FALSE(Place->Find("Screen/CutIn")->GetSceneObject()->IsActive());
        EXPECT_EQ(Place->ChildCount(), 4); // all objects of the celebration are gone
        RunUntil([&] { return Island->Companions->MewkinTouristList.Count() > Visitors; });
        // A cat left in this state would still be waiting for a scene that has ended.
        for (const auto& cat : Island->Companions->MewkinTouristList)
            EXPECT_FALSE(cat->CheckTouristState(MewkinTouristController::TouristStates::EVENT_PERFORM_WAIT));
    }
};

TEST_F(SectionCompletionTest, BringsVisitorsWhoCelebrateAndStay) {
    Begin();
    RunUntil([&] { return IsOver; }, 3000);
    Frames(2);
    ExpectIslandAsBefore();
    const Ref<ShipController> ship = Place->Find("Ship")->GetComponent<ShipController>();
    // The scene ends while the ship is still there, so its departure must not depend on the
    // timeline.
    EXPECT_TRUE(ship->CheckCurrentState(ShipController::State::IDLE));
    RunUntil([&] { return ship->CheckCurrentState(ShipController::State::NONE); }, 3000); // the ship leaves by itself
}

TEST_F(SectionCompletionTest, AFewVisitorsComeWithoutAParty) {
    const auto arrival = StartTask(Island, Place->GetComponent<Arrival>()->AddVisitors(3));
    RunUntil([&] { return !arrival.IsRunning(); }, 3000);
    ExpectIslandAsBefore();
    // Without a party the number is exact, while the shared check only asks for more visitors than
    // before.
    EXPECT_EQ(Island->Companions->MewkinTouristList.Count(), Visitors + 3);
}

TEST_F(SectionCompletionTest, FillsThePlaceThatHasOpened) {
    const Ref<GameStateManager> screen = GameStateManager::Instance(); // covers the place
    screen->SetEnabled(false);
    const auto root = StartProcessTask(AddressablePseudo::Instance()->LoadAssetAsync<Template>("UIRoot"));
    RunUntil([&] { return !root.IsRunning(); });
    // The result of the loading task can only be read after it has ended, hence the wait above.
    screen->mUIRoot = Instantiate((*root.Result())->Get<UIRoot>());
    constexpr struct {
        const char* Last;
        int32_t Guests; // cats that sit, dance or queue there when the scene begins
    } places[] = {{"S0000_17", 7}, {"S0002_09", 3}, {"S0003_08", 4}, {"S0006_08", 5},
                  {"S0009_08", 4}, {"S0010_08", 5}, {"S0013_08", 6}};
    // Progress is only ever added in this loop, so the table has to run from earlier to later
    // steps. A later place put first would leave steps behind that the next scene should not have.
    for (const auto& one : places) {
        SCOPED_TRACE(one.Last);
        const auto& steps = GetTables().IslandMasterData->progressList;
        const int32_t end = GetTables().IslandMasterData->GetProgressIdFromObjectName(one.Last);
        // Takes in the steps up to and including the last one of this place, so that the scene
        // finds its section just completed.
        for (const auto& step : steps)
            if (step->id <= end)
                Data::UserData::Instance()->mIsland->GetInfoPerIslandSelected()->AddProgress(step->id,
                                                                                             step->objectname);
        IsOver = false;
        // Remembers who was there already, so that cats from earlier rounds aren't counted as
        // guests of this place.
        const List<Cat> before = Island->Companions->MewkinTouristList;
        Begin(one.Last);
        RunUntil([&] { return IsOver; }, 3000);
        const auto place = Island->Sections->GetSectionData(end)->FacilityController;
        EXPECT_TRUE(place->IsOpenFacility);
        int32_t guests = 0;
        // Counts a cat if it is new, is performing and stands less than 0.5 from one of the
        // place's spots. A newcomer who merely walks past does not count.
        for (const Cat& cat : Island->Companions->MewkinTouristList)
            guests += !before.Contains(cat) && cat->IsPerforming() && Distance(cat, place) < 0.5f;
        EXPECT_EQ(guests, one.Guests);
    }
}

TEST_F(SectionCompletionTest, CanBeSkippedAtAnyMoment) {
    // The moments range from the first frame to late in the scene, so the skip meets different
    // stages of it.
    for (const int32_t frames : {1, 150, 420, 600, 800, 940}) {
        SCOPED_TRACE(frames);
        IsOver = false;
        Begin();
        Frames(frames);
        // If the scene had ended by itself, the skip would not be tested, and the later moments
        // would have to be chosen anew.
        ASSERT_FALSE(IsOver);
        Press("Screen/Skip");
        RunUntil([&] { return IsOver; }, 30);
        Frames(2);
        EXPECT_FALSE(Island->CameraController->Brain()->IsBlending()) << "the island is back at once";
        ExpectIslandAsBefore();
        // Cats must walk on from where the skip has left them. One moved afterwards would show up
        // here as a leap.
        EXPECT_EQ(Leaps(200), 0);
    }
}

} // namespace
