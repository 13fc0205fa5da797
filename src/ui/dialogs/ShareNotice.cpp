/*
 * Posts the message through ShareUtil at once, then holds the caller in a popup until it is
 * answered.
 */
#include "ui/dialogs/ShareNotice.h"

#include "assets/LocalizeManager.h"
#include "core/StringUtils.h"
#include "core/device/ShareUtil.h"
#include "ui/dialogs/CommonPopup.h"

Task<> ShareNotice::Share(Text picturePath, Text message) {
    ShareUtil::Post(picturePath, message);
    // Both wordings get the path as their format argument, though it is empty for a message alone.
    const char* text = picturePath.IsEmpty() ? "COMMON_SHARE_COPIED" : "COMMON_SHARE_COPIED_PICTURE";
    co_await CommonPopup::Ask("CommonPopup", CommonPopup::ButtonType::Ok,
                              LocalizeManager::GetWording("COMMON_PHOTO_SHARE"),
                              StringUtils::SafeFormat(LocalizeManager::GetWording(text), picturePath));
}
