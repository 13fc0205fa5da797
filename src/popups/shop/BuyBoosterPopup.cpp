#include "popups/shop/BuyBoosterPopup.h"

#include "core/define/ShopItem.h"
#include "design/items/ItemHelper.h"

COMPONENT(BuyBoosterPopup, BASE(PopupBase));

Task<bool> BuyBoosterPopup::Show(Define::Item::BoosterId booster, PopupManager::CloseType closeType) {
    return Show(static_cast<int32_t>(ItemHelper::GetShopDataFromBoosterID(booster)), closeType);
}

Task<bool> BuyBoosterPopup::Show(int32_t, PopupManager::CloseType) { co_return false; }
