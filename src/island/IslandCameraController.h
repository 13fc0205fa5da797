#pragma once

#include "core/Prelude.h"
#include "engine/async/Callback.h"
#include "engine/cameras/VirtualCamera.h"
#include "engine/values/Bounds.h"

namespace engine {
class Camera;
class CameraBrain;
class MixingCamera;
} // namespace engine

// Moves the view over the island, as the player's touches, wheel and keys say, or a show that points something out.
// Everything moves one target, which the virtual cameras follow, and the zoom, which blends them.
//     island->CameraController->MovePosition(place, 0, {this, &Builder::Begin});
class IslandCameraController : public Component {
public:
    ENUM(CameraState, int32_t, NORMAL, ISLAND_FOCUS, BIRDVIEW, TO_BIRDVIEW, FROM_BIRDVIEW, TPS_AVATAR);
    static constexpr float HeightAboveGround = 24, DefaultDamping = 0.5f, DefaultBlendSeconds = 1.5f;

    CameraState mCameraState = CameraState::NORMAL;
    bool IsUpdateCameraGround = false;       // the target follows the ground also while nobody moves it
    float IslandCameraArriveToTarget = 0.1f; // squared distance
    float mCurrentZoom = 0, mTargetZoom = 0; // from 0 for far to 1 for near
    Ref<VirtualCamera> mVCamIsland, mVCamBirdview;
    Ref<MixingCamera> mVMixingCamera;
    Ref<Transform> mVCamIslandTarget;
    Ref<VirtualCamera> TPSCamera;

    Ref<CameraBrain> Brain() const;
    bool CanMoveCamera() const { return m_CanMove; }
    void CameraMoveOn() { m_CanMove = true; }
    void CameraMoveOff() { m_CanMove = false; }
    bool CheckCameraState(CameraState state) const { return mCameraState == state; }

    Vector3 GetPosition() const;
    void SetTargetPosition(Vector3 position);
    void SetTargetZoom(float zoom) { mTargetZoom = zoom; }
    // Moves the target to this position, whose height is ignored. Calls arrived once the view is there, or when another
    // move begins.
    void MovePosition(Vector3 position, float zoom, Callback<> arrived = {}, float offsetY = 0);
    void SetDamping(float damping);
    bool IsArrivedFocusPosition() const;
    // Returns the field of view that shows as much to the sides in a tall window as in one of the narrowest aspect
    // ratio.
    static float FitToWindow(float fieldOfView, const engine::Camera& camera, float narrowest = 1.25f);
    // Moves the target back to where it stood at the start. Does nothing in the bird's-eye view, and behind the
    // player's cat.
    void ResetCamera();
    // Jumps to the target and its zoom.
    void Arrive();

    // Sets the bounds of the camera's position, in the common view and in the bird's-eye view. The latter shows the
    // lands with little sea around them.
    void SetBounds(const Bounds& common, const Bounds& birdview, const Bounds& lands);
    void UpdateCameraGround();
    void AdjustCameraPosInIslandBounds();
    float GroundHeight() const { return m_GroundHeight; }

    // Switches to the bird's-eye view of the whole island, and back.
    void SwitchToBirdview();
    void SwitchFromBirdView();

    // Switches to the view over the shoulder of the player's cat, which the joystick moves. Does nothing without a cat.
    // The caller of DisableTPSAvatarCamera() chooses the next state.
    void SwitchTPSAvatarCamera();
    void DisableTPSAvatarCamera();

    void OnStart() override;
    void OnUpdate() override;

private:
    struct Gesture {
        int Fingers = 0; // touches on the island, two at most
        float Zoom = 0;
    };
    bool IsPlayers() const; // false during a show, a story or a lesson
    Gesture ReadGesture();
    void BeginPinch();
    void Zoom(const Gesture& gesture);
    void PressKeys();
    void Hold(const Gesture& gesture, bool hasZoomed);
    void Glide();
    // Moves the target and the views at once, as far as the bounds allow. Returns how far they have moved.
    Vector3 Shift(Vector3 way);
    void TakeViews(Vector3 way) const; // moves the virtual cameras without damping
    void LetGo();
    void FollowBirdview();
    void FollowAvatar();
    void TurnTPSCamera();
    void EaseZoom(float share);
    void FitToWindow();
    Vector3 OnGround(Vector2 point) const;
    Bounds BoundsNow() const;
    Bounds WithoutSea(const Bounds& birdview) const;

    bool m_CanMove = true;
    Callback<> m_Arrived;
    float m_OffsetY = 0, m_GroundHeight = 0;
    float m_FieldOfView = 0, m_BirdviewFieldOfView = 0; // in wide windows
    Vector3 m_Home;
    Vector3 m_BeforeBirdview, m_BirdviewBegin;
    Bounds m_Bounds, m_BirdviewBounds, m_Lands;
    // The point of the ground that the player holds, and its position on the screen.
    Nullable<Vector3> m_Held;
    Vector2 m_HeldAt, m_HeldBefore;
    uint32_t m_Fingers = 0; // touches that hold it, a bit for each
    float m_Spread = 0;     // distance between two touches, in pixels
    float m_PinchSum = 0;   // how far touches have moved apart, relative to the screen's shorter side
    float m_WheelRests = 0; // seconds since the wheel was last turned
    bool m_HasBegunFar = false;
    Vector3 m_Speed;
    bool m_HasMoved = false;
    // For the view over the cat's shoulder: the wanted heading and height, and the last position and the id of the
    // touch that turns it.
    Vector2 m_Turned, m_TurnedAt;
    int32_t m_TurningFinger = -1;

    DESCRIBED(IslandCameraController);
};
