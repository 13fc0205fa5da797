/*
 * Loads the jewel store's popup ahead of time where there is a store, and shows it while counting
 * the visits.
 */
#include "home/shop/HomeShop.h"

#include "assets/ResManager.h"
#include "core/hooks/ShopHooks.h"
#include "engine/objects/Template.h"
#include "home/HomeRequests.h"
#include "popups/shop/JemStorePopup.h"
#include "save/UserData.h"
#include "save/analytics/ActiionLogSaves.h"

void HomeShop::Prepare() {
    if (!ShopHooks::HasJewelStore()) return;
    ResManager::Instance()->AddressableLoadAsset<Template>("JemStorePopup", {}, ResManager::CachePriority::Scene);
}

Task<> HomeShop::OnShop_Enter(HomeGame& home) {
    ++Data::UserData::Instance()->mActionLogSaves->mShopEntryNum;
    // Taking the page resets it to 0, so a requested page applies to one visit only.
    const auto page = static_cast<JemStorePopup::Page>(std::exchange(home.Requests->ShopPage, 0));
    co_await JemStorePopup::Show(Define::ActionLog::CHARGE_LIST_TYPE::Manual, page);
}
