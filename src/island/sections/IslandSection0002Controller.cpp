/*
 * Runs the lesson that shows the island from above. UniquePerform first has the monster icons made
 * and the focus set, then raises the camera through FromAbove, waits for it to arrive and starts
 * the lesson.
 */
#include "island/sections/IslandSection0002Controller.h"

#include "core/Attempt.h"
#include "engine/frame/Time.h"
#include "guide/tutorials/HeldInput.h"
#include "guide/tutorials/IslandLessons.h"
#include "home/HomeGame.h"
#include "home/island/MapUIController.h"
#include "island/IslandCameraController.h"
#include "island/IslandFocus.h"
#include "island/IslandManager.h"
#include "island/companions/HiddenCompanions.h"
#include "island/quests/IslandSectionQuestController.h"

COMPONENT(IslandSection0002Controller, BASE(IslandSectionBaseController), FIELD(BirdViewTutorialPos));

namespace {

// Shows the island from above, and returns to the ground however the lesson ends.
struct FromAbove {
    explicit FromAbove(IslandManager& island) : Hidden(island) {
        Rig = island.CameraController;
        if (HomeGame::IsExist())
            Map = HomeGame::Instance()->GetSceneObject()->GetComponent<MapUIController>(Search::Below, true);
        Rig->SwitchToBirdview();
        if (Map) Map->Show();
    }
    ~FromAbove() {
        const auto hideMap = [this] {
            if (Map) Map->Hide();
        };
        const auto land = [this] {
            if (Rig) Rig->SwitchFromBirdView();
        };
        Attempt("The end of the view from above", hideMap, land);
    }
    FromAbove(const FromAbove&) = delete;

    // Members are destroyed in reverse order after the destructor's body, so input is held until
    // the map, the camera and the companions have been dealt with.
    HeldInput Held; // or the back key would lead down again
    HiddenCompanions Hidden;
    Ref<IslandCameraController> Rig;
    Ref<MapUIController> Map;
};

} // namespace

Task<> IslandSection0002Controller::UniquePerform(int32_t param, Ref<IslandProgressController> /*place*/) {
    constexpr double Longest = 5;
    const Ref<IslandManager> island = IslandManager::Instance();
    if (param != static_cast<int32_t>(UniquePerformType::BirdViewTutorial) || !island->CameraController) co_return;
    // Each icon is awaited before the camera rises, so that it is there when the view opens.
    for (const auto& quest : island->IslandRoot->GetComponents<IslandSectionQuestController>(Search::Below, true))
        if (quest->SectionId == OpenRepelSectionId) co_await quest->CreateMonsterIcon();
    island->Focus->LookAt(BirdViewTutorialPos);

    // Lives until the coroutine ends. Its destructor brings the camera down after the lesson, and
    // also when an await throws.
    const FromAbove view(*island);
    const double begin = Time::Seconds();
    co_await Frame();
    // Ends when the camera arrives, when it is gone, or after 5 seconds, so that a camera that
    // never reports its arrival can't hold up the lesson.
    co_await Until([rig = view.Rig, begin] {
        return !rig || rig->CheckCameraState(IslandCameraController::CameraState::BIRDVIEW) ||
               Time::Seconds() > begin + Longest;
    });
    co_await IslandLessons::DoTutorialBirdView();
}
