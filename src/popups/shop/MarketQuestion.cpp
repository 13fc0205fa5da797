/*
 * Shows a question and waits until it closes; the answer is no unless OK() ran, also when
 * ShowAndWait returns no popup.
 */
#include "popups/shop/MarketQuestion.h"

#include "ui/dialogs/PopupManager.h"

COMPONENT(MarketQuestion, BASE(PopupBase));

Task<bool> MarketQuestion::Ask(Text address) {
    const auto fill = [](const Ref<MarketQuestion>& popup) { popup->m_IsYes = false; };
    const auto closed =
        co_await PopupManager::Instance()->ShowAndWait<MarketQuestion>(address, PopupManager::CloseType::Back, fill);
    co_return closed && closed->m_IsYes;
}

void MarketQuestion::OK() {
    m_IsYes = true;
    PopupBase::OK();
}
