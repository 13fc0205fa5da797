#pragma once

#include "engine/async/Task.h"
#include "engine/values/Bounds.h"
#include "island/IslandCameraController.h"
#include "island/IslandManager.h"

namespace engine {
class Texture;
}
class IslandProgressController;

// Moves the island's camera to places of interest, limits where it may go, and tells whether icons may show over the
// island.
class IslandFocus : public IslandConcern {
public:
    using IslandConcern::IslandConcern;
    using CameraState = IslandCameraController::CameraState;
    static constexpr float DEFAULT_DAMPING = 0.5f, AFTER_PROGRESS_DAMPING = 1.25f;
    static constexpr float NearestZoomOfMarks = 0.75f; // nearer than this there is no room for marks
    static constexpr float PROGRESS_PERFORM_RETURN_THRESHOLD = 40;
    static constexpr Vector3 AfterPosOffsetProgressPerform{12, 23, -32};

    Bounds IslandBounds, IslandBoundsBirdView;
    Nullable<Vector3> mBeforeProgressPosition; // where the camera was before it went to a place that is being rebuilt

    // Moves the camera with this damping. The position is that of the camera, as all offsets of the island are, and its
    // height is ignored.
    void Focus(Vector3 cameraPlace, float damping);
    void SetCameraDumping(float damping);
    // Moves the camera, which follows the ground on its way. Without a camera, it calls arrived at once.
    void MoveTo(Vector3 cameraPlace, float zoom = 0, Callback<> arrived = {}, float offsetY = 0);
    // Moves the camera so that this place of the island is in the middle of the view.
    void LookAt(Vector3 place, float zoom = 0, Callback<> arrived = {});
    // Shows somebody at this place above a banner, also outside of the bounds for the player. End it with
    // LeavePlayerAt.
    void Introduce(Vector3 place, Callback<> arrived = {});
    // Moves the view near this place, from where the player goes on. In a tall window it keeps away from the shore, or
    // half of the view would be sea.
    void LeavePlayerAt(Vector3 place);
    float TallnessOfWindow() const; // 0 for a square or a wide one, 1 for one that is twice as high as wide
    // Turns an offset by the camera's heading. It is given for a camera that looks along the z axis.
    Vector3 TurnedByCamera(Vector3 offset) const;
    void MoveCameraForReleaseArea(Vector3 cameraPlace);
    void MoveCameraForCompleteArea(Vector3 cameraPlace) { MoveTo(cameraPlace); }
    // Moves the camera to what a step of the progress changes. A zoom below 0 stands for that of the step. Returns
    // false if the camera stays where it is, and then never calls arrived.
    bool FocusProgress(const IslandProgressController& place, float zoom, Callback<> arrived = {});
    // Returns the present zoom, but 0.5 where that leaves no room for marks.
    float ZoomForMarks() const;
    // Does the same as FocusProgress, and waits for the end, but not forever.
    Task<> GoToProgress(const IslandProgressController& place, float zoom = -1);
    // Leaves the view at what has been rebuilt there, since the next steps are near.
    void AfterFocusProgressPerform(const IslandProgressController& place);
    // Moves the camera back to where it was before the step.
    void ReturnProgressPerform();
    // Returns the point of the ground that the camera looks at, at most 300 units away.
    Vector3 CalculatePositionCameraOrigin() const;

    // Renders what a virtual camera sees of the island, blurred, as the background of a stage. If view is null, it
    // renders the present view. Returns null without a blur effect.
    Shared<Texture> CapturePuzzleBg(const Ref<VirtualCamera>& view);
    Ref<VirtualCamera> GetPuzzleBgCamera(int32_t cameraId) const; // null for an unknown id

    // Computes the camera's bounds from the regions in the scene.
    void InitIslandBounds();

    bool IsDispIcon3D() const { return !IsPhotoMode() && IsDispIcon3D_TapMonster(); }
    bool IsDispIcon3D_TapMonster() const;
    bool AreMarksShown() const; // whether marks show over what can be rebuilt or found
    bool IsDispMewkinEmotionEffect() const;
    // True if the header's counters would cover most of a sign at this place.
    bool IsBehindCounters(Vector3 place) const;
    bool IsPhotoMode() const {
        return CheckCameraState(CameraState::ISLAND_FOCUS) || CheckCameraState(CameraState::TPS_AVATAR);
    }
    bool CheckCameraState(CameraState state) const;

private:
    bool IsFreeOfOthers() const;

    Bounds m_Lands; // including those that are still closed
};
