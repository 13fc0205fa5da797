/*
 * Takes the camera to a step of the progress and remembers where it came from. FocusProgress
 * stores that position and starts the move, GoToProgress also waits for its end, and
 * AfterFocusProgressPerform drops the stored position.
 */
#include "engine/frame/Time.h"
#include "engine/objects/Transform.h"
#include "island/IslandFocus.h"
#include "island/IslandProgressController.h"

// The camera goes to what is being rebuilt, and back.
namespace {
constexpr double LongestWay = 3;
}

bool IslandFocus::FocusProgress(const IslandProgressController& place, float zoom, Callback<> arrived) {
    const Ref<IslandCameraController> rig = mIsland.CameraController;
    if (!rig || !place.mDefaultCameraMove) return false;
    if (zoom < 0) zoom = place.mPerformCameraZoom;
    // Kept from the first of several steps in a row, so that a later one doesn't replace it with
    // the place of another step.
    if (!mBeforeProgressPosition.HasValue()) mBeforeProgressPosition = rig->GetPosition();
    MoveTo(place.GetProgressIconPosition() + TurnedByCamera(place.GetProgressPerformPositionOffset(false)), zoom,
           std::move(arrived), place.OffsetYForcusIcon);
    return true;
}

float IslandFocus::ZoomForMarks() const {
    const float zoom = mIsland.CameraController ? mIsland.CameraController->mTargetZoom : 0;
    // 0.6 stays as it is; 0.75 and 0.9 become 0.5.
    return zoom < NearestZoomOfMarks ? zoom : 0.5f;
}

Task<> IslandFocus::GoToProgress(const IslandProgressController& place, float zoom) {
    // Without a move there is no arrival to wait for.
    if (!FocusProgress(place, zoom)) co_return;
    const Ref<IslandCameraController> rig = mIsland.CameraController;
    const double begin = Time::Seconds();
    // Doesn't wait forever, since the player's touch may hold the camera elsewhere.
    co_await Until([=] { return !rig || rig->IsArrivedFocusPosition() || Time::Seconds() > begin + LongestWay; });
}

void IslandFocus::AfterFocusProgressPerform(const IslandProgressController& place) {
    mBeforeProgressPosition = {};
    if (place.mDefaultCameraMove) LeavePlayerAt(place.GetProgressPerformPosition());
}
