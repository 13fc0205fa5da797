/*
 * Shares a picture from ShareUtil together with a localized text that contains the game's share
 * URL. The dialog closes only after the share task has ended, and closing runs the callback given
 * to InitPopup.
 */
#include "popups/player/ShareOfferPopup.h"

#include "assets/LocalizeManager.h"
#include "core/define/Common.h"
#include "core/device/ShareUtil.h"
#include "engine/text/Format.h"
#include "ui/dialogs/ShareNotice.h"

COMPONENT(ShareOfferPopup, BASE(PopupBase), OPERATION(OnClick_Share));

void ShareOfferPopup::OnClick_Share() { StartTask(this, Share()); }

Task<> ShareOfferPopup::Share() {
    co_await ShareNotice::Share(
        ShareUtil::SaveRenderTexture(nullptr),
        Format(LocalizeManager::GetWording("COMMON_SHARE_03"), Define::Common::SNS_SHARE_URL()));
    Close();
}
