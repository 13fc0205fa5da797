/*
 * Moves and zooms the view of the island. Moves set the position of one target, which the cameras
 * follow with damping, and the zoom mixes up to three cameras by weight. In each frame OnUpdate
 * takes the player's gesture if the player has control, eases the zoom, and then puts the target
 * back over the ground and into the bounds. MovePosition starts a move from code; its callback
 * runs on arrival, or earlier if another move replaces it. The view behind the cat uses its own
 * camera and leaves this path early.
 */
#include "island/IslandCameraController.h"

#include "engine/cameras/CameraBrain.h"
#include "engine/cameras/MixingCamera.h"
#include "engine/colliders/Collider.h"
#include "engine/draw/Camera.h"
#include "engine/frame/Time.h"
#include "engine/objects/Transform.h"
#include "island/IslandItemColliderData.h"

#include <algorithm>
#include <cmath>
#include <numbers>

COMPONENT(IslandCameraController, FIELD(mVCamIsland), FIELD(mVCamBirdview), FIELD(mVMixingCamera),
          FIELD(mVCamIslandTarget), FIELD(TPSCamera), FIELD_AS(m_FieldOfView, "FieldOfView"));

Ref<CameraBrain> IslandCameraController::Brain() const { return GetComponent<CameraBrain>(); }

void IslandCameraController::OnStart() {
    if (!mVCamIslandTarget) return;
    UpdateCameraGround();
    // The place to which ResetCamera returns.
    m_Home = mVCamIslandTarget->Position();
    // Kept before the first FitToWindow, which overwrites the camera's value. Fitting always
    // starts from this one, or the view would widen with every frame.
    if (mVCamBirdview) m_BirdviewFieldOfView = mVCamBirdview->FieldOfView;
    FitToWindow();
    EaseZoom(1);
    Arrive();
}

Vector3 IslandCameraController::GetPosition() const {
    return mVCamIslandTarget ? mVCamIslandTarget->Position() : GetTransform()->Position();
}

void IslandCameraController::SetTargetPosition(Vector3 position) {
    if (mVCamIslandTarget) mVCamIslandTarget->SetPosition(position);
}

void IslandCameraController::MovePosition(Vector3 position, float zoom, Callback<> arrived, float offsetY) {
    m_OffsetY = offsetY;
    LetGo();
    mTargetZoom = std::clamp(zoom, 0.0f, 1.0f);
    // This ends an earlier move, whose caller may be waiting for it.
    const Callback<> before = std::exchange(m_Arrived, std::move(arrived));
    SetDamping(DefaultDamping);
    SetTargetPosition({position.x, m_GroundHeight + HeightAboveGround + offsetY, position.z});
    // Called last, when the new move is complete. If this callback starts a move of its own, that
    // one replaces the new move instead of being partly overwritten by it.
    before();
}

void IslandCameraController::SetDamping(float damping) {
    if (!mVMixingCamera) return;
    for (const Ref<VirtualCamera>& part : mVMixingCamera->Parts()) part->Damping = Vector3::One * damping;
}

bool IslandCameraController::IsArrivedFocusPosition() const {
    // Without these cameras the view counts as arrived, so that nobody waits forever.
    if (!mVCamIsland || !mVCamIslandTarget) return true;
    const Vector3 way = mVCamIslandTarget->Position() - mVCamIsland->GetTransform()->Position();
    // The limit applies to the squared distance: a way of (3, 0, 4) counts as 25, not 5.
    return Dot(way, way) <= IslandCameraArriveToTarget;
}

void IslandCameraController::ResetCamera() {
    // In the other states the target stays where it is.
    if (mCameraState == CameraState::NORMAL || mCameraState == CameraState::ISLAND_FOCUS) SetTargetPosition(m_Home);
}

void IslandCameraController::Arrive() {
    mCurrentZoom = mTargetZoom;
    // The zoom is already at its goal; this call passes it on as weights. The brain is refreshed
    // last, after the cameras have jumped to their places.
    EaseZoom(1);
    if (mVMixingCamera)
        for (const Ref<VirtualCamera>& part : mVMixingCamera->Parts()) part->Arrive();
    if (Brain()) Brain()->Refresh();
}

void IslandCameraController::SetBounds(const Bounds& common, const Bounds& birdview, const Bounds& lands) {
    m_Bounds = common;
    m_BirdviewBounds = birdview;
    m_Lands = lands;
    // The target may lie outside the new bounds, so it is moved in at once and not only at the
    // next movement.
    AdjustCameraPosInIslandBounds();
}

