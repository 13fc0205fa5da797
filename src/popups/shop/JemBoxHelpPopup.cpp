/*
 * Explains the jewel box, including the number of jewels passed as purchasable, and returns
 * whether the player left through the button for playing a stage.
 */
#include "popups/shop/JemBoxHelpPopup.h"

#include "assets/LocalizeManager.h"
#include "core/StringUtils.h"
#include "engine/ui/Label.h"
#include "ui/dialogs/PopupManager.h"

COMPONENT(JemBoxHelpPopup, BASE(PopupBase), FIELD(TextDescription), FIELD(PlayPuzzle), OPERATION(OnClick_PlayPuzzle));

Task<bool> JemBoxHelpPopup::Show(int32_t purchasable, bool offersStage) {
    const auto fill = [=](const Ref<JemBoxHelpPopup>& popup) {
        popup->m_Plays = false;
        popup->PlayPuzzle->SetActive(offersStage);
        popup->TextDescription->SetText(
            StringUtils::SafeFormat(LocalizeManager::GetWording("JEMBOX_HELP_DESCRIPTION"), purchasable));
    };
    const auto closed =
        co_await PopupManager::Instance()->ShowAndWait<JemBoxHelpPopup>(PopupManager::CloseType::Back, fill);
    co_return closed && closed->m_Plays;
}

void JemBoxHelpPopup::OnClick_PlayPuzzle() {
    // Set before Close(), because Show() reads it as soon as the dialog has closed.
    m_Plays = true;
    Close();
}
