/*
 * Shows the subscription offer and returns what the player chose. Show fills the popup through
 * InitPopup, which also records the showing in the save data; a button stores its choice in m_Item
 * and closes the popup, and Show then reads it.
 */
#include "popups/shop/OfferVipPopup.h"

#include "assets/LocalizeManager.h"
#include "core/DateTimeUtil.h"
#include "core/StringUtils.h"
#include "engine/ui/Label.h"
#include "save/UserData.h"
#include "save/shop/ShopVip.h"
#include "ui/dialogs/PopupManager.h"

COMPONENT(OfferVipPopup, BASE(PopupBase), FIELD(BannerA), FIELD(BannerB), FIELD(VipPrice), OPERATION(OnClick_Buy),
          OPERATION(OnClick_Detail));

Task<OfferVipPopup::SelectedItem> OfferVipPopup::Show(Shared<SaleItem> sale) {
    const auto fill = [=](const Ref<OfferVipPopup>& popup) { popup->InitPopup(*sale); };
    const auto closed =
        co_await PopupManager::Instance()->ShowAndWait<OfferVipPopup>(PopupManager::CloseType::Back, fill);
    co_return closed ? closed->m_Item : SelectedItem::NONE;
}

void OfferVipPopup::InitPopup(const SaleItem& sale) {
    // Closing without a button must yield NONE, so a choice from before is cleared.
    m_Item = SelectedItem::NONE;
    const Shared<Data::UserData> data = Data::UserData::Instance();
    const auto vip = data->mShop->VIP();
    ++sale.mPlayerSaleInfo->popcount;
    // Both records get the same time, and they must be changed before SaveShopData runs.
    vip->showoffertime = sale.mPlayerSaleInfo->poptime = DateTimeUtil::NowSeconds();
    data->SaveShopData();
    VipPrice->SetText(StringUtils::SafeFormat(LocalizeManager::GetWording("PURCHASE_MONTHLY_PRICE_FORMAT"),
                                              sale.GetFormattedPrice()));
    BannerA->SetActive(vip->Purchasecount() == 0);
    BannerB->SetActive(vip->Purchasecount() != 0);
}

void OfferVipPopup::Choose(SelectedItem item) {
    m_Item = item;
    Close();
}
