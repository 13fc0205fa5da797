#include "core/hooks/IslandHooks.h"
#include "engine/cameras/CameraBrain.h"
#include "engine/cameras/MixingCamera.h"
#include "engine/draw/Camera.h"
#include "engine/frame/Time.h"
#include "engine/input/Input.h"
#include "engine/objects/Transform.h"
#include "engine/platform/Screen.h"
#include "engine/ui/Pointers.h"
#include "island/IslandCameraController.h"
#include "island/IslandInputManager.h"
#include "island/IslandManager.h"
#include "social/FriendManager.h"
#include "ui/dialogs/PopupManager.h"

#include <algorithm>
#include <cmath>

// How the player moves the camera. The ground stays under the touches, and under the mouse while its wheel turns. When
// it is released, it glides on and comes to rest.

namespace {

constexpr float GlideSeconds = 0.28f, EdgeSeconds = 0.15f;
// For a click of the wheel, and for touches that are e times as far apart.
constexpr float ZoomPerClick = 0.16f, ZoomPerPinch = 1.35f;
// How far a pinch must go to switch to the bird's-eye view or back: a share of the screen, or three clicks.
constexpr float Insists = 0.16f;
constexpr float ClickOfWheel = 0.055f, RestOfWheel = 0.35f;

bool IsDialogOpen() { return PopupManager::IsExist() && PopupManager::Instance()->GetActivePopupCount() > 0; }

const IslandManager* Island() { return IslandManager::IsExist() ? IslandManager::Instance().Get() : nullptr; }

} // namespace

bool IslandCameraController::IsPlayers() const {
    const IslandManager* island = Island();
    const bool isPerforming = island && island->mIsMakeProgress && !island->mIsMakeProgressNoFocus;
    const bool takesTouches = !IslandInputManager::HasInstance() || IslandInputManager::Instance()->IsEnableTouch();
    return m_CanMove && takesTouches && !isPerforming && !IslandHooks::IsStoryPlaying();
}

// Returns where the view through this point of the screen meets the height of the island's ground.
Vector3 IslandCameraController::OnGround(Vector2 point) const {
    const Ray ray = GetComponent<Camera>()->ScreenRay(point);
    const float steep = std::min(ray.direction.y, -0.12f); // near the horizon, the point would be infinitely far away
    return ray.origin + ray.direction * ((m_GroundHeight - ray.origin.y) / steep);
}

Vector3 IslandCameraController::Shift(Vector3 way) {
    const Vector3 before = GetPosition();
    if (way == Vector3()) return {};
    SetTargetPosition(before + Vector3(way.x, 0, way.z));
    AdjustCameraPosInIslandBounds();
    const Vector3 done = GetPosition() - before;
    TakeViews(done);
    m_HasMoved = true;
    return done;
}

void IslandCameraController::TakeViews(Vector3 way) const {
    const auto take = [&](const Ref<VirtualCamera>& view) {
        if (view) view->GetTransform()->SetPosition(view->GetTransform()->Position() + way);
    };
    if (mVMixingCamera)
        for (const Ref<VirtualCamera>& part : mVMixingCamera->Parts()) take(part);
    take(mVCamBirdview);
}

void IslandCameraController::LetGo() {
    m_Fingers = 0;
    m_Held.Reset();
    m_Speed = {};
}

IslandCameraController::Gesture IslandCameraController::ReadGesture() {
    Gesture gesture;
    Vector2 ends[2];
    int count = 0;
    uint32_t fingers = 0;
    bool hasBegun = false;
    for (const Touch& touch : Input::Touches()) {
        // With few frames, the last part of a swipe comes together with its end.
        const bool isHeld = touch.IsDown() || (touch.Phase == TouchPhase::Ended && !(touch.Position == m_HeldAt));
        if (!isHeld || Pointers::IsOverUi(touch.Finger) || count == 2) continue;
        ends[count++] = touch.Position;
        fingers |= 1u << (touch.Finger & 31);
        hasBegun = hasBegun || touch.Phase == TouchPhase::Began;
    }
    const bool isNew = std::exchange(m_Fingers, fingers) != fingers || hasBegun;
    gesture.Fingers = count;

    const float turn = Input::WheelTurn();
    if (count == 2) {
        const float spread = std::max(Distance(ends[0], ends[1]), 1.0f);
        if (isNew) BeginPinch();
        else {
            gesture.Zoom = std::log(spread / m_Spread) * ZoomPerPinch;
            const int side = std::max(std::min(Screen::Get().Width, Screen::Get().Height), 1);
            m_PinchSum += (spread - m_Spread) / static_cast<float>(side);
        }
        m_Spread = spread;
    } else if (turn != 0) {
        if (m_WheelRests > RestOfWheel) BeginPinch();
        m_WheelRests = 0;
        gesture.Zoom = turn * ZoomPerClick;
        m_PinchSum += turn * ClickOfWheel;
    } else {
        m_WheelRests += Time::Delta();
    }

    // Holds the point of the ground under the touches or the mouse.
    if (count) m_HeldAt = count == 2 ? (ends[0] + ends[1]) / 2 : ends[0];
    else if (turn != 0) m_HeldAt = Input::WheelPlace();
    if (count ? isNew : turn != 0) {
        m_Held = OnGround(m_HeldAt);
        m_Speed = {};
    } else if (!count && mCurrentZoom == mTargetZoom) {
        m_Held.Reset();
    }
    return gesture;
}

// A pinch switches to the bird's-eye view only if it starts fully zoomed out.
void IslandCameraController::BeginPinch() {
    m_PinchSum = 0;
    m_HasBegunFar = mTargetZoom <= 0.01f;
}

