/*
 * Shows a message about the end of the content and brings in the 3D character for as long as the
 * dialog is open. InitPopup turns the character's display on and starts its animation, and Close
 * undoes this. Both do without the character if there is no UIRoot.
 */
#include "popups/island/ComingSoonPopup.h"

#include "app/UIRoot.h"
#include "app/states/GameStateManager.h"
#include "assets/LocalizeManager.h"
#include "characters/Character3DSystemController.h"
#include "engine/ui/Label.h"

COMPONENT(ComingSoonPopup, BASE(PopupBase), FIELD(Message));

static Ref<UIRoot> Root() { return GameStateManager::IsExist() ? GameStateManager::Instance()->mUIRoot : nullptr; }

Task<> ComingSoonPopup::Show(Type type, PopupManager::CloseType closeType) {
    const auto fill = [type](const Ref<ComingSoonPopup>& popup) { popup->InitPopup(type); };
    co_await PopupManager::Instance()->ShowAndWait<ComingSoonPopup>(closeType, fill);
}

void ComingSoonPopup::InitPopup(Type type) {
    Message->SetText(
        LocalizeManager::GetWording(type == Type::Puzzle ? "COMINGSOON_PLAYPUZZLETXT" : "COMINGSOON_SECTIONTXT_2170"));
    const Ref<UIRoot> root = Root();
    if (!root) return;
    root->DisplayCharacter3D_LF(true);
    root->mCharacter3DSystem->PlayComingSoonPopup();
}

void ComingSoonPopup::Close(bool muteSe) {
    // IsShowing keeps a call on a dialog that is not showing from playing the exit and switching
    // the character's display off.
    if (const Ref<UIRoot> root = Root(); root && IsShowing()) {
        root->mCharacter3DSystem->PlayComingSoonPopupOut(0, false, true);
        root->DisplayCharacter3D_LF(false);
    }
    PopupBase::Close(muteSe);
}
