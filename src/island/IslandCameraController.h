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

// Moves the view over the island: by the player's fingers, wheel and keys, and by whoever wants something to be seen.
// All of it moves one target, which the virtual cameras follow, and the zoom, which mixes them.
//     island->CameraController->MovePosition(place, 0, {this, &Builder::Begin});
class IslandCameraController : public Component {
public:
    ENUM(CameraState, int32_t, NORMAL, ISLAND_FOCUS, BIRDVIEW, TO_BIRDVIEW, FROM_BIRDVIEW, TPS_AVATAR);
    static constexpr float HeightAboveGround = 24, DefaultDamping = 0.5f, DefaultBlendSeconds = 1.5f;

    CameraState mCameraState = CameraState::NORMAL;
    bool IsUpdateCameraGround = false;       // the target follows the ground also while nobody moves it
    float IslandCameraArriveToTarget = 0.1f; // squared
    float mCurrentZoom = 0, mTargetZoom = 0; // from 0 far to 1 near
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
    // The height of the place does not count. The other call comes once the view is there, and at once without a scene.
    void MovePosition(Vector3 position, float zoom, Callback<> arrived = {}, float offsetY = 0);
    void SetDamping(float damping);
    bool IsArrivedFocusPosition() const;
    // A window that is higher than wide sees as far to the sides as one that is nearly square.
    static float FitToWindow(float fieldOfView, const engine::Camera& camera, float narrowest = 1.25f);
    // To where it stood at the start.
    void ResetCamera();
    // To the target, without a way.
    void Arrive();

    // For the place of the camera; the lands are what there is to be seen from above.
    void SetBounds(const Bounds& common, const Bounds& birdview, const Bounds& lands);
    void UpdateCameraGround();
    void AdjustCameraPosInIslandBounds();
    float GroundHeight() const { return m_GroundHeight; }

    // The whole island from above, and back.
    void SwitchToBirdview();
    void SwitchFromBirdView();

    // Over the shoulder of the player's cat, which a stick leads. Nothing happens without a cat. Whoever ends it
    // chooses the next state.
    void SwitchTPSAvatarCamera();
    void DisableTPSAvatarCamera();

    void OnStart() override;
    void OnUpdate() override;

private:
    struct Gesture {
        int Fingers = 0; // on the island, two at most
        float Zoom = 0;
    };
    bool IsPlayers() const; // and not the view of a show, a story or a lesson
    Gesture ReadGesture();
    void BeginPinch();
    void Zoom(const Gesture& gesture);
    void PressKeys();
    void Hold(const Gesture& gesture, bool hasZoomed);
    void Glide();
    // At once, as far as the island goes. Tells how far that was.
    Vector3 Shift(Vector3 way);
    void TakeViews(Vector3 way) const; // along, without damping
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
    // The place that the player holds, and where on the screen.
    Nullable<Vector3> m_Held;
    Vector2 m_HeldAt, m_HeldBefore;
    uint32_t m_Fingers = 0; // that hold it, a bit each
    float m_Spread = 0;     // between two of them, in pixels
    float m_PinchSum = 0;   // in shares of the screen's shorter side
    float m_WheelRests = 0; // seconds
    bool m_HasBegunFar = false;
    Vector3 m_Speed;
    bool m_HasMoved = false;
    // Around the player's cat: its heading and height as the finger wants them, and which one that is.
    Vector2 m_Turned, m_TurnedAt;
    int32_t m_TurningFinger = -1;

    DESCRIBED(IslandCameraController);
};
