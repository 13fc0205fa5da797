#pragma once

#include "design/events/EventPowerUpData.h"
#include "events/BeginEvent.h"
#include "save/events/EventPowerUpSave.h"
#include "shop/ShopManager.h"
#include "shop/sales/SaleCatalog.h"
#include "shop/sales/SaleOffers.h"
#include "ui/dialogs/UiHooks.h"

// Starts the event for winning streaks, and returns the player's save of it. The shop offers the second level once,
// together with the hearts of product 1002.
inline Shared<Data::User::EventPowerUpSave> OfferHeartsWithALevel() {
    const Ref<ScheduleManager> events = ScheduleManager::Instance();
    events->mCurrentSchedule_PowerUp = BeginEvent("PowerUp");
    const auto design = events->mCurrentSchedule_PowerUpData = New<EventPowerUpData>();
    for (const int32_t level : {1, 2})
        design->levelTable.Add(New<EventPowerUpData::LevelInfo>(EventPowerUpData::LevelInfo{.level = level}));
    const auto streak = events->mCurrentSave_PowerUp();
    streak->Set(Data::User::IEventSave::FlagBit::WatchedStartPopup);
    const auto sale = New<SaleSettingDatas::SaleSettingData>();
    sale->shopid = 1002;
    sale->specialofferid = sale->duration = -1;
    sale->limit = 1;
    sale->offertype = static_cast<int32_t>(SaleSettingDatas::OfferType::SPECIAL);
    SaleCatalog& catalog = *ShopManager::Instance()->Catalog;
    catalog.UpdateServerSaleSettingStart();
    catalog.UpdateServerSaleSetting(sale, 1);
    catalog.UpdateServerSaleSettingEnd();
    UiHooks::IsOfferOnSale = [](int32_t id) {
        return ShopManager::Instance()->Offers->IsValidSpecialOfferItemByShopId(id);
    };
    return streak;
}
