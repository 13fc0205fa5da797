#include "popups/player/ShareOfferPopup.h"

#include "assets/LocalizeManager.h"
#include "core/define/Common.h"
#include "core/device/ShareUtil.h"
#include "engine/text/Format.h"

COMPONENT(ShareOfferPopup, BASE(PopupBase), OPERATION(OnClick_Share));

void ShareOfferPopup::OnClick_Share() {
    ShareUtil::Post(ShareUtil::SaveRenderTexture(nullptr),
                    Format(LocalizeManager::GetWording("COMMON_SHARE_03"), Define::Common::SNS_SHARE_URL()));
    Close();
}
