/*
 * Shows one ticket sale and reports whether the player agreed to it. Show waits for the closing
 * and reads m_Takes, which InitPopup clears and OnClick_Buy sets; the purchase itself is left to
 * the caller.
 */
#include "popups/shop/VipItemBuyPopup.h"

#include "engine/objects/Transform.h"
#include "engine/text/Format.h"
#include "engine/ui/Label.h"
#include "popups/shop/SaleThing.h"
#include "save/UserData.h"
#include "save/items/Item.h"
#include "ui/dialogs/PopupManager.h"

COMPONENT(VipItemBuyPopup, BASE(PopupBase), FIELD(Title), FIELD(Held), FIELD(Price), FIELD(Once), FIELD(Things),
          OPERATION(OnClick_Buy));

Task<bool> VipItemBuyPopup::Show(Shared<SaleItem> sale) {
    const auto fill = [=](const Ref<VipItemBuyPopup>& popup) { popup->InitPopup(*sale); };
    const auto closed =
        co_await PopupManager::Instance()->ShowAndWait<VipItemBuyPopup>(PopupManager::CloseType::Back, fill);
    // A null result counts as a no.
    co_return closed && closed->m_Takes;
}

void VipItemBuyPopup::InitPopup(const SaleItem& sale) {
    m_Takes = false;
    InitBtnLow();
    const auto product = sale.mShopData();
    Title->SetText(sale.LocalizedName());
    Held->SetText(Format("{0:#,0}", Data::UserData::Instance()->mItem->AllVipTicket()));
    Price->SetText(Format("{0:#,0}", product->cost));
    Once->SetActive(sale.HaveLimit());
    // Slots beyond the last item get null, so nothing of an earlier sale stays in them.
    for (int i = 0; i < Things.Count(); ++i) Things[i]->Show(i < product->items.Count() ? product->items[i] : nullptr);
    // A few items are shown larger.
    const float scale = product->items.Count() < 2 ? 1.7f : product->items.Count() < 3 ? 1.4f : 1;
    // One item gives 1.7, two give 1.4, more give 1. Things needs at least one slot, as the first
    // leads to the parent.
    Things[0]->GetTransform()->Parent()->SetLocalScale({scale, scale, 1});
}

void VipItemBuyPopup::OnClick_Buy() {
    m_Takes = true;
    Close();
}
