/*
 * Pauses the game by setting the time scale to 0, counts down in real time and then offers the
 * close button. Disabling the object restores the scale and reports the end, whether or not the
 * button was used.
 */
#include "characters/DummyMovie.h"

#include "engine/frame/Time.h"
#include "engine/ui/Label.h"
#include "session/GameInput.h"

#include <cmath>

COMPONENT(DummyMovie, FIELD_AS(mTextPlay, "TextPlay"), FIELD_AS(mTextEnd, "TextEnd"),
          FIELD_AS(mRemainTime, "RemainTime"), FIELD_AS(mCloseButton, "Close"), FIELD(WaitTime),
          OPERATION(OnClick_Close));

void DummyMovie::Play(const Callback<>& closecb) {
    StopRoutines();
    mCloseCb = closecb;
    GetSceneObject()->SetActive(true);
    if (IsOn()) StartRoutine(CountDown());
    else OnClick_Close(); // nobody would see it
}

Routine DummyMovie::CountDown() {
    const auto show = [this](bool hasEnded) {
        mTextPlay->GetSceneObject()->SetActive(!hasEnded);
        mTextEnd->GetSceneObject()->SetActive(hasEnded);
        mCloseButton->SetActive(hasEnded);
    };
    show(false);
    // A second Play() during the pause must not save the 0 set below as the scale to return to.
    if (!mSaveTimeScale.HasValue()) mSaveTimeScale = Time::Scale();
    Time::SetScale(0);
    for (float passed = 0; passed < WaitTime;) {
        passed += 1;
        mRemainTime->SetText(std::to_string(static_cast<int32_t>(WaitTime - passed)));
        // While the screen is touched, each frame takes off a second.
        if (GetGameInput().mTouchCnd) co_await Frame();
        else co_await RealSeconds(1);
    }
    mRemainTime->SetText("0");
    show(true);
}

void DummyMovie::OnClick_Close() {
    GetSceneObject()->SetActive(false);
    // Deactivating may already have made this call through OnDisable(); the exchange leaves an
    // empty callback, so the caller hears of it once.
    std::exchange(mCloseCb, {})();
}

void DummyMovie::OnDisable() {
    if (mSaveTimeScale.HasValue()) Time::SetScale(mSaveTimeScale.Value());
    mSaveTimeScale = {};
    std::exchange(mCloseCb, {})();
}