void IslandCameraController::OnUpdate() {
    if (!mVCamIslandTarget || !mVCamIsland) return;
    FitToWindow();
    // Gestures, zoom and bounds of the normal view must not act while the camera follows the cat.
    if (mCameraState == CameraState::TPS_AVATAR) return FollowAvatar();
    m_HasMoved = false;
    const bool isPlayers = IsPlayers();
    const Gesture gesture = isPlayers ? ReadGesture() : Gesture();
    if (isPlayers) {
        Zoom(gesture);
        PressKeys();
    } else {
        // Drops what is left of a touch, so that it doesn't go on when the player gets control
        // back.
        LetGo();
    }
    FollowBirdview();
    const float before = mCurrentZoom;
    // Makes the zoom independent of the frame rate. A frame at 60 per second covers 20% of the
    // remaining way; one at 30 covers 1 - 0.8² = 36%, the same as two short ones.
    EaseZoom(1 - std::pow(0.8f, Time::Delta() * 60));
    Hold(gesture, mCurrentZoom != before);
    Glide();
    // The rays for the ground are cast only when the view has moved or the ground is to be
    // followed anyway.
    if (m_HasMoved || IsUpdateCameraGround) {
        UpdateCameraGround();
        const Vector3 at = GetPosition(), over(at.x, m_GroundHeight + HeightAboveGround + m_OffsetY, at.z);
        SetTargetPosition(over);
        AdjustCameraPosInIslandBounds();
        // While the player moves the view, the cameras follow the height of the ground at once. With damping, the
        // ground would slip away under the touch.
        if (m_HasMoved) TakeViews(over - at);
    }
    if (m_Arrived && IsArrivedFocusPosition()) {
        mCurrentZoom = mTargetZoom;
        m_OffsetY = 0;
        // The callback is taken out before it runs, so it can start the next move without its new
        // callback being erased here.
        std::exchange(m_Arrived, {})();
    }
}

void IslandCameraController::EaseZoom(float share) {
    mTargetZoom = std::clamp(mTargetZoom, 0.0f, 1.0f);
    mCurrentZoom = std::clamp(mCurrentZoom + (mTargetZoom - mCurrentZoom) * share, 0.0f, 1.0f);
    // Easing alone only comes closer and closer, so the last small rest is skipped.
    if (std::abs(mCurrentZoom - mTargetZoom) < 0.0005f) mCurrentZoom = mTargetZoom;
    if (!mVMixingCamera) return;
    const float near = mCurrentZoom, far = 1 - near;
    // The weights add up to 1, as they are the parts of (far + near)². Zoom 0 shows the first
    // camera alone, 0.5 gives 0.25, 0.5 and 0.25, and 1 shows the third alone.
    const float weights[] = {far * far, 2 * near * far, near * near};
    for (int i = 0; i < std::min(mVMixingCamera->PartCount(), 3); ++i) mVMixingCamera->SetWeight(i, weights[i]);
}

float IslandCameraController::FitToWindow(float fieldOfView, const Camera& camera, float narrowest) {
    constexpr float Half = std::numbers::pi_v<float> / 360;
    // Widens the vertical angle on windows narrower than the given aspect, so that the visible
    // width stays the same; wider windows keep the angle. With narrowest 0.9 and an aspect of 0.45
    // the tangent doubles, and 60 degrees become about 98.
    return std::atan(std::tan(fieldOfView * Half) * std::max(narrowest / camera.Aspect(), 1.0f)) / Half;
}

void IslandCameraController::FitToWindow() {
    const Ref<Camera> camera = GetComponent<Camera>();
    if (!camera || !mVMixingCamera || !(m_FieldOfView > 0)) return;
    for (const Ref<VirtualCamera>& part : mVMixingCamera->Parts())
        part->FieldOfView = FitToWindow(m_FieldOfView, *camera);
    constexpr float WideAsALand = 0.9f;
    if (mVCamBirdview) mVCamBirdview->FieldOfView = FitToWindow(m_BirdviewFieldOfView, *camera, WideAsALand);
}

// Sets the height of the ground to its mean around the middle of the view.
void IslandCameraController::UpdateCameraGround() {
    const Vector3 target = GetPosition();
    const Ref<Camera> camera = GetComponent<Camera>();
    if (!camera || !mVCamIsland) return;
    // How far ahead of the target the far camera looks at a ground of height 0.
    const Vector3 ahead = mVCamIsland->GetTransform()->Forward();
    // A camera that looks almost level would meet the ground very far away, so the place below the
    // target is used instead.
    const float far = ahead.y < -0.05f ? HeightAboveGround / -ahead.y : 0;
    // Shared by all calls, which spares a new list each time.
    static List<RayHit> s_Hits = List<RayHit>::OfSize(32);
    float sum = 0;
    int count = 0;
    // The mean of three rays in a row softens steps in the ground.
    for (const float offset : {-2.0f, 0.0f, 2.0f}) {
        const Ray ray{{target.x + ahead.x * far, target.y + HeightAboveGround, target.z + ahead.z * far + offset},
                      Vector3::Down};
        const int hits = Collider::CastRay(ray, s_Hits, 100);
        const RayHit* nearest = nullptr;
        for (int i = 0; i < hits; ++i) {
            const auto data = s_Hits[i].What->GetComponent<IslandItemColliderData>();
            // Houses and other things in the way of the ray are ignored. The hits are not taken to
            // be sorted, so the nearest ground is searched for.
            if (data && data->mAttr == IslandItemColliderData::ENUM_ATTR::GROUND &&
                (!nearest || s_Hits[i].Distance < nearest->Distance))
                nearest = &s_Hits[i];
        }
        if (!nearest) continue;
        sum += nearest->Point.y;
        ++count;
    }
    // If no ray meets ground, the last height stays.
    if (count) m_GroundHeight = sum / static_cast<float>(count);
}

