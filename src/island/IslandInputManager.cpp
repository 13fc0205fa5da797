/*
 * Turns the engine's touches into a state per finger that others can query. OnLateUpdate marks the
 * state as old, and the next GetTouchInfo reads the touches, calls their handlers and then
 * measures the pinch. Further calls in the same frame return the same state. If nobody calls
 * GetTouchInfo, nothing is updated and no handler runs.
 */
#include "island/IslandInputManager.h"

#include "engine/frame/Time.h"
#include "engine/input/Input.h"
#include "engine/ui/Pointers.h"
#include "island/IslandManager.h"
#include "island/NextProgressMarkers.h"

#include <cmath>

using Phase = IslandInputManager::EnumTouchInfo;

void IslandInputManager::TouchInfo::Reset() {
    // Handlers belong to the finger and not to one touch, so they survive.
    const Callback<> handlers = mTouchEvent;
    *this = {};
    mTouchEvent = handlers;
}

const IslandInputManager::TouchInfo* IslandInputManager::GetTouchInfo(int32_t fingerId) {
    if (fingerId < 0 || fingerId >= Fingers) return nullptr;
    UpdateTouchInfo();
    return &m_Fingers[fingerId];
}

void IslandInputManager::AddTouchEvent(int32_t fingerId, const Callback<>& handler) {
    if (fingerId >= 0 && fingerId < Fingers) m_Fingers[fingerId].mTouchEvent.Append(handler);
}

void IslandInputManager::DisableInput() {
    mIsEnableTouch = false;
    // No update runs while input is disabled, so an old tap would otherwise stay readable.
    ClearInfo();
}

void IslandInputManager::ClearInfo() {
    for (TouchInfo& finger : m_Fingers) finger.Reset();
    mTouchCount = 0;
    mPinchMoveDistance = mPinchMoveDistanceTotal = mPreviousPinchDist = 0;
}

void IslandInputManager::UpdateTouchInfo() {
    // The order matters: while input is disabled the mark stays set, and the first call after
    // EnableInput updates.
    if (!mIsEnableTouch || !std::exchange(mIsUpdateTouch, false)) return;
    mTouchCount = 0;
    for (TouchInfo& finger : m_Fingers) { // also those that have left the screen, while others are still there
        finger.mIsTouchTrg = finger.mIsTouch = false;
        finger.mMoveDistance = {};
    }
    for (const Touch& touch : Input::Touches()) {
        if (touch.Finger < 0 || touch.Finger >= Tracked) continue;
        TouchInfo& finger = m_Fingers[touch.Finger];
        finger.mInfo = static_cast<Phase>(touch.Phase);
        if (finger.mInfo == Phase::Began) {
            IsResetDict = true;
            // A touch that begins over the UI doesn't get mIsUpdate, without which it is neither a
            // tap nor a drag.
            if (!Pointers::IsOverUi(touch.Finger)) {
                finger.mFingerId = touch.Finger;
                finger.mStartPosition = finger.mPreviousPosition = touch.Position;
                finger.mIsTouchTrg = finger.mIsUpdate = true;
                finger.mTouchTime = Time::Seconds();
            }
        }
        if (finger.mIsUpdate) {
            finger.mCurrentPosition = touch.Position;
            finger.mMoveDistance = finger.mCurrentPosition - finger.mPreviousPosition;
            finger.mPreviousPosition = finger.mCurrentPosition;
        }
        // Judged before mIsUpdate is cleared below. A touch of 0.4 seconds is a tap, one of 1
        // second isn't.
        if (finger.mInfo == Phase::Ended)
            finger.mIsTouch = finger.mIsUpdate && Time::Seconds() - finger.mTouchTime < TapSeconds;
        if (!touch.IsDown()) finger.mIsUpdate = false;
        // A touch that ends still counts in this frame, so the reset below comes in a later one
        // and the tap can be read until then.
        mTouchCount += finger.mInfo != Phase::Canceled;
        finger.mTouchEvent();
    }
    if (mTouchCount == 0 && std::exchange(IsResetDict, false))
        for (TouchInfo& finger : m_Fingers) finger.Reset();
    CheckZoom();
}

// Measures how far the first two touches are pinched. A pinch is never a tap, not even for a touch that stays in its
// place.
void IslandInputManager::CheckZoom() {
    constexpr float Unsteady = 15; // pixels that two fingers may come apart while one of them taps
    mPinchMoveDistance = 0;
    if (Input::WheelTurn() != 0) mPinchMoveDistance = mPinchMoveDistanceTotal = Input::WheelTurn() / 10;
    const TouchInfo &first = m_Fingers[0], &second = m_Fingers[1];
    const auto holds = [](const TouchInfo& finger) {
        return finger.mInfo == Phase::Moved || finger.mInfo == Phase::Stationary;
    };
    if (mTouchCount == 2) {
        const float spread = Distance(first.mCurrentPosition, second.mCurrentPosition);
        // While both are held, the changes add up: from 200 to 190 pixels gives -10. A second
        // touch that has just begun merely sets the spread to compare with.
        if (second.mInfo != Phase::Began && holds(first) && holds(second))
            mPinchMoveDistanceTotal += mPinchMoveDistance = spread - mPreviousPinchDist;
        else if (second.mInfo != Phase::Began) mPinchMoveDistanceTotal = 0;
        mPreviousPinchDist = spread;
        // Moves the start of both touches back so far that they fail the test for a tap, however
        // soon they end.
        if (std::abs(mPinchMoveDistanceTotal) > Unsteady)
            m_Fingers[0].mTouchTime = m_Fingers[1].mTouchTime = -TapSeconds;
    }
    if (mPinchMoveDistance != 0 && IslandManager::IsExist())
        IslandManager::Instance()->Markers->CloseNextProgressUI3D();
}