void IslandCameraController::Hold(const Gesture& gesture, bool hasZoomed) {
    if (!m_Held.HasValue() || mCameraState == CameraState::TO_BIRDVIEW || mCameraState == CameraState::FROM_BIRDVIEW)
        return;
    if (hasZoomed && Brain()) Brain()->Refresh();
    const float seconds = std::max(Time::Delta(), 0.001f);
    const bool hasMoved = !(std::exchange(m_HeldBefore, m_HeldAt) == m_HeldAt);
    Vector3 done;
    if (hasMoved || hasZoomed) {
        const Vector3 way = m_Held.Value() - OnGround(m_HeldAt);
        done = Shift(way);
        // At the edge of the island, the view stops and the ground slips away under the touch.
        m_Held = m_Held.Value() - Vector3(way.x - done.x, 0, way.z - done.z);
    } else {
        m_Held = OnGround(m_HeldAt);
    }
    // Averages the speed for gliding, in which the last frames count most.
    if (gesture.Fingers == 1 && !hasZoomed)
        m_Speed = m_Speed + (done / seconds - m_Speed) * std::min(seconds * 18, 1.0f);
}

void IslandCameraController::Glide() {
    if (m_Fingers || m_Speed == Vector3()) return;
    // Slows down towards the edge of the island.
    if (const Bounds bounds = BoundsNow(); !(m_Bounds.extents == Vector3())) {
        const Quaternion turn = Quaternion::Euler(0, mVCamIsland->GetTransform()->EulerAngles().y, 0);
        const Vector3 at = turn.Inverse() * GetPosition(), speed = turn.Inverse() * m_Speed;
        const Vector3 low = (bounds.Min() - at) / EdgeSeconds, high = (bounds.Max() - at) / EdgeSeconds;
        m_Speed = turn * Vector3(std::clamp(speed.x, std::min(low.x, 0.0f), std::max(high.x, 0.0f)), 0,
                                 std::clamp(speed.z, std::min(low.z, 0.0f), std::max(high.z, 0.0f)));
    }
    const float left = std::exp(-Time::Delta() / GlideSeconds);
    Shift(m_Speed * (GlideSeconds * (1 - left)));
    m_Speed = m_Speed * left;
    if (m_Speed.Length() < 0.05f) m_Speed = {};
}

void IslandCameraController::Zoom(const Gesture& gesture) {
    if (gesture.Zoom == 0 || IsDialogOpen()) return;
    using enum CameraState;
    const IslandManager* island = Island();
    const bool isFree = !IslandHooks::IsHomeBusy() && !FriendManager::IsVisiting() &&
                        (!island || island->RunningProgressList.IsEmpty());
    if (mCameraState == NORMAL && m_HasBegunFar && m_PinchSum < -Insists && isFree) SwitchToBirdview();
    else if (mCameraState == NORMAL || mCameraState == ISLAND_FOCUS) mTargetZoom += gesture.Zoom;
    else if (mCameraState == BIRDVIEW && m_PinchSum > Insists) SwitchFromBirdView();
}

// Moves and zooms the view while keys are held, as fast as a drag would.
void IslandCameraController::PressKeys() {
    if (IsDialogOpen() || Input::TextArea().width > 0) return;
    const auto way = [](auto isOn, Key less, Key more) { return float(isOn(more)) - float(isOn(less)); };
    const auto isNew = [](Key key) {
        return Input::Keys().Find([=](const KeyPress& press) { return press.Pressed == key && !press.IsRepeated; }) !=
               nullptr;
    };
    constexpr float Tap = 0.12f, ZoomPerSecond = 0.9f, Start = 0.5f, StartSeconds = 0.12f;
    mTargetZoom += way(isNew, Key::ZoomOut, Key::ZoomIn) * Tap +
                   way(&Input::IsHeld, Key::ZoomOut, Key::ZoomIn) * ZoomPerSecond * Time::Delta();

    const Vector3 tapped(way(isNew, Key::Left, Key::Right), 0, way(isNew, Key::Down, Key::Up));
    const Vector3 held(way(&Input::IsHeld, Key::Left, Key::Right), 0, way(&Input::IsHeld, Key::Down, Key::Up));
    if ((tapped == Vector3() && held == Vector3()) || !mVCamIsland) return;
    const Vector2 middle = Vector2(Screen::Get().Width, Screen::Get().Height) / 2;
    const float speed = Distance(OnGround(middle), GetTransform()->Position()) * 0.33f;
    const Quaternion turn = Quaternion::Euler(0, mVCamIsland->GetTransform()->EulerAngles().y, 0);
    m_Speed = m_Speed + turn * tapped * (speed * Start);
    if (held == Vector3()) return;
    m_Speed = m_Speed + (turn * held * speed - m_Speed) * (1 - std::exp(-Time::Delta() / StartSeconds));
}

void IslandCameraController::SwitchToBirdview() {
    if (!mVCamBirdview || !Brain()) return;
    mCameraState = CameraState::TO_BIRDVIEW;
    m_PinchSum = 0;
    LetGo();
    m_BeforeBirdview = GetPosition();
    AdjustCameraPosInIslandBounds();
    m_BirdviewBegin = GetPosition();
    Brain()->BlendSeconds = DefaultBlendSeconds;
    mVCamBirdview->Priority = 20;
}

void IslandCameraController::SwitchFromBirdView() {
    mCameraState = CameraState::FROM_BIRDVIEW;
    m_PinchSum = 0;
    LetGo();
    // Goes back to the former place, unless the player has moved in the bird's-eye view. The height is ignored, since
    // it follows the ground.
    const Vector3 way = GetPosition() - m_BirdviewBegin;
    if (way.x == 0 && way.z == 0) SetTargetPosition(m_BeforeBirdview);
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
