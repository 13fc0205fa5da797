/*
 * Checks two things about the post office in section 7: when its airship can be seen, and how its
 * owner deals with visitors who bring letters. The airship test plays the arrival and the
 * departure directly as tasks. The letter test places a visitor at the counter and follows the
 * owner from busy to free again.
 */
#include "IslandSceneTest.h"
#include "design/DesignTables.h"
#include "design/island/IslandData.h"
#include "engine/navigation/NavigationAgent.h"
#include "engine/objects/Transform.h"
#include "island/IslandSectionManager.h"
#include "island/celebrations/PostAirShipController.h"
#include "island/companions/IslandCompanions.h"
#include "island/companions/MewkinTouristController.h"
#include "island/facilities/FacilityBaseController.h"
#include "island/residents/IslandResidents.h"
#include "island/residents/MewkinResidentController.h"
#include "island/sections/IslandSection0007Controller.h"
#include "save/UserData.h"

namespace {

struct PostOfficeTest : IslandSceneTest {
    using Perform = IslandSection0007Controller::UniquePerformType;
    static constexpr int32_t Office = 7;

    Ref<IslandSection0007Controller> Section() const {
        return Island->Sections->GetSectionDataFromSectionId(Office).As<IslandSection0007Controller>();
    }
    bool ShowsShip() const { return Section()->AirShip() && Section()->AirShip()->GetSceneObject()->IsActive(); }
    void Play(Perform what) {
        // Waits for the whole performance, so that a check after Play sees its final state and not
        // a moment on the way.
        const Task<> show = StartProcessTask(Section()->UniquePerform(static_cast<int32_t>(what), nullptr));
        RunUntil([&] { return !show.IsRunning(); });
    }
};

TEST_F(PostOfficeTest, ItsAirshipIsAwayBetweenTwoSteps) {
    Reach("S0007_09");
    // ShowsShip is also false while there is no ship at all, so without this wait the next check
    // would prove nothing.
    RunUntil([&] { return static_cast<bool>(Section()->AirShip()); });
    Frames(3);
    EXPECT_FALSE(ShowsShip()) << "it has left with the first letters";
    Play(Perform::ShipArrive);
    EXPECT_TRUE(ShowsShip());
    Play(Perform::ShipDeparture);
    EXPECT_FALSE(ShowsShip());
}

// The owner finishes each letter, even if the visitor disappears.
TEST_F(PostOfficeTest, ItsOwnerTakesEachLetterAndIsFreeAgain) {
    Reach("S0007_22");
    const auto host = [&] { return Island->Residents->HostOf(Office); };
    RunUntil([&] { return static_cast<bool>(host()); });
    const Ref<FacilityBaseController> counter = Island->Sections->GetFacilityController(Office);
    // The first visitor stays to the end, the second is destroyed while the owner is serving it.
    for (const bool stays : {true, false}) {
        Island->Companions->RemoveMewkinTouristAll(); // other visitors may have letters as well
        Island->Companions->CreateMewkinTourist(9000, 0);
        // The owner must be free first. Otherwise the wait for a busy owner could be met by work
        // for an earlier visitor.
        RunUntil([&] { return !host()->IsBusy() && !Island->Companions->MewkinTouristList.IsEmpty(); });
        const Ref<MewkinTouristController> visitor = Island->Companions->MewkinTouristList.First();
        visitor->Agent->Warp(counter->TargetWayPoint->Position());
        visitor->GetTransform()->SetPosition(counter->TargetWayPoint->Position());
        counter->ChangeTarget(visitor);
        RunUntil([&] { return host()->IsBusy(); });
        // This comes after the owner has become busy, so the visitor vanishes in the middle of the
        // exchange.
        if (!stays) Destroy(visitor->GetSceneObject());
        RunUntil([&] { return !host()->IsBusy(); });
        // A destroyed visitor cannot be asked, so that check comes first. One that stayed must
        // finish before the next round removes it.
        RunUntil([&] { return !visitor || !visitor->IsPerforming(); });
        // Nothing may be left in the owner's hand, even when the visitor could not finish its
        // part.
        EXPECT_FALSE(host()->RightHand.BaseObject);
    }
}

} // namespace
