/*
 * Reports whether the player pressed the play button, through a flag that is cleared on filling,
 * set by the button and read after the dialog has closed.
 */
#include "popups/items/AcornShortPopup.h"

COMPONENT(AcornShortPopup, BASE(PopupBase), OPERATION(OnClick_PlayPuzzle));

Task<bool> AcornShortPopup::Show(PopupManager::CloseType closeType) {
    const auto fill = [](const Ref<AcornShortPopup>& popup) { popup->m_WantsToPlay = false; };
    const Ref<AcornShortPopup> closed =
        co_await PopupManager::Instance()->ShowAndWait<AcornShortPopup>(closeType, fill);
    co_return closed && closed->m_WantsToPlay;
}

void AcornShortPopup::OnClick_PlayPuzzle() {
    m_WantsToPlay = true;
    Close();
}
