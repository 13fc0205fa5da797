#pragma once

#include "engine/async/Task.h"
#include "engine/values/Bounds.h"
#include "island/IslandCameraController.h"
#include "island/IslandManager.h"

namespace engine {
class Texture;
}
class IslandProgressController;

// Where the camera of the island goes, how far it may go, and whether icons show over the island now.
class IslandFocus : public IslandConcern {
public:
    using IslandConcern::IslandConcern;
    using CameraState = IslandCameraController::CameraState;
    static constexpr float DEFAULT_DAMPING = 0.5f, AFTER_PROGRESS_DAMPING = 1.25f;
    static constexpr float NearestZoomOfMarks = 0.75f; // from here on there is no place for them
    static constexpr float PROGRESS_PERFORM_RETURN_THRESHOLD = 40;
    static constexpr Vector3 AfterPosOffsetProgressPerform{12, 23, -32};

    Bounds IslandBounds, IslandBoundsBirdView;
    Nullable<Vector3> mBeforeProgressPosition; // where the camera stood before it went to what is being rebuilt

    // The place is that of the camera, as all offsets of the island are; its height does not count.
    void Focus(Vector3 cameraPlace, float damping);
    void SetCameraDumping(float damping);
    // Follows the ground on its way. The call comes at once where there is no camera.
    void MoveTo(Vector3 cameraPlace, float zoom = 0, Callback<> arrived = {}, float offsetY = 0);
    // So that this place of the island is in the middle of the picture.
    void LookAt(Vector3 place, float zoom = 0, Callback<> arrived = {});
    // So that whoever stands there is seen above a banner, also beyond what the player may look at. End it with
    // LeavePlayerAt.
    void Introduce(Vector3 place, Callback<> arrived = {});
    // Near this place, from where the player goes on by himself. A tall window doesn't show him sea by half.
    void LeavePlayerAt(Vector3 place);
    float TallnessOfWindow() const; // 0 for a square or a wide one, 1 for one that is twice as high as wide
    // An offset is given for a camera that looks along the z axis.
    Vector3 TurnedByCamera(Vector3 offset) const;
    void MoveCameraForReleaseArea(Vector3 cameraPlace);
    void MoveCameraForCompleteArea(Vector3 cameraPlace) { MoveTo(cameraPlace); }
    // To what a step of the progress changes; a zoom below 0 lets it choose. False when the camera stays where it is.
    bool FocusProgress(const IslandProgressController& place, float zoom, Callback<> arrived = {});
    Task<> GoToProgress(const IslandProgressController& place, float zoom = -1); // and there, or after a while
    // Stays over what has been made there, where the next steps are.
    void AfterFocusProgressPerform(const IslandProgressController& place);
    // Back to where it was before it looked at a progress.
    void ReturnProgressPerform();
    // The point of the ground that the camera looks at, but no further than 300.
    Vector3 CalculatePositionCameraOrigin() const;

    // What this camera sees of the island, blurred, as the background of a stage; none without a blur. Without a camera
    // it is the view of the moment.
    Shared<Texture> CapturePuzzleBg(const Ref<VirtualCamera>& view);
    Ref<VirtualCamera> GetPuzzleBgCamera(int32_t cameraId) const; // or none

    // From the regions in the scene that the camera may see.
    void InitIslandBounds();

    bool IsDispIcon3D() const { return !IsPhotoMode() && IsDispIcon3D_TapMonster(); }
    bool IsDispIcon3D_TapMonster() const;
    bool AreMarksShown() const; // those over what can be rebuilt or found
    bool IsDispMewkinEmotionEffect() const;
    // Of the sign that stands there only an edge would look out.
    bool IsBehindCounters(Vector3 place) const;
    bool IsPhotoMode() const {
        return CheckCameraState(CameraState::ISLAND_FOCUS) || CheckCameraState(CameraState::TPS_AVATAR);
    }
    bool CheckCameraState(CameraState state) const;

private:
    bool IsFreeOfOthers() const;

    Bounds m_Lands; // also those that are still closed
};
