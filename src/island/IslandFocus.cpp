/*
 * Turns places on the island into targets for the camera controller, works out the bounds of the
 * view, and decides when marks may show over the island. The camera looks down at a slant, so its
 * target stands behind the place in the middle of the view: LookAt() and Introduce() convert a
 * place with ViewOf(), while Focus() and MoveTo() expect a camera place already.
 * InitIslandBounds() sets the lands that LeavePlayerAt() reads, so it has to run first.
 */
#include "island/IslandFocus.h"

#include "core/define/Item.h"
#include "core/hooks/IslandHooks.h"
#include "engine/cameras/VirtualCamera.h"
#include "engine/draw/Camera.h"
#include "engine/objects/Transform.h"
#include "engine/platform/Screen.h"
#include "island/IslandCameraMoveRangeCalculator.h"
#include "island/companions/IslandAreaManager.h"
#include "social/FriendManager.h"
#include "ui/dialogs/PopupManager.h"

#include <algorithm>
#include <cmath>
#include <numbers>

void IslandFocus::Focus(Vector3 cameraPlace, float damping) {
    if (!mIsland.CameraController) return;
    mIsland.CameraController->MovePosition(cameraPlace, 0);
    SetCameraDumping(damping);
}

void IslandFocus::SetCameraDumping(float damping) {
    if (mIsland.CameraController) mIsland.CameraController->SetDamping(damping);
}

void IslandFocus::MoveTo(Vector3 cameraPlace, float zoom, Callback<> arrived, float offsetY) {
    const Ref<IslandCameraController> rig = mIsland.CameraController;
    // Reports arrival even without a controller, so that a caller waiting for it goes on.
    if (!rig) return arrived();
    // Clears the flag ahead of the caller's callback, so that another MoveTo() started by that
    // callback keeps the flag it sets.
    Callback<> all{rig, [rig] { rig->IsUpdateCameraGround = false; }};
    all.Append(arrived);
    rig->MovePosition(cameraPlace, zoom, all, offsetY);
    rig->IsUpdateCameraGround = true; // set last, since the callback of an earlier move clears it
}

// Goes back along the line of sight until the point is HeightAboveGround higher than the place.
// With a forward of (0, -0.6, 0.8), 24 / 0.6 = 40, so the result lies 24 above and 32 behind. The
// lower limit of 0.05 avoids a division by zero when the camera looks level.
static Vector3 ViewOf(Vector3 place, const VirtualCamera& camera) {
    const Vector3 ahead = camera.GetTransform()->Forward();
    return place - ahead * (IslandCameraController::HeightAboveGround / std::max(-ahead.y, 0.05f));
}

void IslandFocus::LookAt(Vector3 place, float zoom, Callback<> arrived) {
    const Ref<IslandCameraController> rig = mIsland.CameraController;
    if (!rig || !rig->mVCamIsland) return arrived();
    MoveTo(ViewOf(place, *rig->mVCamIsland), zoom, std::move(arrived));
}

void IslandFocus::Introduce(Vector3 place, Callback<> arrived) {
    constexpr float Near = 0.9f;
    const Vector3 aboveBanner = TurnedByCamera({0, 0, -1.4f});
    const Ref<IslandCameraController> rig = mIsland.CameraController;
    if (!rig || !rig->mVCamIsland) return arrived();
    // Aiming 1.4 nearer to the viewer puts the place above the middle of the screen. The last
    // argument is its height over the ground: 3 for a place at 5 over ground at 2.
    rig->MovePosition(ViewOf(place + aboveBanner, *rig->mVCamIsland), Near, std::move(arrived),
                      place.y - rig->GroundHeight());
    rig->IsUpdateCameraGround = false; // following the ground would hold the view within the player's bounds
}

float IslandFocus::TallnessOfWindow() const {
    // A window half as wide as it is high gives 1 / 0.5 - 1 = 1; square and wide windows give 0.
    return mIsland.Camera ? std::max(1 / mIsland.Camera->Aspect() - 1, 0.0f) : 0;
}

void IslandFocus::LeavePlayerAt(Vector3 place) {
    constexpr float FromShore = 10;
    const float inland = FromShore * TallnessOfWindow();
    const float south = m_Lands.Min().z + inland, north = m_Lands.Max().z - inland;
    // At a tallness of 1, lands from -40 to 40 allow -30 to 30. Lands too shallow for both margins
    // leave the place as it is, since clamp() needs its lower limit not to exceed the upper.
    if (south < north) place.z = std::clamp(place.z, south, north);
    LookAt(place);
    if (mIsland.CameraController) mIsland.CameraController->AdjustCameraPosInIslandBounds();
}

Vector3 IslandFocus::TurnedByCamera(Vector3 offset) const {
    const Ref<IslandCameraController> rig = mIsland.CameraController;
    if (!rig || !rig->mVCamIsland) return offset;
    return Quaternion::Euler(0, rig->mVCamIsland->GetTransform()->LocalEulerAngles().y, 0) * offset;
}

void IslandFocus::MoveCameraForReleaseArea(Vector3 cameraPlace) {
    if (mIsland.CameraController) mIsland.CameraController->MovePosition(cameraPlace, 0);
}

