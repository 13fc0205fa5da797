/*
 * Plays camera movements and board shakes as tweens, and converts places between the HUD and the
 * board. Camera movements first store the resting place, so that every return leads to the same
 * spot. Zooming to a target or turning to a fixed place starts from there, while a plain move adds
 * to wherever the camera stands. Following replaces the camera's tweens in each frame, so stop it
 * before starting another movement.
 */
#include "puzzle/effects/BoardCamera.h"

#include "assets/PostEffects.h"
#include "engine/draw/Camera.h"
#include "engine/frame/Time.h"
#include "engine/objects/Transform.h"
#include "engine/tween/TransformTweens.h"
#include "engine/tween/Tweens.h"
#include "engine/ui/Canvas.h"
#include "puzzle/pieces/PieceViews.h"
#include "puzzle/stage/StageClock.h"
#include "session/StageContext.h"

BoardCamera::BoardCamera(PuzzleGame& game) : PuzzleConcern(game) {}
BoardCamera::~BoardCamera() = default;

void BoardCamera::InitCamera() {
    // Later calls must not store again, as the camera may have moved by then. Without a camera
    // nothing is stored, and the next call tries again.
    if (mCamera || !mPG.Views->mCamera) return;
    mCamera = mPG.Views->mCamera;
    const Ref<Transform> place = mCamera->GetTransform();
    mCameraBasePos = place->LocalPosition();
    mCameraBaseWPos = place->Position();
    mCameraBaseRot = place->LocalEulerAngles();
}

bool BoardCamera::CanMove() {
    InitCamera();
    return mCamera && !GetStageContext().PuzzleSkip;
}

void BoardCamera::BackToBase() {
    const Ref<Transform> place = mCamera->GetTransform();
    // A tween still running would overwrite the position and angles set below.
    KillTweens(place);
    place->SetLocalPosition(mCameraBasePos);
    place->SetLocalEulerAngles(mCameraBaseRot);
}

void BoardCamera::StartCamera_Move(Vector3 pos, float duration, Ease ease) {
    if (CanMove()) TweenPosition(mCamera->GetTransform(), pos, duration).SetRelative().SetEase(ease);
}

void BoardCamera::StartCamera_ZoomTarget(Vector3 targetwpos, float dist, float duration, Ease ease) {
    if (!CanMove()) return;
    BackToBase();
    // The move is relative, so it ends level with the target in x and y: from a base at (0, 0,
    // -20), a target at (3, 2, 0) and a dist of 5 give (3, 2, -15).
    StartCamera_Move({targetwpos.x - mCameraBaseWPos.x, targetwpos.y - mCameraBaseWPos.y, dist}, duration, ease);
}

void BoardCamera::StartCamera_LookAt(Vector3 targetwpos, float duration) {
    if (!CanMove()) return;
    BackToBase();
    TweenLookAt(mCamera->GetTransform(), targetwpos, duration);
}

void BoardCamera::MoveTo(Vector3 position, Vector3 angles, float duration, Ease ease) {
    if (!CanMove()) return;
    BackToBase();
    TweenLocalPosition(mCamera->GetTransform(), position, duration).SetEase(ease);
    TweenLocalRotation(mCamera->GetTransform(), angles, duration).SetEase(ease);
}

void BoardCamera::Follow(const Ref<SceneObject>& target, float duration, const Callback<>& finished, bool isSameX) {
    // Only one follow runs at a time; the earlier one ends without its callback.
    StopCamera_LookAtWait();
    if (!CanMove()) return finished();
    mCameraRoutine_LookAtWait = mPG.StartRoutine(CameraRoutine_LookAtWait(target, duration, finished, isSameX));
}

void BoardCamera::StopCamera_LookAtWait() { std::exchange(mCameraRoutine_LookAtWait, {}).Stop(); }

Routine BoardCamera::CameraRoutine_LookAtWait(Ref<SceneObject> target, float duration, Callback<> finished,
                                              bool isSameX) {
    constexpr float Turning = 0.5f;
    for (float left = duration; target && mCamera;) {
        const Ref<Transform> place = mCamera->GetTransform();
        // Each frame starts the turn afresh towards the target's present place, so the camera
        // trails a moving object.
        KillTweens(place);
        TweenLookAt(place, target->GetTransform()->Position(), Turning);
        if (isSameX) TweenX(place, target->GetTransform()->Position().x, Turning);
        // With a duration of 0 or less the first test fails and the loop goes on. With 0.05 and
        // frames of 0.02, left falls to 0.03, 0.01 and -0.01, which ends the third pass.
        if (left > 0 && (left -= Time::Delta()) <= 0) break;
        co_await Frame();
    }
    if (mCamera) KillTweens(mCamera->GetTransform());
    finished();
}

