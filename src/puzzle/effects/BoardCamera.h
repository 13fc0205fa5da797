#pragma once

#include "engine/async/Callback.h"
#include "engine/async/Routine.h"
#include "engine/tween/Ease.h"
#include "engine/values/Vector3.h"
#include "puzzle/PuzzleGame.h"

namespace engine {
class Camera;
}

// Moves the camera, and shakes the board. Does nothing while the stage runs without graphics, or if there is no camera.
class BoardCamera : public PuzzleConcern {
public:
    explicit BoardCamera(PuzzleGame& game);
    ~BoardCamera();

    // Stores the camera's position at the first call. The camera returns there.
    void InitCamera();

    void StartCamera_Move(Vector3 pos, float duration, engine::Ease ease); // moves the camera by this vector
    void StartCamera_Zoom(float dist, float duration, engine::Ease ease) {
        StartCamera_Move({0, 0, dist}, duration, ease);
    }
    // These start from the camera's stored position.
    void StartCamera_ZoomTarget(Vector3 targetwpos, float dist, float duration, engine::Ease ease);
    void StartCamera_LookAt(Vector3 targetwpos, float duration);
    void StartCamera_Down(float duration, engine::Ease ease) { MoveTo({0, -9, -14}, {330, 0, 0}, duration, ease); }
    void StartCamera_Right(float duration, engine::Ease ease) { MoveTo({9, -0.5f, -15}, {0, 330, 68}, duration, ease); }
    void StartCamera_Left(float duration, engine::Ease ease) { MoveTo({-8, -13, -10}, {320, 31, 315}, duration, ease); }

    // Keeps the camera turned towards an object, for the duration or, if that is 0 or less, until it is stopped. Calls
    // finishcb at the end of the duration, when the object is destroyed, or at once if the camera can't move.
    void StartCamera_LookAtWait(const Ref<SceneObject>& targetgo, float duration, const Callback<>& finishcb) {
        Follow(targetgo, duration, finishcb, false);
    }
    // Also moves the camera to the object's x position.
    void StartCamera_LookAtWait_SameXPos(const Ref<SceneObject>& targetgo, float duration, const Callback<>& finishcb) {
        Follow(targetgo, duration, finishcb, true);
    }
    void StopCamera_LookAtWait(); // doesn't call finishcb

    void EndCamera(float duration, engine::Ease ease);
    void EndCamera_Immediate();
    void EnableCameraBlur(bool isEnable);

    void BoardShake(float duration, float strength, float delay);
    void BoardPush(Vector3 way, float duration); // moves the board by this vector, and lets it swing back

    // Converts the position of a HUD element, which lies on a canvas in front of the board, to the space of the pieces.
    Vector3 PlaceOf(const Ref<SceneObject>& display, Vector2 offset = {}) const;
    Vector3 PlaceOf(const Ref<Transform>& parent, Vector2 at) const;
    // Converts a position on the board to the space of this HUD element.
    Vector2 DisplayPlaceOf(Vector3 at, const Ref<Transform>& parent) const;

private:
    Ref<Transform> Board() const; // null if the stage has no graphics
    bool CanMove();
    void BackToBase();
    void MoveTo(Vector3 position, Vector3 angles, float duration, engine::Ease ease);
    void Follow(const Ref<SceneObject>& target, float duration, const Callback<>& finished, bool isSameX);
    Routine CameraRoutine_LookAtWait(Ref<SceneObject> target, float duration, Callback<> finished, bool isSameX);

    Ref<Camera> mCamera;
    Vector3 mCameraBasePos, mCameraBaseWPos, mCameraBaseRot;
    Routine mCameraRoutine_LookAtWait;
};
