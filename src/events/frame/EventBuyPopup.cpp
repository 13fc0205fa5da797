/*
 * Sells one deal in a dialog. Show fills the popup, waits until it closes and returns the flag
 * that Buy has set.
 */
#include "events/frame/EventBuyPopup.h"

#include "engine/ui/Label.h"
#include "shop/ShopManager.h"
#include "ui/dialogs/PopupManager.h"

COMPONENT(EventBuyPopup, BASE(SellingPopup), FIELD(CountText), OPERATION(OnClick_Play));

Task<bool> EventBuyPopup::Show(Deal deal) {
    const auto product = ShopManager::Find(deal.Product);
    // An unknown product counts as not bought, and no dialog appears.
    if (!product) co_return false;
    const auto fill = [=](const Ref<EventBuyPopup>& popup) {
        popup->m_Deal = deal;
        popup->m_IsBought = false;
        popup->CountText->SetText(deal.Explain);
        popup->Offer(product);
    };
    const auto closed = co_await PopupManager::Instance()->ShowAndWait<EventBuyPopup>(
        deal.Address, PopupManager::CloseType::Back, fill);
    co_return closed && closed->m_IsBought;
}

Task<> EventBuyPopup::Buy() {
    m_IsBought = co_await Sell(m_Deal.Use, m_Deal.UseId, m_Deal.Store, m_Deal.Also);
    // After a failed sale the dialog stays open and the flag stays false.
    if (m_IsBought) Close();
}
