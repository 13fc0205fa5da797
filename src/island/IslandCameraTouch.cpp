#include "engine/cameras/CameraBrain.h"
#include "engine/draw/Camera.h"
#include "engine/frame/Time.h"
#include "engine/input/Input.h"
#include "engine/objects/Transform.h"
#include "engine/platform/Screen.h"
#include "engine/ui/Pointers.h"
#include "island/IslandCameraController.h"
#include "ui/dialogs/PopupManager.h"

#include <algorithm>
#include <cmath>

// The player's hand on the camera: the ground stays under the finger, glides on when it is let go, and comes to rest.

static constexpr float HandDamping = 0.06f, GlideSeconds = 0.28f;

static bool IsDialogOpen() { return PopupManager::IsExist() && PopupManager::Instance()->GetActivePopupCount() > 0; }

// Where the view through this point of the screen meets the height on which the island stands.
Vector3 IslandCameraController::OnGround(Vector2 point) const {
    const Ray ray = GetComponent<Camera>()->ScreenRay(point);
    const float steep = std::min(ray.direction.y, -0.12f); // towards the horizon it would go without end
    return ray.origin + ray.direction * ((m_GroundHeight - ray.origin.y) / steep);
}

void IslandCameraController::Move(Vector3 way) {
    if (way == Vector3()) return;
    SetTargetPosition(GetPosition() + Vector3(way.x, 0, way.z));
    m_HasMoved = true;
}

IslandCameraController::Gesture IslandCameraController::ReadGesture() {
    Gesture gesture;
    const float side = static_cast<float>(std::max(std::min(Screen::Get().Width, Screen::Get().Height), 1));
    List<const Touch*> fingers = List<const Touch*>::Empty();
    for (const Touch& touch : Input::Touches())
        if (touch.IsDown() && !Pointers::IsOverUi(touch.Finger)) fingers.Add(&touch);

    if (fingers.Count() == 1) {
        const Touch& touch = *fingers[0];
        gesture.IsDragging = true;
        gesture.At = touch.Position;
        // A finger that stays after a pinch begins anew, without a jump.
        if (m_Finger == touch.Finger) gesture.Drag = touch.Position - m_Last;
        m_Finger = touch.Finger;
        m_Last = touch.Position;
    } else {
        gesture.WasReleased = m_Finger >= 0 && fingers.IsEmpty();
        m_Finger = -1;
    }

    if (fingers.Count() >= 2) {
        const float spread = (fingers[0]->Position - fingers[1]->Position).Length() / side;
        if (m_Spread > 0) gesture.Pinch = spread - m_Spread;
        m_Spread = spread;
        m_PinchSum += gesture.Pinch;
    } else {
        m_Spread = 0;
        gesture.Pinch = Input::WheelTurn() * 0.05f;
        // The clicks of a wheel belong together for about half a second.
        const float left = fingers.IsEmpty() ? std::exp(-2 * Time::Delta()) : 0;
        m_PinchSum = m_PinchSum * (gesture.Pinch != 0 ? 1 : left) + gesture.Pinch;
    }
    return gesture;
}

void IslandCameraController::Drag(const Gesture& gesture) {
    if (mCameraState == CameraState::TO_BIRDVIEW || mCameraState == CameraState::FROM_BIRDVIEW) return;
    const float seconds = std::max(Time::Delta(), 0.001f);
    if (!gesture.IsDragging) return;
    Vector3 way;
    if (!(gesture.Drag == Vector2())) {
        way = OnGround(gesture.At - gesture.Drag) - OnGround(gesture.At);
        SetDamping(HandDamping);
        Move(way);
    }
    // What the hand did last counts most.
    const float share = std::min(seconds * 18, 1.0f);
    m_Speed = m_Speed + (way / seconds - m_Speed) * share;
}

void IslandCameraController::Glide() {
    if (m_Finger >= 0 || m_Speed == Vector3()) return;
    const float left = std::exp(-Time::Delta() / GlideSeconds);
    Move(m_Speed * (GlideSeconds * (1 - left)));
    m_Speed = m_Speed * left;
    if (m_Speed.Length() < 0.05f) m_Speed = {};
}

void IslandCameraController::Pinch(const Gesture& gesture) {
    if (gesture.Pinch == 0 || IsDialogOpen()) return;
    using enum CameraState;
    // Beyond the far end the island shows whole, once the hand insists.
    constexpr float Insists = 0.16f;
    if (mCameraState == NORMAL) {
        if (mTargetZoom <= 0 && m_PinchSum < -Insists) SwitchToBirdview();
        else mTargetZoom += gesture.Pinch * 1.6f;
        if (mTargetZoom > 0) m_PinchSum = std::max(m_PinchSum, 0.0f);
    } else if (mCameraState == BIRDVIEW) {
        if (m_PinchSum > Insists) SwitchFromBirdView();
    } else if (mCameraState == ISLAND_FOCUS) {
        mTargetZoom += gesture.Pinch * 1.6f;
    }
}

void IslandCameraController::PressKeys() {
    if (IsDialogOpen() || Input::TextArea().width > 0) return;
    constexpr float Step = 3, ZoomStep = 0.2f;
    for (const KeyPress& key : Input::Keys()) {
        Vector3 way;
        if (key.Pressed == Key::Left) way.x = -Step;
        else if (key.Pressed == Key::Right) way.x = Step;
        else if (key.Pressed == Key::Up) way.z = Step;
        else if (key.Pressed == Key::Down) way.z = -Step;
        else if (key.Pressed == Key::ZoomIn) mTargetZoom += ZoomStep;
        else if (key.Pressed == Key::ZoomOut) mTargetZoom -= ZoomStep;
        if (way == Vector3()) continue;
        SetDamping(DefaultDamping);
        Move(way);
    }
}

void IslandCameraController::SwitchToBirdview() {
    if (!mVCamBirdview || !Brain()) return;
    mCameraState = CameraState::TO_BIRDVIEW;
    m_PinchSum = 0;
    m_Speed = {};
    Brain()->BlendSeconds = DefaultBlendSeconds;
    mVCamBirdview->Priority = 20;
}

void IslandCameraController::SwitchFromBirdView() {
    mCameraState = CameraState::FROM_BIRDVIEW;
    m_PinchSum = 0;
    if (mVCamBirdview) mVCamBirdview->Priority = 0;
}

void IslandCameraController::FollowBirdview() {
    const bool isBlending = Brain() && Brain()->IsBlending();
    const bool hasSwitched = Brain() && Brain()->Active().Id() == mVCamBirdview.Id();
    if (mCameraState == CameraState::TO_BIRDVIEW && hasSwitched && !isBlending) {
        mCameraState = CameraState::BIRDVIEW;
        mCurrentZoom = mTargetZoom = 0;
        AdjustCameraPosInIslandBounds();
    } else if (mCameraState == CameraState::FROM_BIRDVIEW && !hasSwitched && !isBlending) {
        mCameraState = CameraState::NORMAL;
    }
}
