#include "puzzle/effects/BoardCamera.h"

#include "app/StageContext.h"
#include "assets/PostEffects.h"
#include "assets/TagNameHelper.h"
#include "engine/draw/Camera.h"
#include "engine/frame/Time.h"
#include "engine/tween/TransformTweens.h"
#include "engine/tween/Tweens.h"
#include "puzzle/pieces/PieceViews.h"
#include "puzzle/stage/StageClock.h"

BoardCamera::BoardCamera(PuzzleGame& game) : PuzzleConcern(game) {}
BoardCamera::~BoardCamera() = default;

void BoardCamera::InitCamera() {
    if (mCamera) return;
    for (const Ref<Camera>& camera : Camera::InOrder())
        if (camera->GetSceneObject()->Tags() & static_cast<uint32_t>(TagNameEnum::MainCamera)) mCamera = camera;
    if (!mCamera) return;
    const Ref<Transform> place = mCamera->GetTransform();
    mCameraBasePos = place->LocalPosition();
    mCameraBaseWPos = place->Position();
    mCameraBaseRot = place->LocalEulerAngles();
    m_BaseSize = mCamera->OrthographicSize();
}

bool BoardCamera::CanMove() const { return mCamera && !GetStageContext().PuzzleSkip; }

void BoardCamera::BackToBase() {
    const Ref<Transform> place = mCamera->GetTransform();
    KillTweens(place);
    place->SetLocalPosition(mCameraBasePos);
    place->SetLocalEulerAngles(mCameraBaseRot);
    FitSize();
}

// A camera without perspective comes nearer in its own way: it sees as much less as another one would.
void BoardCamera::FitSize() const {
    if (!mCamera->IsOrthographic() || !mPG.Views->mPuzzleObjectParent) return;
    const float board = mPG.Views->mPuzzleObjectParent->GetTransform()->Position().z;
    const float distance = board - mCamera->GetTransform()->Position().z, base = board - mCameraBaseWPos.z;
    if (distance > 0 && base > 0) mCamera->SetOrthographicSize(m_BaseSize * distance / base);
}

Tween BoardCamera::Fitted(Tween tween) { return tween.OnUpdate(mCamera, [this] { FitSize(); }); }

void BoardCamera::StartCamera_Move(Vector3 pos, float duration, Ease ease) {
    if (CanMove()) Fitted(TweenPosition(mCamera->GetTransform(), pos, duration)).SetRelative().SetEase(ease);
}

void BoardCamera::StartCamera_ZoomTarget(Vector3 targetwpos, float dist, float duration, Ease ease) {
    if (!CanMove()) return;
    BackToBase();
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
    Fitted(TweenLocalPosition(mCamera->GetTransform(), position, duration)).SetEase(ease);
    TweenLocalRotation(mCamera->GetTransform(), angles, duration).SetEase(ease);
}

void BoardCamera::Follow(const Ref<SceneObject>& target, float duration, const Callback<>& finished, bool isSameX) {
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
        KillTweens(place);
        TweenLookAt(place, target->GetTransform()->Position(), Turning);
        if (isSameX) TweenX(place, target->GetTransform()->Position().x, Turning);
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
    Fitted(TweenLocalPosition(place, mCameraBasePos, duration)).SetEase(ease);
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

void BoardCamera::BoardShake(float duration, float strength, float delay) {
    if (GetStageContext().PuzzleSkip || !mPG.Views->mPuzzleObjectParent) return;
    const auto shake = [this, duration, strength] {
        const Ref<SceneObject>& pieces = mPG.Views->mPuzzleObjectParent;
        const Ref<Transform> board = pieces ? pieces->GetTransform()->Parent() : nullptr;
        if (!board) return;
        CompleteTweens(board);
        TweenShake(board, duration, Vector3(strength, strength, 0) / 60);
    };
    mPG.Clock->AddPuzzleInvoke(delay, {&mPG, shake});
}