Bounds IslandCameraController::BoundsNow() const {
    // The bounds for the bird's-eye view already hold on the way up to it.
    const bool isBirdview = mCameraState == CameraState::BIRDVIEW || mCameraState == CameraState::TO_BIRDVIEW;
    return isBirdview ? WithoutSea(m_BirdviewBounds) : m_Bounds;
}

// Returns how far a camera must stand before the nearer edge of a land of this depth, so that the picture has as much
// room above the land as below. The camera is this high, and slope is the tangent of the angle at which it looks down.
static float ToMiddle(float high, float slope, float size) {
    // Solves a quadratic equation for the distance at which both edges lie equally far from the
    // middle of the picture. With height 10, slope 1 and size 15, b is 30 and c is -200, so the
    // result is (50 - 30) / 4 = 5. The edges at 5 and 20 then appear at -1/3 and +1/3.
    const float bend = high * (slope * slope - 1);
    const float b = 2 * (slope * size + bend), c = bend * size - 2 * high * high * slope;
    return (std::sqrt(std::max(b * b - 8 * slope * c, 0.0f)) - b) / (4 * slope);
}

// Returns the bounds for a bird's-eye view that shows little sea. From above one sees far beyond the place below the
// camera.
Bounds IslandCameraController::WithoutSea(const Bounds& birdview) const {
    // Margins of sea; wider above, where the name of the land and the buttons are.
    constexpr float Sea = 3, SeaAbove = 10;
    const Ref<Camera> camera = GetComponent<Camera>();
    if (!camera || !mVCamBirdview || m_Lands.extents == Vector3()) return birdview;
    constexpr float Degree = std::numbers::pi_v<float> / 180;
    const float down = mVCamBirdview->GetTransform()->EulerAngles().x, half = mVCamBirdview->FieldOfView / 2;
    const Vector3 offset = mVCamBirdview->Offset;
    const float high = HeightAboveGround + offset.y;
    const auto reach = [&](float angle) {
        // How far ahead of the target a line of sight with this downward angle meets the ground.
        // The lower limit of 10 degrees keeps a line near or above the horizon from giving an
        // endless or negative distance.
        return offset.z + high / std::tan(std::clamp(angle, 10.0f, 90.0f) * Degree);
    };
    // Half the width of ground that is visible in the middle of the picture.
    const float wide = high / std::sin(down * Degree) * std::tan(half * Degree) * camera->Aspect();
    // The edges of the picture may pass the lands by the margins only. For lands from x = 0 to 40
    // and a wide of 10, the target may go from 7 to 33.
    Vector3 first = m_Lands.Min() + Vector3(wide - Sea, 0, -Sea - reach(down + half));
    Vector3 last = m_Lands.Max() - Vector3(wide - Sea, 0, -SeaAbove + reach(down - half));
    // All lands fit into the picture, so they are centred.
    if (first.x > last.x) first.x = last.x = (first.x + last.x) / 2;
    if (first.z > last.z) {
        const float from = m_Lands.Min().z - Sea, to = m_Lands.Max().z + SeaAbove;
        first.z = last.z = from - offset.z - ToMiddle(high, std::tan(down * Degree), to - from);
    }
    const auto hold = [&](Vector3 place) {
        return Vector3(std::clamp(place.x, first.x, last.x), place.y, std::clamp(place.z, first.z, last.z));
    };
    // Clamping both corners, instead of intersecting the bounds, leaves a single point and not a
    // negative size if the two areas don't overlap.
    const Vector3 low = hold(birdview.Min()), top = hold(birdview.Max());
    return {(low + top) / 2, (top - low) / 2};
}

void IslandCameraController::AdjustCameraPosInIslandBounds() {
    const Bounds bounds = BoundsNow();
    // Until bounds are set their size is zero, and clamping would pin the view to one point.
    if (m_Bounds.extents == Vector3() || !mVCamIsland) return;
    const Quaternion turn = Quaternion::Euler(0, mVCamIsland->GetTransform()->EulerAngles().y, 0);
    // The bounds are meant along the camera's heading, so the place is turned into that direction,
    // clamped and turned back. The height is left alone.
    const Vector3 at = turn.Inverse() * GetPosition(), low = bounds.Min(), high = bounds.Max();
    const Vector3 held(std::clamp(at.x, low.x, high.x), at.y, std::clamp(at.z, low.z, high.z));
    // A place within the bounds is not written back, so it takes on no rounding errors from the
    // turning.
    if (!(held == at)) SetTargetPosition(turn * held);
}
