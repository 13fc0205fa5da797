/*
 * Opens the dialog and passes its closing on to the caller; the callback also goes to the manager,
 * for when no dialog appears.
 */
#include "popups/puzzle/ResumePopup.h"

#include "assets/AddressableKeyEnum.h"
#include "ui/dialogs/PopupManager.h"

COMPONENT(ResumePopup, BASE(PopupBase));

void ResumePopup::Show(const Callback<>& closed) {
    const auto fill = [closed](const Ref<ResumePopup>& popup) {
        popup->OnClose.Append(Process, [closed] { closed(); });
    };
    PopupManager::Instance()->Show<ResumePopup>(AddressableKeyEnum::ResumePopup, PopupManager::CloseType::Close,
                                                {Process, fill}, closed);
}
