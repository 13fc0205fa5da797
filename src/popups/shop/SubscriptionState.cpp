#include "popups/shop/SubscriptionState.h"

#include "assets/LocalizeManager.h"
#include "core/StringUtils.h"
#include "engine/text/Format.h"
#include "engine/ui/Label.h"
#include "save/UserData.h"
#include "save/shop/ShopVip.h"
#include "shop/ShopManager.h"
#include "shop/sales/SaleLists.h"

COMPONENT(SubscriptionState, FIELD(Head), FIELD(Details), FIELD(Price), FIELD(VipBuy));

void SubscriptionState::OnEnable() {
    const auto word = [](const char* key) { return LocalizeManager::GetWording(key); };
    const Data::User::Shop& shop = *Data::UserData::Instance()->mShop;
    const bool isMember = shop.IsVipValid();
    const Shared<SaleItem> pass = isMember ? nullptr : ShopManager::Instance()->Lists->GetVipSaleItem();
    VipBuy->SetActive(static_cast<bool>(pass));
    if (pass) Price->SetText(StringUtils::SafeFormat(word("PURCHASE_MONTHLY_PRICE_FORMAT"), pass->GetFormattedPrice()));
    Head->SetText(word(!isMember                ? "SHOPITEM_5000"
                       : shop.IsVipUpdateHold() ? "PURCHASE_VIP_SERVICE_SUSPEND"
                                                : "PURCHASE_VIP_INSERVICE"));
    Details->SetText(isMember ? UntilWhen() : word(pass ? "SHOPITEM_DESC_5000" : "PURCHASE_STORE_EMPTY"));
}

Text SubscriptionState::UntilWhen() {
    const Data::User::Shop& shop = *Data::UserData::Instance()->mShop;
    const DateTime end = shop.VIP()->ExpireDateTime();
    return StringUtils::SafeFormat(LocalizeManager::GetWording("PURCHASE_VIP_UNTIL"), shop.VIP()->Purchasecount(),
                                   Format("{0}-{1:D2}-{2:D2}", end.Year(), end.Month(), end.Day()));
}
