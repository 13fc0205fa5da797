/*
 * Presents the goods of a purchase and settles the jewels that were held back for it. While a
 * HeldBack object listens, each purchase that ShopManager reports adds its jewels to
 * UserDataManager; HandOver later subtracts those of its own sale and opens the dialogs one after
 * another.
 */
#include "popups/shop/MarketThanks.h"

#include "assets/LocalizeManager.h"
#include "core/define/Item.h"
#include "design/items/ItemHelper.h"
#include "popups/companions/GetPartnerPopup.h"
#include "popups/items/GetItemPopup.h"
#include "popups/items/LoginBonusVipPopup.h"
#include "save/UserData.h"
#include "save/shop/ShopVip.h"
#include "shop/ShopManager.h"
#include "shop/SubscriptionTickets.h"
#include "social/UserDataManager.h"
#include "ui/dialogs/PopupManager.h"

static int32_t JewelsOf(const ShopItemDatas::ShopItemData& product) {
    const auto jewels = product.GetJewels();
    return jewels.Paid + jewels.Free;
}

// The objects are counted, since the jewel store may open while another dialog is selling, but each purchase must count
// once.
MarketThanks::HeldBack::HeldBack() {
    // The count goes up even when this returns early, because every destructor takes one off.
    if (s_Alive++ > 0) return;
    const auto hold = [](const ShopManager::Product& product) {
        UserDataManager::Instance()->AddNeedEffectJewels(JewelsOf(product), true);
    };
    m_Hears = ShopManager::Instance()->OnBuyShopItem.Append(Process, hold);
}

MarketThanks::HeldBack::~HeldBack() {
    --s_Alive;
    m_Hears.Dispose();
    UserDataManager::Instance()->mGainJewelRemainInShop = 0;
}

Task<> MarketThanks::HandOver(Shared<SaleItem> sale) {
    auto goods = List<WinEntry>::Empty();
    for (const auto& item : sale->mShopData()->items)
        if (item->num > 0) goods.Add({.ItemId = item->itemid, .Num = item->num, .Type = item->type});
    const bool isPass = sale->IsSubscription();
    const int32_t tickets = isPass ? SubscriptionTickets::GiveDue() : 0;
    // Added after the filter above, which would drop an entry with a Num of -1.
    if (isPass) goods.Add({.ItemId = static_cast<int32_t>(Define::Item::Id::VipCard), .Num = -1});
    const char* title = isPass ? "PURCHASE_VIP_BOUGHT" : "COMMON_BUY_ITEM_AT_STORE";
    int32_t& held = UserDataManager::Instance()->mGainJewelRemainInShop; // from here on, the dialog holds them back
    // Never goes below 0: with 30 held and 50 in the product, 0 remains. This must happen before
    // the dialog opens, which takes over from here.
    held = std::max(0, held - JewelsOf(*sale->mShopData()));
    co_await GetItemPopup::ShowAndCount(goods, LocalizeManager::GetWording(title), PopupManager::CloseType::Back);
    for (const WinEntry& entry : goods)
        if (ItemHelper::IsPartner(entry.ItemId)) co_await GetPartnerPopup::Show(entry.ItemId);
    // The tickets were given before the first dialog; this only shows them, after all the others
    // have closed.
    if (tickets > 0) co_await LoginBonusVipPopup::Show(Data::UserData::Instance()->mShop->VIP()->reward->Ticket);
}