void IslandFocus::ReturnProgressPerform() {
    if (mBeforeProgressPosition.HasValue()) MoveCameraForReleaseArea(mBeforeProgressPosition.Value());
    // Forgets the place once used, so a second call moves nothing.
    mBeforeProgressPosition = {};
}

Vector3 IslandFocus::CalculatePositionCameraOrigin() const {
    if (!mIsland.CameraController) return {};
    const Ref<Transform> eye = mIsland.CameraController->GetTransform();
    const Vector3 at = eye->Position();
    // Follows the pitch along z down to height 0: at 45 degrees and height 24, the point lies 24
    // ahead. A level camera has slope 0 and gives infinity, which fails the distance test below
    // and yields the point 300 ahead instead.
    const float slope = std::tan(eye->LocalEulerAngles().x * std::numbers::pi_v<float> / 180);
    const Vector3 onGround(at.x, 0, slope != 0 ? at.z + at.y / slope : INFINITY);
    return Distance(at, onGround) < 300 ? onGround : at + eye->Forward() * 300;
}

void IslandFocus::InitIslandBounds() {
    const Ref<Transform> root = mIsland.GetTransform()->Parent();
    const Ref<IslandCameraController> rig = mIsland.CameraController;
    if (!root || !rig || !rig->mVCamIsland) return;
    Nullable<Bounds> open, all;
    const auto include = [](Nullable<Bounds>& box, const Bounds& region) {
        if (box.HasValue()) box.Value().Include(region);
        else box = region;
    };
    for (const auto& region :
         root->GetSceneObject()->GetComponents<IslandCameraMoveRangeCalculator>(Search::Below, true)) {
        // Closed areas count for the lands, but not for the region where the player may move the
        // view.
        include(all, region->InWorld());
        if (mIsland.IslandAreaManager && mIsland.IslandAreaManager->IsInClosedArea(region->GetTransform())) continue;
        include(open, region->InWorld());
    }
    // With no open region, the former bounds stay in force.
    if (!open.HasValue()) return;
    IslandBounds = open.Value();
    m_Lands = all.Value();
    const Vector3 reach = IslandBounds.extents;
    // Extents are half sizes, so a reach of 50 in depth becomes 40 around the same centre.
    IslandBoundsBirdView = {IslandBounds.center, {reach.x, reach.y, reach.z * 0.8f}};
    // The camera's target stands behind the place that it looks at, as its height and angle require.
    const Vector3 ahead = rig->mVCamIsland->GetTransform()->Forward();
    const float behind = IslandCameraController::HeightAboveGround * ahead.z / std::max(-ahead.y, 0.05f);
    // Runs after the copy above, so that each box is shifted exactly once. The lands are not
    // shifted, since they bound what is seen and not where the target stands.
    for (Bounds* bounds : {&IslandBounds, &IslandBoundsBirdView}) bounds->center.z -= behind;
    constexpr float ToShore = 7.5f;
    const Bounds lands{m_Lands.center, m_Lands.extents + Vector3(ToShore, 0, ToShore)};
    rig->SetBounds(IslandBounds, IslandBoundsBirdView, lands);
}

bool IslandFocus::CheckCameraState(CameraState state) const {
    return mIsland.CameraController && mIsland.CameraController->CheckCameraState(state);
}

bool IslandFocus::IsFreeOfOthers() const {
    return !(PopupManager::IsExist() && PopupManager::Instance()->GetActivePopupCount()) &&
           !(mIsland.mIsMakeProgress && !mIsland.mIsMakeProgressNoFocus) && mIsland.IsTutorialDispIcon3D &&
           !mIsland.IsCapturePuzzleBg && !mIsland.IsEditMode && !mIsland.IsClearMewkinChance &&
           !IslandHooks::IsStoryPlaying();
}

bool IslandFocus::AreMarksShown() const {
    // The state is tested before the zoom is read, because CheckCameraState() is false without a
    // controller and so guards the access.
    return IsDispIcon3D() && CheckCameraState(CameraState::NORMAL) &&
           mIsland.CameraController->mCurrentZoom < NearestZoomOfMarks;
}

bool IslandFocus::IsDispIcon3D_TapMonster() const {
    return IsFreeOfOthers() && !IslandHooks::IsHomeBusy() && !FriendManager::IsVisiting();
}

bool IslandFocus::IsDispMewkinEmotionEffect() const {
    // Unlike the marks for tapping, this effect also shows during a visit to a friend, whether or
    // not the home is busy.
    return IsFreeOfOthers() && (FriendManager::IsVisiting() || !IslandHooks::IsHomeBusy());
}

bool IslandFocus::IsBehindCounters(Vector3 place) const {
    const Nullable<Vector2> counter = IslandHooks::CounterOf(static_cast<int32_t>(Define::Item::Id::FreeJewel));
    if (!counter.HasValue() || !mIsland.Camera) return false;
    // The counters are about as high as the gap above them.
    const float toEdge = static_cast<float>(Screen::Get().Height) - counter.Value().y;
    // Screen heights grow upwards. With a counter at 1900 in a window 2000 high, 100 remain to the
    // edge, and places above 1850 count as hidden.
    return mIsland.Camera->WorldToScreen(place).y > counter.Value().y - toEdge / 2;
}
