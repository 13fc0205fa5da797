/*
 * Asks about the tutorial, saves the answer with the player's data and closes. The callback is
 * tied to the closing, so it comes after either answer, and also if the dialog is closed without
 * one; the saved state is then left as it was.
 */
#include "popups/puzzle/PuzzleTutorialSkipPopup.h"

#include "assets/AddressableKeyEnum.h"
#include "design/events/ABTestManager.h"
#include "save/UserData.h"
#include "save/player/Player.h"
#include "ui/dialogs/PopupManager.h"

COMPONENT(PuzzleTutorialSkipPopup, BASE(PopupBase), OPERATION(OnClick_Yes), OPERATION(OnClick_No));

using ABTestManager::PuzzleTutorialSkipState;

void PuzzleTutorialSkipPopup::Show(const Callback<>& closed) {
    const auto fill = [closed](const Ref<PuzzleTutorialSkipPopup>& popup) {
        popup->OnClose.Append(Process, [closed] { closed(); });
    };
    PopupManager::Instance()->Show<PuzzleTutorialSkipPopup>(AddressableKeyEnum::PuzzleTutorialSkipPopup,
                                                            PopupManager::CloseType::Back, {Process, fill}, closed);
}

// The question is whether to go on with the tutorial, so Yes disables the skip and No enables it.
void PuzzleTutorialSkipPopup::OnClick_Yes() { Choose(PuzzleTutorialSkipState::SkipDisable); }
void PuzzleTutorialSkipPopup::OnClick_No() { Choose(PuzzleTutorialSkipState::SkipEnable); }

void PuzzleTutorialSkipPopup::Choose(PuzzleTutorialSkipState state) {
    Data::UserData::Instance()->mPlayer->mPuzzleTutorialSkipState = state;
    Data::UserData::Instance()->SavePlayerData();
    Close();
}
