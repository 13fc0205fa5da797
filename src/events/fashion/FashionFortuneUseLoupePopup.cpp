/*
 * Sells one loupe for the boxes of the event. Show hands the chests and the event id to the popup,
 * waits for it to close and reports whether a loupe was bought.
 */
#include "events/fashion/FashionFortuneUseLoupePopup.h"

#include "events/fashion/FashionChests.h"
#include "shop/ShopManager.h"
#include "ui/dialogs/PopupManager.h"

COMPONENT(FashionFortuneUseLoupePopup, BASE(SellingPopup), OPERATION(OnClick_Buy));

Shared<SellingPopup::Product> FashionFortuneUseLoupePopup::Loupe() { return ShopManager::Find(7200); }

Task<bool> FashionFortuneUseLoupePopup::Show(Shared<FashionChests> chests, int32_t eventId) {
    const auto fill = [=](const Ref<FashionFortuneUseLoupePopup>& popup) {
        popup->m_Chests = chests;
        popup->m_EventId = eventId;
        popup->m_IsBought = false;
        popup->Offer(Loupe());
    };
    const auto closed = co_await PopupManager::Instance()->ShowAndWait<FashionFortuneUseLoupePopup>(
        PopupManager::CloseType::Back, fill);
    co_return closed && closed->m_IsBought;
}

// A loupe is of use only while more boxes can be opened and some still hide their content.
bool FashionFortuneUseLoupePopup::IsStillToBeHad() const { return m_Chests->CanOpenMore() && m_Chests->HasSecrets(); }

Task<> FashionFortuneUseLoupePopup::Buy() {
    // The loupe is added in the callback given to Sell, and m_IsBought is set before Close so that
    // Show can return it.
    m_IsBought =
        co_await Sell(Define::ActionLog::USE_SPOT::FashionFortuneBuyLoupe, m_EventId,
                      Define::ActionLog::CHARGE_LIST_TYPE::FashionFortuneLoupe, [this] { m_Chests->AddLoupe(); });
    if (m_IsBought) Close();
}