void BoardCamera::EndCamera(float duration, Ease ease) {
    if (!CanMove()) return;
    const Ref<Transform> place = mCamera->GetTransform();
    CompleteTweens(place);
    TweenLocalPosition(place, mCameraBasePos, duration).SetEase(ease);
    TweenLocalRotation(place, mCameraBaseRot, duration);
}

void BoardCamera::EndCamera_Immediate() {
    if (!mCamera) return;
    CompleteTweens(mCamera->GetTransform());
    BackToBase();
}

void BoardCamera::EnableCameraBlur(bool isEnable) {
    const Ref<PostEffectBlur> blur = mCamera ? mCamera->GetComponent<PostEffectBlur>() : nullptr;
    if (blur) blur->SetEnabled(isEnable);
}

Ref<Transform> BoardCamera::Board() const {
    const Ref<SceneObject>& pieces = mPG.Views->mPuzzleObjectParent;
    return pieces && !GetStageContext().PuzzleSkip ? pieces->GetTransform()->Parent() : nullptr;
}

void BoardCamera::BoardPush(Vector3 way, float duration) {
    const Ref<Transform> board = Board();
    if (!board) return;
    // Ends the last push or shake first, so that the new one starts from the board's resting place
    // and offsets don't add up.
    CompleteTweens(board);
    TweenPunchPosition(board, way, duration, 6);
}

void BoardCamera::BoardShake(float duration, float strength, float delay) {
    if (!Board()) return;
    const auto shake = [this, duration, strength] {
        // Asks again, because the board may be gone once the delay is over.
        const Ref<Transform> board = Board();
        if (!board) return;
        CompleteTweens(board);
        TweenShake(board, duration, Vector3(strength, strength, 0) / 60);
    };
    mPG.Clock->AddPuzzleInvoke(delay, {&mPG, shake});
}

Vector3 BoardCamera::PlaceOf(const Ref<SceneObject>& display, Vector2 offset) const {
    const Ref<Transform> place = display->GetTransform();
    return PlaceOf(place->Parent(), Vector2(place->LocalPosition()) + offset);
}

Vector3 BoardCamera::PlaceOf(const Ref<Transform>& parent, Vector2 at) const {
    const Ref<Transform> pieces = mPG.Views->mPuzzleObjectParent->GetTransform();
    Vector3 world = parent ? parent->ToWorld(at) : Vector3(at);
    const Ref<Canvas> canvas = parent ? parent->GetSceneObject()->GetComponent<Canvas>(Search::Above) : nullptr;
    if (canvas && mPG.Views->mCamera) {
        // The line of sight through the HUD element, down to the board.
        const Ray eye = mPG.Views->mCamera->ScreenRay(canvas->ToScreen(world));
        const Vector3 across = pieces->Forward();
        const float falling = Dot(eye.direction, across);
        // The quotient is the length along the ray to the board's plane: from 10 in front of it, a
        // direction of (0.6, 0, 0.8) gives 10 / 0.8 = 12.5. A ray almost parallel to the plane
        // would divide by nearly 0, so the position then stays as it is.
        if (std::abs(falling) > 1e-4f)
            world = eye.origin + eye.direction * (Dot(pieces->Position() - eye.origin, across) / falling);
    }
    return pieces->ToLocal(world);
}

Vector2 BoardCamera::DisplayPlaceOf(Vector3 at, const Ref<Transform>& parent) const {
    const Vector3 world = mPG.Views->mPuzzleObjectParent->GetTransform()->ToWorld(at);
    // Without a parent the result stays in world space.
    if (!parent) return Vector2(world);
    const Ref<Canvas> canvas = parent->GetSceneObject()->GetComponent<Canvas>(Search::Above);
    return canvas && mPG.Views->mCamera ? canvas->FromScreen(Vector2(mPG.Views->mCamera->WorldToScreen(world)), parent)
                                        : Vector2(parent->ToLocal(world));
}
