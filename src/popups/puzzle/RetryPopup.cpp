/*
 * Opens the dialog with the close type Hide and reports back from OnClose, or through the
 * manager's own copy of the callback.
 */
#include "popups/puzzle/RetryPopup.h"

#include "assets/AddressableKeyEnum.h"
#include "ui/dialogs/PopupManager.h"

COMPONENT(RetryPopup, BASE(PopupBase));

void RetryPopup::Show(const Callback<>& closed) {
    const auto fill = [closed](const Ref<RetryPopup>& popup) {
        popup->OnClose.Append(Process, [closed] { closed(); });
    };
    PopupManager::Instance()->Show<RetryPopup>(AddressableKeyEnum::RetryPopup, PopupManager::CloseType::Hide,
                                               {Process, fill}, closed);
}
