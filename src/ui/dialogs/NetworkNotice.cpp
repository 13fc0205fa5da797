/*
 * Shows a small dialog with an OK button, and finishes when CommonPopup::Ask does.
 */
#include "ui/dialogs/NetworkNotice.h"

#include "assets/LocalizeManager.h"
#include "ui/dialogs/CommonPopup.h"

Task<> TellOfNetwork() {
    co_await CommonPopup::Ask("CommonPopupMini", CommonPopup::ButtonType::Ok,
                              LocalizeManager::GetWording("NETWORKERROR_TITLE"),
                              LocalizeManager::GetWording("NETWORKERROR_DESC"));
}
