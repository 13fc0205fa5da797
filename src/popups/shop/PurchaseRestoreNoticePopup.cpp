/*
 * Shows a notice with a countdown that closes itself. Show sets a fixed closing time, and OnUpdate
 * derives both the text and the closing from it.
 */
#include "popups/shop/PurchaseRestoreNoticePopup.h"

#include "assets/LocalizeManager.h"
#include "core/DateTimeUtil.h"
#include "core/StringUtils.h"
#include "engine/ui/Label.h"
#include "ui/dialogs/PopupManager.h"

#include <algorithm>

COMPONENT(PurchaseRestoreNoticePopup, BASE(PopupBase), FIELD(AutoClose));

static constexpr double SecondsToRead = 4;
static constexpr int32_t FirstCount = 3;

Task<> PurchaseRestoreNoticePopup::Show() {
    const auto fill = [](const Ref<PurchaseRestoreNoticePopup>& popup) {
        popup->m_CloseTime = DateTimeUtil::Now().AddSeconds(SecondsToRead);
    };
    co_await PopupManager::Instance()->ShowAndWait<PurchaseRestoreNoticePopup>(PopupManager::CloseType::Close, fill);
}

void PurchaseRestoreNoticePopup::OnUpdate() {
    PopupBase::OnUpdate();
    const double left = (m_CloseTime - DateTimeUtil::Now()).TotalSeconds();
    // The fraction is cut off: 2.5 s left shows 2. The limits keep the initial 4 from appearing,
    // and negative numbers after the end.
    AutoClose->SetText(StringUtils::SafeFormat(LocalizeManager::GetWording("PURCHASE_POPUP_AUTOCLOSE"),
                                               std::clamp(static_cast<int32_t>(left), 0, FirstCount)));
    // If the popup isn't playable at the end, a later update closes it.
    if (left <= 0 && IsPlayable()) Close();
}
