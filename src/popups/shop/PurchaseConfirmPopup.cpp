/*
 * Shows a sale with its price and contents and waits for the player's decision. InitPopup fills
 * the widgets before the answer can be given, and only OnClick_Purchase sets m_Buys, so every
 * other way to close means no.
 */
#include "popups/shop/PurchaseConfirmPopup.h"

#include "assets/AddressableKeyEnum.h"
#include "assets/LocalizeManager.h"
#include "assets/SoundManager.h"
#include "core/StringUtils.h"
#include "engine/ui/Label.h"
#include "popups/shop/SaleThing.h"
#include "ui/dialogs/PopupManager.h"

COMPONENT(PurchaseConfirmPopup, BASE(PopupBase), FIELD(Title), FIELD(Desc), FIELD(Things), OPERATION(OnClick_Purchase));

Task<bool> PurchaseConfirmPopup::Show(Shared<SaleItem> sale) {
    const auto fill = [=](const Ref<PurchaseConfirmPopup>& popup) { popup->InitPopup(*sale); };
    const auto closed =
        co_await PopupManager::Instance()->ShowAndWait<PurchaseConfirmPopup>(PopupManager::CloseType::Back, fill);
    co_return closed && closed->m_Buys;
}

void PurchaseConfirmPopup::InitPopup(const SaleItem& sale) {
    m_Buys = false;
    InitBtnLow();
    const auto product = sale.mShopData();
    // Selects only the wording of the question; the price is formatted by the sale in both cases.
    const bool isForMoney = product->costtype == static_cast<int32_t>(SaleItem::Product::CostType::Money);
    Title->SetText(sale.LocalizedName());
    Desc->SetText(StringUtils::SafeFormat(
        LocalizeManager::GetWording(isForMoney ? "PURCHASE_ASK_BUY_MONEY" : "PURCHASE_ASK_BUY_JEWEL"),
        sale.GetFormattedPrice()));
    // Slots without an item get null: with 4 slots and 2 items, these are the last two. Items
    // beyond the number of slots aren't shown.
    for (int32_t i = 0; i < Things.Count(); ++i)
        Things[i]->Show(i < product->items.Count() ? product->items[i] : nullptr);
}

void PurchaseConfirmPopup::OnClick_Purchase() {
    m_Buys = true;
    SoundManager::Instance()->Play(AddressableKeyEnum::RC_SE_014);
    Close();
}
