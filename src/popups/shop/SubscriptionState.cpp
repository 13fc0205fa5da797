/*
 * Fills the subscription panel whenever it is enabled, and puts the subscription's dates into
 * words. OnEnable tells three cases apart: a member sees the paid period, anyone else sees the
 * pass with its price, or a note that there is nothing on sale. UntilWhen and Period read the same
 * VIP record and write both times through Describe, so the dates look alike.
 */
#include "popups/shop/SubscriptionState.h"

#include "assets/LocalizeManager.h"
#include "core/DateTimeUtil.h"
#include "core/StringUtils.h"
#include "engine/text/Format.h"
#include "engine/ui/Label.h"
#include "save/UserData.h"
#include "save/shop/ShopVip.h"
#include "shop/ShopManager.h"
#include "shop/sales/SaleLists.h"

COMPONENT(SubscriptionState, FIELD(Head), FIELD(Details), FIELD(Price), FIELD(VipBuy));

static Text Describe(const DateTime& time) {
    // English gets an abbreviated month name, other languages the number, such as 3 for March.
    const bool isNamed = LocalizeManager::Language() == LANGUAGE::ENGLISH;
    return StringUtils::SafeFormat(LocalizeManager::GetWording("COMMON_DATETIME_FORMAT"), time.Year(),
                                   isNamed ? DateTimeUtil::AbbreviatedMonthName(time.Month()) : ToText(time.Month()),
                                   time.Day(), time.Hour(), time.Minute());
}

void SubscriptionState::OnEnable() {
    const auto word = [](const char* key) { return LocalizeManager::GetWording(key); };
    const Data::User::Shop& shop = *Data::UserData::Instance()->mShop;
    const bool isMember = shop.IsVipValid();
    // Stays null for members, which also hides the buy block and leaves the price alone.
    const Shared<SaleItem> pass = isMember ? nullptr : ShopManager::Instance()->Lists->GetVipSaleItem();
    VipBuy->SetActive(static_cast<bool>(pass));
    if (pass) Price->SetText(StringUtils::SafeFormat(word("PURCHASE_MONTHLY_PRICE_FORMAT"), pass->GetFormattedPrice()));
    // A subscription on hold still counts as valid here, so it changes the heading but not the
    // details.
    Head->SetText(word(!isMember                ? "SHOPITEM_5000"
                       : shop.IsVipUpdateHold() ? "PURCHASE_VIP_SERVICE_SUSPEND"
                                                : "PURCHASE_VIP_INSERVICE"));
    Details->SetText(isMember ? UntilWhen() : word(pass ? "SHOPITEM_DESC_5000" : "PURCHASE_STORE_EMPTY"));
}

Text SubscriptionState::UntilWhen() {
    const auto pass = Data::UserData::Instance()->mShop->VIP();
    return StringUtils::SafeFormat(LocalizeManager::GetWording("PURCHASE_VIP_UNTIL"), pass->Purchasecount(),
                                   Describe(pass->PurchaseDateTime()), Describe(pass->ExpireDateTime()));
}

Text SubscriptionState::Period() {
    const auto pass = Data::UserData::Instance()->mShop->VIP();
    return Describe(pass->PurchaseDateTime()) + " – " + Describe(pass->ExpireDateTime());
}
