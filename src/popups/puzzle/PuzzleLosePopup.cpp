/*
 * Shows the lost stage for a moment and goes on to the retry without any input. Once the dialog is
 * open, RetryRoutine waits a frame, runs the retry callback and closes the dialog. If the dialog
 * closes before that, or can't be shown, the close callback is called instead.
 */
#include "popups/puzzle/PuzzleLosePopup.h"

#include "assets/AddressableKeyEnum.h"
#include "assets/SoundManager.h"
#include "ui/dialogs/PopupManager.h"

COMPONENT(PuzzleLosePopup, BASE(PopupBase));

void PuzzleLosePopup::Show(const Callback<>& retry, const Callback<>& close) {
    const auto fill = [=](const Ref<PuzzleLosePopup>& popup) { popup->InitPopup(retry, close); };
    PopupManager::Instance()->Show<PuzzleLosePopup>(AddressableKeyEnum::PuzzleLosePopup, PopupManager::CloseType::Close,
                                                    {Process, fill}, close);
}

void PuzzleLosePopup::InitPopup(const Callback<>& retry, const Callback<>& close) {
    TweenType = PopupTween::Slide;
    m_Retry = retry;
    m_Close = close;
    OnOpend.Append(this, [this] { StartRoutine(RetryRoutine()); });
    OnClose.Append(this, [this] { std::exchange(m_Close, {})(); });
}

Routine PuzzleLosePopup::RetryRoutine() {
    co_await Frame();
    // Must be emptied before Close below, or OnClose would call the close callback in addition to
    // the retry.
    m_Close = {};
    std::exchange(m_Retry, {})();
    Close(true);
    // Comes last, since the dialog has no button to leave it if this fails.
    SoundManager::Instance()->Play(AddressableKeyEnum::RC_SE_009, {.Port = Define::Common::Port::SE3, .Priority = 10});
}
