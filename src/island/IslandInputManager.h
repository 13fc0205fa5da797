#pragma once

#include "core/SceneSingleton.h"
#include "engine/async/Callback.h"
#include "engine/describe/Enum.h"
#include "engine/values/Vector3.h"

// What the fingers do on the island: where each began, whether it was a tap, how far it drags and two of them pinch.
// The first question of a frame finds that out for all that follow.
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
        Callback<> mTouchEvent; // each time that it does something

        void Reset();
    };

    void Init() {}
    const TouchInfo* GetTouchInfo(int32_t fingerId); // none for a wrong number
    void AddTouchEvent(int32_t fingerId, const Callback<>& handler);

    // While something is performed nobody touches the island.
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
