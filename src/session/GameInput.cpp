/*
 * Turns the platform's touches and back key into one state per frame. A hook calls Read before the
 * updates, so these see the values of their own frame. Read follows the finger that touched last,
 * and BackKeyTrg decides afterwards whether the key counts at the moment.
 */
#include "session/GameInput.h"

#include "app/states/GameStateManager.h"
#include "engine/frame/FrameLoop.h"
#include "engine/input/Input.h"
#include "ui/dialogs/PopupManager.h"

namespace {

constexpr float ShortestDrag = 10; // pixels between two frames

const FrameHook s_Read(FrameStep::BeforeUpdates, [] { GetGameInput().Read(); });

} // namespace

GameInput& GetGameInput() {
    static Static<GameInput> s_Input;
    return s_Input;
}

void GameInput::Read() {
    // Cleared first, so that a trigger lasts one frame unless the touch sets it again below.
    mTouchDownTrg = mTouchUpTrg = false;
    mTouchPosOld = mTouchPos;
    mBackKeyTrg = mInputEnable && Input::BackPressed();
    for (const Touch& touch : Input::Touches())
        if (touch.Phase == TouchPhase::Began) m_Finger = touch.Finger;
    // Disabled input looks like a missing finger: mTouchCnd goes off without mTouchUpTrg, and
    // mTouchPos keeps its last value.
    const Touch* newest = mInputEnable ? Input::FindTouch(m_Finger) : nullptr;
    if (!newest) {
        mTouchCnd = mTouchWasDrag = false;
        return;
    }
    const Touch& touch = *newest;
    mTouchPos = touch.Position;
    mTouchCnd = touch.IsDown();
    mTouchDownTrg = touch.Phase == TouchPhase::Began;
    mTouchUpTrg = touch.Phase == TouchPhase::Ended;
    if (touch.Phase == TouchPhase::Canceled) mTouchWasDrag = false;
    // With few frames, the last part of a drag comes together with its end.
    const bool mayMove = touch.Phase == TouchPhase::Moved || touch.Phase == TouchPhase::Ended;
    // The first frame of a touch isn't measured, since mTouchPosOld may still be where an earlier
    // finger was.
    if (mayMove && Distance(mTouchPosOld, mTouchPos) > ShortestDrag) mTouchWasDrag = true;
}

bool GameInput::BackKeyTrg() const {
    if (!mBackKeyTrg || !mBackKeyEnable) return false;
    const bool isChangingState = GameStateManager::IsExist() && GameStateManager::Instance()->IsBusy();
    return !isChangingState || PopupManager::Instance()->IsDisplayConnectionErrorPopup();
}
