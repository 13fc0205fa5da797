/*
 * Flies the ship of the post away and back, and counts the callbacks that report each stage. The
 * fixture loads the template and keeps one instance in Ship. The tests then start flights,
 * interrupt them or request them on an inactive ship, and check that each accepted request is
 * answered once.
 */
#include "assets/ResManager.h"
#include "engine/objects/Instantiate.h"
#include "engine/objects/Template.h"
#include "island/celebrations/PostAirShipController.h"
#include "ui/PopupTest.h"

struct PostAirShipTest : PopupTest {
    using State = PostAirShipController::PostAirShipAnimState;
    Ref<PostAirShipController> Ship;

    PostAirShipTest() {
        const auto make = [&](const Shared<Template>& made) { Ship = Instantiate(made->Get<PostAirShipController>()); };
        // Loading ends in a callback, so the constructor waits below until Ship is set. The tests
        // can then use it at once.
        ResManager::Instance()->AddressableLoadAsset<Template>("PostAirShip", {Process, make},
                                                               ResManager::CachePriority::Scene);
        RunUntil([&] { return static_cast<bool>(Ship); });
    }
};

TEST_F(PostAirShipTest, TellsOnceWhenItHasLeftAndComeBack) {
    int left = 0, returned = 0, boarded = 0;
    Ship->Departure(0, {Process, [&] { ++boarded; }}, {Process, [&] { ++left; }});
    Frames(2);
    // Adds 100 instead of 1, so that a wrongly accepted request can't be mistaken for the first:
    // left would not be 1 at the end.
    Ship->Departure(0, {}, {Process, [&] { left += 100; }}); // ignored, since the ship is already leaving
    RunUntil([&] { return left > 0; }, 1000);
    Ship->Arrival(0, {Process, [&] { ++returned; }});
    RunUntil([&] { return Ship->IsIdle(); }, 1000);
    // Gives a second, unwanted callback time to show up in the counts.
    Frames(10);
    EXPECT_EQ(boarded, 1);
    EXPECT_EQ(left, 1);
    EXPECT_EQ(returned, 1);
}

TEST_F(PostAirShipTest, LeavesAlsoWhileItIsStillComing) {
    int returned = 0, left = 0;
    Ship->Arrival(0, {Process, [&] { ++returned; }});
    Frames(5);
    Ship->Departure(0, {}, {Process, [&] { ++left; }});
    Frames(5);
    // The interrupted arrival has already been reported, while the departure is still under way.
    EXPECT_EQ(returned, 1);
    EXPECT_EQ(left, 0);
    EXPECT_TRUE(Ship->IsDeparture());
    RunUntil([&] { return left > 0; }, 1000);
}

TEST_F(PostAirShipTest, NobodyWaitsForOneThatIsNotThere) {
    int left = 0, first = 0;
    Ship->Arrival(0, {Process, [&] { ++first; }});
    Frames(2);
    Ship->SetAnimState(State::DEPARTURE); // ends the return flight
    // No frame passes after the change of state, so the callback must run within SetAnimState.
    EXPECT_EQ(first, 1);
    Ship->GetSceneObject()->SetActive(false);
    Ship->Idle();
    Ship->Arrival(0, {Process, [&] { ++left; }});
    // An inactive ship can't fly, so Arrival must answer at once or its caller would wait forever.
    // Here left counts this second arrival.
    EXPECT_EQ(left, 1);
}
