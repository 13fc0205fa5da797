#pragma once

#include "core/SceneSingleton.h"
#include "engine/async/Callback.h"
#include "engine/describe/Enum.h"
#include "engine/values/Vector3.h"

// Tracks the touches on the island: where each began, whether it was a tap, and how far touches are dragged and
// pinched. The first call in a frame updates all of them.
//     if (const auto* finger = IslandInputManager::Instance()->GetTouchInfo(0); finger && finger->mIsTouch) ...
class IslandInputManager : public SceneSingleton<IslandInputManager> {
public:
    static constexpr int32_t Fingers = 10, Tracked = 3;
    static constexpr float TapSeconds = 1;

    ENUM(EnumTouchInfo, int32_t, None, Began, Moved, Ended, Canceled, Stationary, EndedAfter);
    struct TouchInfo {
        EnumTouchInfo mInfo = EnumTouchInfo::None;
        int32_t mFingerId = -1;
        Vector3 mStartPosition, mPreviousPosition, mCurrentPosition; // in pixels
        Vector3 mMoveDistance;                                       // in this frame
        bool mIsTouchTrg = false;                                    // it began in this frame
        bool mIsTouch = false;                                       // it was a tap
        bool mIsUpdate = false;                                      // it began on the island and is still there
        double mTouchTime = 0;
        Callback<> mTouchEvent; // called after each update of the touch

        void Reset();
    };

    void Init() {}
    const TouchInfo* GetTouchInfo(int32_t fingerId); // null for an id that doesn't exist
    void AddTouchEvent(int32_t fingerId, const Callback<>& handler);

    // Input is disabled while the island plays a show.
    void EnableInput() { mIsEnableTouch = true; }
    void DisableInput();
    void ClearInfo();
    bool IsEnableTouch() const { return mIsEnableTouch; }

    int32_t mTouchCount = 0;
    float mPinchMoveDistance = 0, mPinchMoveDistanceTotal = 0; // in pixels

    void OnLateUpdate() override { mIsUpdateTouch = true; }

private:
    void UpdateTouchInfo();
    void CheckZoom();

    TouchInfo m_Fingers[Fingers];
    bool mIsUpdateTouch = true, mIsEnableTouch = true, IsResetDict = false;
    float mPreviousPinchDist = 0;
};
