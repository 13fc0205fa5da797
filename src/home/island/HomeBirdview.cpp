/*
 * Holds the home in one state while the island's camera is on its way to the bird's-eye view or
 * has reached it. The camera alone decides the end: the coroutine asks IsUp once per frame, shows
 * the map before the first wait and hides it after the last.
 */
#include "home/island/HomeBirdview.h"

#include "analytics/IslandLogs.h"
#include "engine/frame/Time.h"
#include "home/island/MapUIController.h"
#include "island/IslandCameraController.h"
#include "island/IslandManager.h"
#include "island/companions/HiddenCompanions.h"

using CameraState = IslandCameraController::CameraState;

static bool IsUp() {
    const Ref<IslandManager> island = IslandManager::HasInstance() ? IslandManager::Instance() : nullptr;
    return island && island->CameraController &&
           (island->CameraController->CheckCameraState(CameraState::TO_BIRDVIEW) ||
            island->CameraController->CheckCameraState(CameraState::BIRDVIEW));
}

bool HomeBirdview::IsDue() { return IsUp(); }

Task<> HomeBirdview::OnBirdview_Enter(HomeGame& home) {
    const Ref<MapUIController> map = home.GetSceneObject()->GetComponent<MapUIController>(Search::Below, true);
    ActionLog::Send_panorama_enter({});
    float seconds = 0; // real time while the game is visible
    if (map) map->Show();
    // Lives in the coroutine's frame, so it spans all the waits below and is destroyed only when
    // the state ends.
    const HiddenCompanions hidden(*IslandManager::Instance());
    while (IsUp()) {
        co_await Frame();
        seconds += Time::RealDelta();
    }
    // Without a map the icons count as shown (1). The cast cuts off fractions, so 12.9 seconds are
    // sent as 12.
    ActionLog::Send_panorama_out(
        {.icon_on = !map || map->IsIconDisp() ? 1 : 2, .panorama_time = static_cast<int32_t>(seconds)});
    if (map) map->Hide();
}
