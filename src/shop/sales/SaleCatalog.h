#pragma once

#include "design/shop/SaleDressupSettingDatas.h"
#include "design/shop/SaleSettingDaily.h"
#include "design/shop/SaleSettingOfferOrder.h"
#include "design/shop/SaleSettingOrder.h"
#include "design/shop/SaleSettingRecommends.h"

// The sales that the server has planned. The schedules fill it between UpdateServerSaleSettingStart and
// UpdateServerSaleSettingEnd. Permanent sales are stored in the save.
class SaleCatalog {
public:
    using Setting = Shared<SaleSettingDatas::SaleSettingData>;

    void ClearServerSaleSetting();
    void UpdateServerSaleSettingStart() { ClearServerSaleSetting(); }
    void UpdateServerSaleSetting(const Setting& setting, int32_t scheduleId);
    void UpdateServerSaleDressupSetting(const Shared<SaleDressupSettingDatas::SaleDressupSettingData>& setting);
    void UpdateServerOrderSetting(const Shared<SaleSettingOrder>& setting);
    void UpdateServerOfferOrderSetting(const Shared<SaleSettingOfferOrder>& setting);
    void UpdateServerRecommendSetting(const Shared<SaleSettingRecommends>& setting);
    void UpdateServerDailySetting(const Shared<SaleSettingDaily>& setting);
    void UpdateServerSaleSettingEnd();

    const List<Setting>& ServerSettings() const { return m_Server; } // empty until the first update has ended
    List<Setting> AllSettings() const;                               // permanent ones first
    int32_t ScheduleOf(int32_t offerId) const;                       // -1 if it came with no schedule

    // --- For this player

    Shared<SaleSettingOrder> GetOrderSetting(bool isNormal) const; // null if none applies
    List<Shared<SaleSettingOfferOrder>> GetOfferOrderSetting() const;
    List<Shared<SaleSettingRecommends>> GetRecommendsSetting() const;
    bool IsSaleDressupItem(int32_t itemId) const;

    const Shared<SaleSettingDaily>& Daily() const { return m_Daily; }
    bool EnableDailySale() const;
    Setting GetSaleSettingDataForDaily(int32_t offerId) const;

private:
    List<Setting> m_Server = List<Setting>::Empty();
    List<Setting> m_Collected = List<Setting>::Empty(), m_CollectedToStay = List<Setting>::Empty();
    List<Shared<SaleSettingOrder>> m_Orders = List<Shared<SaleSettingOrder>>::Empty();
    List<Shared<SaleSettingOfferOrder>> m_OfferOrders = List<Shared<SaleSettingOfferOrder>>::Empty();
    List<Shared<SaleSettingRecommends>> m_Recommends = List<Shared<SaleSettingRecommends>>::Empty();
    Shared<SaleSettingDaily> m_Daily;
    SaleDressupSettingDatas m_Clothes;
    Dict<int32_t, int32_t> m_Schedules = Dict<int32_t, int32_t>::Empty(); // by offer id
};
