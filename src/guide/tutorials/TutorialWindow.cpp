/*
 * Shows a text in a panel, with an optional mark that turns until it is stopped. The text and the
 * mark appear only when the entrance of the base class is over, just before the caller's callback.
 */
#include "guide/tutorials/TutorialWindow.h"

#include "engine/async/Wait.h"
#include "engine/frame/Time.h"
#include "engine/objects/Transform.h"
#include "engine/ui/Label.h"

#include <cmath>
#include <numbers>

COMPONENT(TutorialWindow, BASE(TutorialPanel), FIELD(mText), FIELD(mWaitingMarker));

void TutorialWindow::SetWindow(const Text& text, const Look& look, const Callback<>& opened) {
    // A window that is used again must not show its old mark and text during the entrance.
    TextArrowFinish();
    SetText({});
    const auto fill = [this, text, hasMarker = look.HasMarker, opened] {
        if (hasMarker) TextArrowStart();
        SetText(text);
        opened();
    };
    Open(look, {this, fill});
}

void TutorialWindow::SetText(const Text& text) {
    if (mText) mText->SetText(text);
}

void TutorialWindow::TextArrowStart() {
    // Without this, a second call would leave two routines scaling the same mark.
    mTextArrowRoutine.Stop();
    if (mWaitingMarker) mTextArrowRoutine = StartRoutine(Turn());
}

void TutorialWindow::TextArrowFinish() {
    mTextArrowRoutine.Stop();
    if (mWaitingMarker) mWaitingMarker->SetActive(false);
}

// Rotates the mark about its vertical axis, once per second of real time.
Routine TutorialWindow::Turn() {
    mWaitingMarker->SetActive(true);
    for (float turned = 0;; turned += Time::RealDelta()) {
        // The sine of the angle serves as the width: 0 at the start, 1 after a quarter of a
        // second, 0 after half, and -1, which is mirrored, after three quarters. The loop has no
        // end of its own; stopping mTextArrowRoutine ends it.
        mWaitingMarker->GetTransform()->SetLocalScale({std::sin(2 * std::numbers::pi_v<float> * turned), 1, 1});
        co_await Frame();
    }
}
