#pragma once

#include "engine/async/Callback.h"
#include "engine/async/Routine.h"
#include "engine/tween/Ease.h"
#include "engine/values/Vector3.h"
#include "puzzle/PuzzleGame.h"

namespace engine {
class Camera;
}

// Moves the camera, and shakes the board. While the stage runs without a picture, or has no camera, nothing moves.
class BoardCamera : public PuzzleConcern {
public:
    explicit BoardCamera(PuzzleGame& game);
    ~BoardCamera();

    // Where the camera stands at the first call is where it comes back to.
    void InitCamera();

    void StartCamera_Move(Vector3 pos, float duration, engine::Ease ease); // by so much
    void StartCamera_Zoom(float dist, float duration, engine::Ease ease) {
        StartCamera_Move({0, 0, dist}, duration, ease);
    }
    // These begin where the camera belongs.
    void StartCamera_ZoomTarget(Vector3 targetwpos, float dist, float duration, engine::Ease ease);
    void StartCamera_LookAt(Vector3 targetwpos, float duration);
    void StartCamera_Down(float duration, engine::Ease ease) { MoveTo({0, -9, -14}, {330, 0, 0}, duration, ease); }
    void StartCamera_Right(float duration, engine::Ease ease) { MoveTo({9, -0.5f, -15}, {0, 330, 68}, duration, ease); }
    void StartCamera_Left(float duration, engine::Ease ease) { MoveTo({-8, -13, -10}, {320, 31, 315}, duration, ease); }

    // It looks after the object until the duration is over, or until it is stopped when that is 0 or less. The handler
    // is called at the end of the duration, and if the object ends before.
    void StartCamera_LookAtWait(const Ref<SceneObject>& targetgo, float duration, const Callback<>& finishcb) {
        Follow(targetgo, duration, finishcb, false);
    }
    void StartCamera_LookAtWait_SameXPos(const Ref<SceneObject>& targetgo, float duration, const Callback<>& finishcb) {
        Follow(targetgo, duration, finishcb, true);
    }
    void StopCamera_LookAtWait(); // calls nobody

    void EndCamera(float duration, engine::Ease ease);
    void EndCamera_Immediate();
    void EnableCameraBlur(bool isEnable);

    void BoardShake(float duration, float strength, float delay);

    // Displays lie on a canvas before the board. Where one of them is seen on it, in the space of the pieces:
    Vector3 PlaceOf(const Ref<SceneObject>& display, Vector2 offset = {}) const;
    Vector3 PlaceOf(const Ref<Transform>& parent, Vector2 at) const;
    // And where a place on the board is seen among the displays below this one.
    Vector2 DisplayPlaceOf(Vector3 at, const Ref<Transform>& parent) const;

private:
    bool CanMove();
    void BackToBase();
    void MoveTo(Vector3 position, Vector3 angles, float duration, engine::Ease ease);
    void Follow(const Ref<SceneObject>& target, float duration, const Callback<>& finished, bool isSameX);
    Routine CameraRoutine_LookAtWait(Ref<SceneObject> target, float duration, Callback<> finished, bool isSameX);

    Ref<Camera> mCamera;
    Vector3 mCameraBasePos, mCameraBaseWPos, mCameraBaseRot;
    Routine mCameraRoutine_LookAtWait;
};
